import type { Voucher } from '@/cart/records';
import { type RecommendedItem, topSellerParser } from './topSellerParser';
import { CouponAction, firebaseAnalytics } from '@/platform/analytics/analytics';
import { authInstance, bffAuthInstance } from '@/platform/api/clients';
import { httpFailureOf } from '@/platform/api/failure';
import { BFFEndpoints } from '@/platform/api/gatewayOperations';
import { path } from '@/platform/api/path';
import { Insider } from '@/platform/marketing/insider';
import { Logger } from '@/platform/log/logger';
import { regionService } from '@/platform/regionService';
import type { BffOfferInfo } from './bundle/offerRecords';
import type { ProductSummary } from './productSummary';
import { p13NCartRecommendationHelper, similarItemsHelper, viewedAlsoViewedHelper } from './recommendationRequests';
import type { BffItem, BffSashOverlay, CommerceProduct, ProductImage } from './records';

/** One row of recommended products; without products there is nothing to show. */
export interface RecommendationResult {
  products: ProductSummary[];
  title?: string;
  placementId?: string;
  strategyId?: string;
}

export interface ItemsReply {
  data?: { items?: BffItem[] };
}

export interface PromotionsReply {
  data?: { promotions?: { offerInfo?: BffOfferInfo[]; sashOverlays?: BffSashOverlay[] }[] };
}

interface RecommendationModule {
  placement?: string;
  results?: { strategyId?: string; strategyMessage?: string; items?: RecommendedItem[] }[];
}

interface RecommendationReply {
  data?: { p13nRecommendation?: { modules?: RecommendationModule[]; errors?: unknown[] } };
}

export interface ProductReferencesReply {
  references?: { target?: ProductSummary }[];
}

const EMPTY: RecommendationResult = { products: [] };

/** Everything about products that is asked of the shop. Each call goes out anew, for the store of that moment. */
export class ProductService {
  /** Similar products as the commerce platform knows them. */
  async getProductReferences(code: string): Promise<ProductReferencesReply> {
    try {
      const { data } = await authInstance.httpClient.get<ProductReferencesReply>(
        path`telhybris/v2/telvo/products/${code}/productReferences`,
        { params: { ...commerceParams(), referenceTypes: 'SIMILAR' } },
      );
      return data;
    } catch (error) {
      Logger.error('Failed to fetch product references:', httpFailureOf(error)?.response);
      throw error;
    }
  }

  getViewAlsoViewedProduct(code: string): Promise<RecommendationResult> {
    const body = viewedAlsoViewedHelper.getViewedAlsoViewedVariable(regionService.store, code);
    return recommendationFor(body, 'ViewedAlsoViewed API Error', 'ViewedAlsoViewed: request failed');
  }

  getSimilarItemsProduct(code: string): Promise<RecommendationResult> {
    const body = similarItemsHelper.getSimilarItemsVariable(regionService.store, code);
    return recommendationFor(body, 'ProductDetail: SimilarItems - API Error', 'SimilarItems: request failed');
  }

  /** The rows under a trolley that holds these products. */
  async getCartRecommendationProduct(cartContents: readonly string[]): Promise<RecommendationResult[]> {
    const body = p13NCartRecommendationHelper.getCartRecomendationVariable(regionService.store, cartContents);
    const { modules, error } = await askForRecommendations(body, 'CartRecommendation: request failed');
    if (!modules) return [EMPTY];
    const results: RecommendationResult[] = [];
    for (const module of modules) {
      const result = await resultOf(module, error, 'ViewedAlsoViewed API Error');
      if (!result) return [EMPTY];
      results.push(result);
    }
    return results;
  }

  /** The coupons that count for the product. */
  async getProductCoupons(code: string): Promise<Voucher[] | undefined> {
    try {
      const { data } = await authInstance.httpClient.get<{ vouchers?: Voucher[] }>(
        path`/telhybris/v2/telvo/users/${authInstance.userType}/${code}/coupons/couponsList`,
        { params: { fields: 'DEFAULT', channelType: 'NATIVE' } },
      );
      if (data.vouchers?.length) firebaseAnalytics.logCoupon({ coupon_action: CouponAction.Available });
      return data.vouchers;
    } catch (error) {
      Logger.error('Failed to fetch product coupons:', httpFailureOf(error)?.response);
      throw error;
    }
  }

  async getProduct(code: string): Promise<CommerceProduct> {
    try {
      const { data: product } = await this.getBKWProduct(code);
      if (product.images?.length) product.images = galleryOf(product.images);
      tellOfVisit(product);
      return product;
    } catch (error) {
      Logger.error('Failed to fetch product:', httpFailureOf(error)?.response);
      throw error;
    }
  }

  /** The product as the gateway knows it: the first item of the reply. */
  async getProductNqry(code: string): Promise<ItemsReply> {
    try {
      return (await bffAuthInstance.post<ItemsReply>(BFFEndpoints.pdp, this.getPDPVariable(code))).data;
    } catch (error) {
      Logger.error('Failed to fetch product:', error);
      throw error;
    }
  }

  getPDPVariable(code: string) {
    const { store } = regionService;
    return {
      variables: {
        itemIds: [code],
        itemIdType: 'UPC',
        preferredSellerId: '0',
        customerDetails: { customerType: 'B2C', targetGroups: [] },
        preferredStoreId: store,
        storeIds: [store],
      },
    };
  }

  /** The deals of a product, named by the gateway's own number or, with `isItemId` false, by its code. */
  async getPromoProduct(id: string, isItemId = true): Promise<PromotionsReply> {
    try {
      return (await bffAuthInstance.post<PromotionsReply>(BFFEndpoints.promos, this.getPromoVariable(id, isItemId)))
        .data;
    } catch (error) {
      Logger.error('Failed to fetch promotions:', error);
      throw error;
    }
  }

  getPromoVariable(id: string, isItemId = true) {
    return {
      variables: {
        itemIds: [id],
        itemIdType: isItemId ? 'ITEMID' : 'UPC',
        preferredSellerId: '0',
        customerDetails: { customerType: 'B2C', targetGroups: [] },
        storeId: regionService.store,
      },
    };
  }

  /** The commerce record as the server sends it; nobody hears of a visit. */
  getBKWProduct(code: string) {
    return authInstance.httpClient.get<CommerceProduct>(path`telhybris/v2/telvo/products/${code}`, {
      params: commerceParams(),
    });
  }
}

export const productService = new ProductService();

const commerceParams = () => ({ fields: 'APP', channelType: 'NATIVE', pos: regionService.store });

/** Without the small pictures, which would repeat the large ones. */
function galleryOf(images: readonly ProductImage[]): ProductImage[] {
  const large = images.filter(({ url, format, imageType }) => url && format !== 'thumbnail' && imageType !== 'PRIMARY');
  return large.length > 1 ? large.filter(({ url }) => !url.toLowerCase().includes('thumbnail')) : large;
}

function tellOfVisit({ code, name = '', categories = [], images, price }: CommerceProduct) {
  const visited = Insider.createNewProduct(
    code,
    name,
    categories.map((category) => category.name),
    images?.[0]?.url ?? '',
    price?.value ?? 0,
    price?.currencyIso ?? 'zar',
  );
  if (!visited) return;
  visited.setSalePrice(price?.value ?? 0);
  Insider.visitProductDetailPage(visited);
}

/** Never fails: a page without recommendations is still whole. */
async function askForRecommendations(body: { variables: object }, failure: string) {
  try {
    const { data } = await bffAuthInstance.post<RecommendationReply | undefined>(BFFEndpoints.p13nRecommendation, body);
    const { modules, errors } = data?.data?.p13nRecommendation ?? {};
    return { modules: Array.isArray(modules) ? modules : undefined, error: errors?.[0] };
  } catch (error) {
    Logger.error(failure, { error });
    return {};
  }
}

const idsOf = (module: RecommendationModule) => ({
  placementId: module.placement,
  strategyId: module.results?.[0]?.strategyId,
});

/** Nothing for a module that can't be read, or that the reply's `error` has left empty. */
async function resultOf(
  module: RecommendationModule,
  error: unknown,
  refusal: string,
): Promise<RecommendationResult | undefined> {
  const { items, strategyMessage: title } = module.results?.[0] ?? {};
  if (!items) return undefined;
  if (items.length === 0 && error) {
    Logger.error(refusal, { error });
    return undefined;
  }
  const products = await topSellerParser.parseProducts(items, true).catch(() => undefined);
  return products && { products, title, ...idsOf(module) };
}

async function recommendationFor(
  body: { variables: object },
  refusal: string,
  failure: string,
): Promise<RecommendationResult> {
  const { modules, error } = await askForRecommendations(body, failure);
  const module = modules?.[0];
  if (!module) return EMPTY;
  return (await resultOf(module, error, refusal)) ?? { ...EMPTY, ...idsOf(module) };
}
