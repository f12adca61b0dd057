import { use, useEffect, useRef, useState } from 'react';
import { drawerStackService } from '@/navigation/drawerStack';
import {
  eNavPages,
  navigateToCartPage,
  navigateToReturnPolicy,
  navigateToReviewForm,
  navigateToSignIn,
  push,
} from '@/navigation/navigation';
import { cartConfig, resumeCheckout } from '@/cart/cartConfig';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { authInstance } from '@/platform/api/clients';
import type { PickedImage } from '@/platform/device/pictureRecords';
import { useBackKey } from '@/platform/device/backKey';
import { share } from '@/platform/device/share';
import { FullscreenImageContext } from '@/ui/fullscreenImage/FullscreenImageContext';
import { wishlistService } from '@/wishlist/wishlistService';
import type { BffOfferInfo } from '@/product/bundle/offerRecords';
import type { ProductPageParameters } from '@/product/productOrigin';
import { recentlyViewed } from '@/product/recentlyViewed';
import type { BffItem, CommerceProduct } from '@/product/records';
import type { DetailsProps } from './DetailsSection';
import { productPageArguments, SHARE_TEXT, useProduct } from './useProduct';

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    select_product_brand: { brand: string | undefined };
    select_return_policy: { brand: string | undefined };
    select_product_wishlist: { brand: string | undefined };
    write_product_review: undefined;
    view_product_info: undefined;
    view_product_coupons: undefined;
  }
}

/** The product in the words of the page's actions. */
interface Subject {
  name: string;
  brand?: string;
  price?: number;
  categories: string[];
  link?: string;
  record?: BffItem | CommerceProduct;
}

/** What the shopper has written of a review and not sent. */
const NO_REVIEW = {
  initialHeadline: '',
  initialReviewBody: '',
  initialPublicName: '',
  initialScore: 0,
  initialImages: [] as PickedImage[],
};

/** State and actions that all product pages share, in the bottom sheet and in the stack. */
export function useProductPage(parameters: ProductPageParameters) {
  const { productCode: openingCode, fromCart = false, searchTerm, ga } = parameters;
  const model = useProduct(...productPageArguments(parameters));
  const { productCode, product, newProduct, isAddingToCart, isInWishlist, setIsInWishlist } = model;
  const { open: isPictureOpen, openFullscreenImage, closeFullscreenImage } = use(FullscreenImageContext)!;
  const [savedReview, setSavedReview] = useState(NO_REVIEW);
  const [showProductInformation, setShowProductInformation] = useState(true);
  const [showShippingInformation, setShowShippingInformation] = useState(false);
  const [showCouponInformation, setShowCouponInformation] = useState(true);
  const [showInfo, setShowInfo] = useState(false);
  const addToTrolleyStarted = useRef(false);

  const subject = newProduct
    ? subjectOfItem(newProduct, model.sharingInfoNew.link)
    : subjectOfProduct(product, model.sharingInfo.link);
  const { brand, price } = subject;

  /** The bottom sheet, and a picture over everything. A page of the stack itself stays. */
  const closeProductSheet = () => {
    drawerStackService.closeDrawer();
    closeFullscreenImage();
  };

  // A picture lies over everything: going back leaves it, and not the page below.
  useBackKey(() => {
    closeFullscreenImage();
    return true;
  }, isPictureOpen);

  useEffect(() => {
    if (isAddingToCart) addToTrolleyStarted.current = true;
    else if (addToTrolleyStarted.current) {
      addToTrolleyStarted.current = false;
      closeProductSheet();
    }
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [isAddingToCart]);

  const onFocus = () => {
    // The list of these is kept as one text with "," between the codes.
    if (openingCode && !openingCode.includes(',')) recentlyViewed.addProduct(openingCode);
    setShowProductInformation(true);
    setShowShippingInformation(false);
    if (cartConfig.cartNavigate && !authInstance.isGuest) closeProductSheet();
    resumeCheckout();
  };

  const onShare = async () => {
    const { name, categories, link } = subject;
    const result = await share({ title: name, message: `${SHARE_TEXT}\n${link ?? ''}` });
    if (result !== 'shared') return;
    firebaseAnalytics.logShare({ item_id: productCode, method: 'system', content_type: categories.join('/') });
  };

  const onBrandPress = () => {
    firebaseAnalytics.logEvent('select_product_brand', { brand });
    closeProductSheet();
    push(eNavPages.PLP, {
      searchQuery: `:relevance:brand:${brand}`,
      title: brand,
      removeFacet: 'brand',
      module_type: 'brand_quicklink',
      ga: { screen_name: `Search Brand: ${brand}` },
    });
  };

  const onReturnPolicyPress = () => {
    firebaseAnalytics.logEvent('select_return_policy', { brand });
    closeProductSheet();
    navigateToReturnPolicy();
  };

  const onWriteReview = () => {
    firebaseAnalytics.logEvent('write_product_review');
    closeProductSheet();
    navigateToReviewForm({
      product: subject.record,
      ...savedReview,
      setValues: (
        { headline, review, publicName }: Record<'headline' | 'review' | 'publicName', string>,
        initialImages: PickedImage[],
        initialScore: number,
      ) =>
        setSavedReview({
          initialHeadline: headline,
          initialReviewBody: review,
          initialPublicName: publicName,
          initialImages,
          initialScore,
        }),
    });
  };

  const addToWishlist = (page?: { page?: string; screen_name?: string }) => {
    setIsInWishlist(true);
    wishlistService
      .addProductToWishlist({ price, search_term: searchTerm, ...page }, productCode)
      .catch(() => setIsInWishlist());
  };

  /** A guest meant to add the product; who has it already keeps it. */
  const addAfterSignIn = async () => {
    await wishlistService.fetchWishlists().catch(() => null);
    if (!wishlistService.isProductInAnyWishlist(productCode)) addToWishlist();
  };

  const onWishlistPress = () => {
    firebaseAnalytics.logEvent('select_product_wishlist', { brand });
    if (authInstance.isGuest) {
      closeProductSheet();
      navigateToSignIn({ action: addAfterSignIn });
    } else if (wishlistService.isProductInAnyWishlist(productCode)) {
      setIsInWishlist(false);
      void wishlistService.removeProductFromAllWishlists(productCode);
    } else {
      addToWishlist({ page: ga?.page, screen_name: ga?.screen_name });
    }
  };

  const details: DetailsProps = {
    productRating: model.productRating,
    productCoupons: model.productCoupons,
    loadingCart: model.isLoadingCart,
    quantity: model.quantity,
    setQuantity: model.setQuantity,
    showProductInformation,
    showShippingInformation,
    showCouponInformation,
    showInfo,
    onProductInformationPress: () => {
      firebaseAnalytics.logEvent('view_product_info');
      setShowProductInformation(!showProductInformation);
    },
    onProductCouponsPress: () => {
      firebaseAnalytics.logEvent('view_product_coupons');
      setShowCouponInformation(!showCouponInformation);
    },
    onShippingInformationPress: () => {
      firebaseAnalytics.logEvent('view_product_info');
      setShowShippingInformation(!showShippingInformation);
      setShowInfo(true);
    },
    onReturnPolicyPress,
    onBrandPress,
    loadVariant: model.setProductCode,
    buyNowOrigin: buyNowOriginOf(parameters),
  };

  return {
    model,
    details,
    reviews: {
      productReviews: model.productReviews,
      productRating: model.productRating,
      isLoadingReviews: model.isFetchingReviews,
      onLoadMoreReviews: model.loadMoreReviews,
      onWriteReview,
    },
    footer: {
      isInWishlist,
      onWishlistPress,
      loading: isAddingToCart,
      onAddToTrolley: (promos?: readonly BffOfferInfo[]) => void model.handleAddToTrolley(fromCart, undefined, promos),
      onTrolleyPress: () => {
        closeProductSheet();
        navigateToCartPage();
      },
    },
    onFocus,
    onShare: () => void onShare(),
    openFullscreenImage,
    closeProductSheet,
  };
}

export type ProductPageState = ReturnType<typeof useProductPage>;

function subjectOfItem(record: BffItem, link: string | undefined): Subject {
  const { itemInfo, price } = record.itemDetails;
  return {
    name: itemInfo.displayName ?? '',
    brand: itemInfo.brand,
    price: price?.specialPrice,
    categories: (itemInfo.categories ?? []).map(({ categoryName }) => categoryName),
    link,
    record,
  };
}

function subjectOfProduct(record: CommerceProduct | undefined, link: string | undefined): Subject {
  return {
    name: record?.name ?? '',
    brand: record?.brandName,
    price: record?.price?.value,
    categories: (record?.categories ?? []).map(({ name }) => name),
    link,
    record,
  };
}

const buyNowOriginOf = (given: ProductPageParameters): DetailsProps['buyNowOrigin'] => ({
  searchTerm: given.searchTerm,
  search_type: given.search_type,
  suggested: given.suggested,
  overlayClickValue: given.overlayClickValue,
  search_results_total: given.search_results_total,
  search_dropdown_position: given.search_dropdown_position,
  search_dropdown_category: given.search_dropdown_category,
  module_type: given.module_type,
  category: given.category ?? null,
  index: given.index,
  categoryLevel: given.category_level,
  categoryName: given.category_name,
  list_name: given.list_name,
  item_list_name: given.item_list_name,
  source: given.source,
  p13n_strategy: given.strategy_id,
  placement_id: given.placement_id,
  list_item_count: given.list_item_count,
  carousal_position: given.carousal_position,
  availablityDataForAnalytics: given.availabilityDataForAnalytics,
});
