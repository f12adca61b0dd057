import { useEffect, useState } from 'react';
import { cartService } from '@/cart/cartService';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { SETTINGS } from '@/platform/settings';
import { useFlag } from '@/platform/useFlag';
import { useSubject } from '@/platform/useSubject';
import { useHeart } from '@/wishlist/useHeart';
import type { BffOfferInfo } from '@/product/bundle/offerRecords';
import { factsOfItem, factsOfProduct } from '@/product/productFacts';
import type { ProductPageParameters } from '@/product/productOrigin';
import { showFailedAdd, toastAddedToTrolley } from '@/product/productToasts';
import { bulkwisePromotionsOf, bulkwisePromotionsOfOffers, totalOf } from '@/product/productTotals';
import type { BffItem, CommerceProduct } from '@/product/records';
import { useBuildShareLink } from '@/product/useBuildShareLink';
import { newVariantsOf, unitsOf, variantsOf } from '@/product/variants';
import { ProductLoader } from './ProductLoader';
import {
  dealNameOf,
  type PageOrigin,
  searchContextOf,
  tellOfAddedProduct,
  tellOfPage,
  tellOfView,
  tellOfVisit,
} from '@/product/productPageAnalytics';

export const SHARE_TEXT = 'Check out this awesome product I found at Telvo!';

/** The most of a product that has no limit for each customer. */
export const NO_LIMIT = 9999;

/** The state behind every product page. All that it is given after the code is for analytics. */
export function useProduct(
  productCode: string,
  searchTerm?: string,
  suggested?: boolean,
  overlayClickValue?: string,
  search_type?: string,
  module_type?: string,
  search_results_total?: number,
  _page_type?: string,
  search_dropdown_position?: number | string,
  search_dropdown_category?: string,
  index?: number | string,
  page?: string,
  screen_name?: string,
  item_list_id?: string,
  item_list_name?: string,
  source?: string,
  strategy_id?: string,
  placement_id?: string,
  list_item_count?: number,
  list_name?: string,
  category_level?: string,
  category_name?: string,
  carousal_position?: number,
  availabilityDataForAnalytics?: object,
) {
  const origin: PageOrigin = {
    searchTerm,
    suggested,
    overlayClickValue,
    search_type,
    module_type,
    search_results_total,
    search_dropdown_position,
    search_dropdown_category,
    index,
    page,
    screen_name,
    item_list_id,
    item_list_name,
    source,
    strategy_id,
    placement_id,
    list_item_count,
    list_name,
    category_level,
    category_name,
    carousal_position,
    availabilityDataForAnalytics,
  };
  const [loader] = useState(() => new ProductLoader(productCode, (code) => tellOfPage(code, origin)));
  const { shown, isFetchingProduct, hasFailed } = useSubject(loader.state$);
  const { product, newProduct, promos } = shown;
  const code = shown.productCode;

  const intelligent = useFlag('isIntelligentSashEnabled');
  const facts = newProduct ? factsOfItem(newProduct, intelligent) : product && factsOfProduct(product);

  const [chosen, setQuantity] = useState(1);
  const limit = newProduct?.itemDetails.itemInfo.customerMaxQty ?? product?.restrictedOrderQtyCustomer ?? 0;
  const quantity = Math.min(chosen, limit > 0 ? limit : NO_LIMIT);
  // A variant with a lower limit cuts the quantity for good.
  if (quantity !== chosen) setQuantity(quantity);

  const bulkwisePromotions = newProduct
    ? bulkwisePromotionsOfOffers(code, promos)
    : bulkwisePromotionsOf(product?.potentialPromotions);
  const total = facts ? totalOf(facts.price, quantity, bulkwisePromotions) : '0';

  const [isInWishlist, setIsInWishlist] = useHeart(code);
  const sharingInfo = useBuildShareLink(sharedProduct(product));
  const sharingInfoNew = useBuildShareLink(sharedItem(newProduct));
  const [isAddingToCart, setIsAddingToCart] = useState(false);

  useEffect(() => {
    void loader.load(productCode);
    return () => loader.close();
    // Another product is asked for with `setProductCode`.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [loader]);

  useEffect(() => {
    if (product) firebaseAnalytics.logEventWithFacebook('view_product', { id: product.code, name: product.name });
  }, [product]);
  useEffect(() => {
    if (newProduct) tellOfVisit(factsOfItem(newProduct, false), newProduct.itemDetails.price?.originalPrice);
  }, [newProduct]);
  useEffect(() => {
    if (!facts) return;
    tellOfView(facts, origin, !!newProduct);
    const isForSale = newProduct ? facts.isInStock : product?.addToCartInfo?.buttonEnabled;
    if (!isForSale) firebaseAnalytics.logEvent('view_unavailable_product');
    // A view is told of for each product and each quantity, whatever else the page learns meanwhile.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [product, newProduct, quantity]);

  /** With `dealAdded`, the add completes a deal among the product's `currentPromo`. */
  const handleAddToTrolley = async (fromCart: boolean, dealAdded = false, currentPromo?: readonly BffOfferInfo[]) => {
    if (!facts) return;
    const added = { facts, origin, quantity, total: Number(total), pageType: 'PDP' };
    const dealName = dealAdded && newProduct ? dealNameOf(newProduct, currentPromo) : undefined;
    const { search_term, search_type: type } = searchContextOf(origin);
    setIsAddingToCart(true);
    try {
      await cartService.addItemToCart([{ productCode: code, quantity }], {
        search_term,
        search_type: type,
        module_type,
        index,
        cb: ({ code: cartCode }) => tellOfAddedProduct({ ...added, cartCode, dealName }),
      });
      if (fromCart) void cartService.loadCart();
      toastAddedToTrolley();
    } catch (error) {
      showFailedAdd(error);
    }
    setIsAddingToCart(false);
  };

  return {
    setProductCode: (next: string) => {
      if (next !== code) void loader.load(next);
    },
    /** Present when nobody knows yet whether there is such a product. */
    retry: hasFailed ? () => void loader.load(code) : undefined,
    productCode: code,
    product,
    newProduct,
    isFetchingProduct,
    isFetchingReviews: shown.isFetchingReviews,
    isLoadingCart: isAddingToCart,
    productRating: shown.productRating,
    productReviews: shown.productReviews,
    quantity,
    setQuantity,
    bulkwisePromotions,
    total,
    handleAddToTrolley,
    isAddingToCart,
    loadMoreReviews: () => void loader.loadMoreReviews(),
    isInWishlist,
    setIsInWishlist,
    variants: product ? variantsOf(product) : [],
    newVariants: newProduct ? newVariantsOf(newProduct) : [],
    unitsOfMeasure: unitsOf(product?.alternateUnitOfMeasure),
    unitsOfMeasureNew: unitsOf(newProduct?.itemDetails.itemInfo.alternateUnitOfMeasure),
    collectionInfo: product?.collectionInfo?.header ? product.collectionInfo : undefined,
    deliveryInfo: product?.deliveryInfo?.header ? product.deliveryInfo : undefined,
    productCoupons: shown.productCoupons,
    sharingInfo,
    sharingInfoNew,
    promos,
    productIsBKW: shown.productIsBKW,
  };
}

/** A page's parameters in the order of `useProduct`. */
export const productPageArguments = (given: ProductPageParameters): Parameters<typeof useProduct> => [
  given.productCode,
  given.searchTerm,
  given.suggested,
  given.overlayClickValue,
  given.search_type,
  given.module_type,
  given.search_results_total,
  given.page_type,
  given.search_dropdown_position,
  given.search_dropdown_category,
  given.index,
  given.ga?.page,
  given.ga?.screen_name,
  given.item_list_id,
  given.item_list_name,
  given.source,
  given.strategy_id,
  given.placement_id,
  given.list_item_count,
  given.list_name,
  given.category_level,
  given.category_name,
  given.carousal_position,
  given.availabilityDataForAnalytics,
];

/** The web shop's page, which opens the app where it is installed. */
const webAddressOf = (code: string) => `${SETTINGS.webShopUrl}/p/${encodeURIComponent(code)}`;

function sharedProduct(product: CommerceProduct | undefined) {
  if (!product) return { link: undefined };
  const { code, name, price, images } = product;
  return {
    link: webAddressOf(code),
    social: {
      description: SHARE_TEXT,
      title: `${name ?? ''} ${price?.formattedValue ?? ''}`,
      imageUrl: images?.[0]?.url,
    },
  };
}

function sharedItem(item: BffItem | undefined) {
  if (!item) return { link: undefined };
  const { itemInfo, price } = item.itemDetails;
  const { primaryImages, auxiliaryImages } = itemInfo.images ?? {};
  const name = itemInfo.displayName || undefined;
  return {
    link: webAddressOf(itemInfo.code),
    social: {
      description: SHARE_TEXT,
      title: name && price?.specialPrice ? `${name} R ${price.specialPrice}` : name,
      imageUrl: primaryImages?.medium || auxiliaryImages?.[0]?.large,
    },
  };
}
