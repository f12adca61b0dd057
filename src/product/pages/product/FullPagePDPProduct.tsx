import { useFocusEffect } from '@react-navigation/native';
import { use, useCallback, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { BarContainerContext } from '@/navigation/BarContainerContext';
import { canGoBack, goBack, navigateToBKW, navigateToHome, type PageProps } from '@/navigation/navigation';
import { colours } from '@/ui/theme';
import BulkwiseBanner, { bulkwiseBannerDescription, checkBKWOverlays } from './BulkwiseBanner';
import { BundleCheck } from './buyNowRule';
import { ProductDetailsNew } from './ProductDetailsNew';
import { picturesOf, ProductFooterNew, shownNameOf } from './ProductNew';
import { ProductCarouselNew, ProductHeader } from './ProductPictures';
import { ProductReviews } from '../reviews/ProductReviews';
import { ProductLoading, ShareButton } from './ProductSheet';
import { ProductNotFound } from '../productWidgets';
import { useProductPage } from './useProductPage';

const bundleCheck = new BundleCheck();

/** A product of the gateway as a page of its own. */
export function FullPagePDPProduct({ route }: PageProps<'FullPagePdp'>) {
  const page = useProductPage(route.params);
  const { setAppBar } = use(BarContainerContext);
  const { newProduct, isFetchingProduct, productIsBKW, newVariants, unitsOfMeasureNew } = page.model;

  // Runs with each focus and only then, with what the page knows by that time.
  const onFocus = useRef(page.onFocus);
  useEffect(() => {
    onFocus.current = page.onFocus;
  });
  useFocusEffect(
    useCallback(() => {
      setAppBar({ variant: 'search', title: 'Full page PDP', hideBackButton: false });
      onFocus.current();
    }, [setAppBar]),
  );

  if (isFetchingProduct || !newProduct) {
    return (
      <View style={styles.page}>
        <ProductHeader productName="" />
        {isFetchingProduct ? (
          <ProductLoading />
        ) : (
          <ProductNotFound onBack={canGoBack() ? goBack : navigateToHome} onRetry={page.model.retry} />
        )}
      </View>
    );
  }
  const { itemInfo } = newProduct.itemDetails;
  const deal = bulkwiseBannerDescription(newProduct);
  const openDeals = () => {
    const { code, itemId } = itemInfo;
    page.closeProductSheet();
    navigateToBKW({ code, itemId, ga: { screen_name: `Bulkwise: Product ${itemId}` } });
  };
  return (
    <View style={styles.page}>
      {/* First for a keyboard, which would else have to pass every recommended product. */}
      <ProductFooterNew productNew={newProduct} page={page} />
      <ScrollView keyboardShouldPersistTaps="handled">
        <View style={styles.header}>
          <ProductHeader productName={shownNameOf(newProduct)} />
        </View>
        <ShareButton onPress={page.onShare} />
        <ProductCarouselNew
          images={picturesOf(newProduct)}
          onPressImage={({ large }) => large && page.openFullscreenImage(large)}
        />
        {deal && (
          <BulkwiseBanner
            label={deal.label}
            promotionEndingDescription={deal.promotionEndsString}
            promotionEndingDays={deal.promoEndingDays}
            promotionEndingDate={deal.finalDate}
            bannerTapped={openDeals}
          />
        )}
        <ProductDetailsNew
          {...page.details}
          buyNowOrigin={{ ...page.details.buyNowOrigin, availablityDataForAnalytics: undefined }}
          productNew={newProduct}
          variantsNew={newVariants}
          unitsOfMeasureNew={unitsOfMeasureNew}
          bundleFlag={bundleCheck.checkIfProductIsBKW(productIsBKW)}
          hidesEndDate={checkBKWOverlays(newProduct)}
        />
        <ProductReviews {...page.reviews} />
        <View style={styles.footerRoom} />
      </ScrollView>
    </View>
  );
}

export default FullPagePDPProduct;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.surface },
  header: { paddingTop: 30 },
  footerRoom: { height: 80 },
});
