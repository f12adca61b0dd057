import { BehaviorSubject } from 'rxjs';
import type { Voucher } from '@/cart/records';
import { failureOf } from '@/platform/api/failure';
import { FeatureFlagStore } from '@/platform/featureFlags';
import { Logger } from '@/platform/log/logger';
import type { Published } from '@/platform/useSubject';
import type { BffOfferInfo } from '@/product/bundle/offerRecords';
import { productService } from '@/product/productService';
import { toastReviewsFailed } from '@/product/productToasts';
import type { BffItem, CommerceProduct } from '@/product/records';
import type { ProductRatingReply, ProductReviewsReply } from '@/product/reviewRecords';
import { reviewService } from '@/product/reviewService';
import { BundleOffers, type BundleOffersValue, checkBKWPromotion } from '@/product/sashes';

/** A product and everything that belongs to it, under the one code that all of it was asked for with. */
export interface LoadedProduct {
  productCode: string;
  /** Of the commerce platform; or `newProduct`, of the gateway. */
  product?: CommerceProduct;
  newProduct?: BffItem;
  promos?: BffOfferInfo[];
  productIsBKW: BundleOffersValue;
  productCoupons?: Voucher[];
  /** Null after a failure. */
  productRating?: ProductRatingReply | null;
  productReviews?: ProductReviewsReply | null;
  isFetchingReviews: boolean;
}

export interface ProductState {
  shown: LoadedProduct;
  isFetchingProduct: boolean;
  /** The last load got no answer to whether there is such a product. */
  hasFailed: boolean;
}

type Answer = 'found' | 'missing' | 'failed';

const MORE_REVIEWS = 5;

const begun = (productCode: string): LoadedProduct => ({
  productCode,
  promos: [],
  productIsBKW: BundleOffers.unknown,
  isFetchingReviews: true,
});

/**
 * Loads the product of one page. Another one takes the place of the shown one as a whole, and only once it is there:
 * whatever fails or comes late, the page never mixes two products.
 */
export class ProductLoader {
  private readonly _state: BehaviorSubject<ProductState>;
  readonly state$: Published<ProductState>;
  /** The newest load. */
  private asked: Load | undefined;
  private shown: Load;

  /** `onLoad` hears of each code that is asked for. */
  constructor(
    productCode: string,
    private readonly onLoad: (productCode: string) => void = () => undefined,
  ) {
    this.shown = new Load(begun(productCode));
    this._state = new BehaviorSubject<ProductState>({
      shown: this.shown.loaded,
      isFetchingProduct: true,
      hasFailed: false,
    });
    this.state$ = this._state;
  }

  async load(productCode: string): Promise<void> {
    const load = new Load(begun(productCode), () => {
      if (this.shown === load) this._state.next({ ...this._state.value, shown: load.loaded });
    });
    this.asked = load;
    this._state.next({ ...this._state.value, isFetchingProduct: true });
    // The list of products seen last is kept as one text with "," between the codes, so no product has one in its code.
    const answer = productCode && !productCode.includes(',') ? await this.ask(load) : 'missing';
    if (this.asked !== load) return;
    if (answer === 'found') this.shown = load;
    this._state.next({ shown: this.shown.loaded, isFetchingProduct: false, hasFailed: answer === 'failed' });
  }

  /** The page has gone: what is still on its way concerns nobody. */
  close() {
    this.asked = undefined;
  }

  private ask(load: Load): Promise<Answer> {
    const { productCode } = load.loaded;
    Logger.info(`Product code: ${productCode}`);
    this.onLoad(productCode);
    productService.getProductCoupons(productCode).then(
      (productCoupons) => load.add({ productCoupons }),
      () => undefined,
    );
    reviewService.fetchProductRating(productCode).then(
      (productRating) => load.add({ productRating }),
      () => load.add({ productRating: null }),
    );
    reviewService.fetchProductReviews(productCode).then(
      (productReviews) => load.add({ productReviews, isFetchingReviews: false }),
      () => load.add({ productReviews: null, isFetchingReviews: false }),
    );
    return FeatureFlagStore.getInstance().isNewPDPEnabled() ? askGateway(load) : askCommerce(load);
  }

  /** The failed reviews of a product that is no longer shown concern nobody. */
  async loadMoreReviews(): Promise<void> {
    const load = this.shown;
    const { productCode, productReviews, product, newProduct, isFetchingReviews } = load.loaded;
    const { TotalResults: total = 0, Limit: limit = 0 } = productReviews ?? {};
    if (!productReviews || total === limit || isFetchingReviews || !(product ?? newProduct)) return;
    load.add({ isFetchingReviews: true });
    try {
      const more = await reviewService.fetchProductReviews(productCode, Math.min(limit + MORE_REVIEWS, total));
      load.add({ productReviews: more });
    } catch {
      if (this.asked && this.shown === load) toastReviewsFailed();
    } finally {
      load.add({ isFetchingReviews: false });
    }
  }
}

/** Gathers the replies of one code, in whatever order they come. */
class Load {
  constructor(
    public loaded: LoadedProduct,
    private readonly onChange: () => void = () => undefined,
  ) {}

  add(reply: Partial<LoadedProduct>) {
    this.loaded = { ...this.loaded, ...reply };
    this.onChange();
  }
}

async function askGateway(load: Load): Promise<Answer> {
  try {
    const { data } = await productService.getProductNqry(load.loaded.productCode);
    const newProduct = data?.items?.[0];
    if (!newProduct) return 'missing';
    const { itemInfo } = newProduct.itemDetails;
    // Buying at once, the deals and the link to share go by the record's code.
    itemInfo.code ??= load.loaded.productCode;
    load.add({ newProduct });
    if (itemInfo.itemId) void askOffers(load, itemInfo.itemId);
    return 'found';
  } catch (error) {
    Logger.info('issue in new PDP API call', error);
    return answerOf(error);
  }
}

async function askOffers(load: Load, itemId: string) {
  try {
    const { data } = await productService.getPromoProduct(itemId);
    const [promotion] = data?.promotions ?? [];
    const offers = promotion?.offerInfo ?? undefined;
    load.add({ productIsBKW: checkBKWPromotion(offers), ...(promotion && { promos: offers }) });
  } catch {
    // The service has logged it. Whether there are offers stays unknown.
  }
}

async function askCommerce(load: Load): Promise<Answer> {
  try {
    const product = await productService.getProduct(load.loaded.productCode);
    if (!product.code) return 'failed';
    load.add({ product });
    return 'found';
  } catch (error) {
    return answerOf(error);
  }
}

/** The commerce platform refuses a code that it does not know. */
function answerOf(error: unknown): Answer {
  const failure = failureOf(error);
  if (failure.kind !== 'refused') return 'failed';
  return failure.status === 404 || failure.error?.type === 'UnknownIdentifierError' ? 'missing' : 'failed';
}
