import type { ProductPageParameters } from '@/product/productOrigin';
import { formatPrice } from '@/product/formatPrice';
import type { BffItem } from '@/product/records';
import { isProductAvailable } from '@/product/sashes';
import { removeEmptyBrackets } from '@/product/tileRules';
import { renderBKW } from './bulkwiseHints';
import { BundleCheck } from './buyNowRule';
import { Footer } from '../Footer';
import { ProductDetailsNew } from './ProductDetailsNew';
import { ProductCarouselNew } from './ProductPictures';
import { ProductReviews } from '../reviews/ProductReviews';
import { ProductSheet } from './ProductSheet';
import { type ProductPageState, useProductPage } from './useProductPage';

const bundleCheck = new BundleCheck();

/** A product of the gateway, in the bottom sheet. */
export function ProductNew(parameters: ProductPageParameters) {
  const page = useProductPage(parameters);
  const { newProduct, promos, isFetchingProduct, productIsBKW, newVariants, unitsOfMeasureNew } = page.model;
  const itemInfo = newProduct?.itemDetails.itemInfo;
  return (
    <ProductSheet
      isLoading={isFetchingProduct}
      name={newProduct && shownNameOf(newProduct)}
      onRetry={page.model.retry}
      onOpen={page.onFocus}
      onShare={page.onShare}
      footer={newProduct && <ProductFooterNew productNew={newProduct} page={page} />}
    >
      {newProduct && itemInfo && (
        <>
          <ProductCarouselNew
            images={picturesOf(newProduct)}
            onPressImage={({ large }) => large && page.openFullscreenImage(large)}
          />
          {!!promos?.length &&
            renderBKW({
              productCode: itemInfo.code,
              itemId: itemInfo.itemId,
              productName: itemInfo.itemId,
              closeDrawer: page.closeProductSheet,
            })}
          <ProductDetailsNew
            {...page.details}
            productNew={newProduct}
            variantsNew={newVariants}
            unitsOfMeasureNew={unitsOfMeasureNew}
            bundleFlag={bundleCheck.checkIfProductIsBKW(productIsBKW)}
          />
          <ProductReviews {...page.reviews} />
        </>
      )}
    </ProductSheet>
  );
}

export const shownNameOf = ({ itemDetails }: BffItem) => removeEmptyBrackets(itemDetails.itemInfo.displayName) || ' ';

export function picturesOf({ itemDetails }: BffItem) {
  const { primaryImages, auxiliaryImages } = itemDetails.itemInfo.images ?? {};
  return [...(primaryImages ? [primaryImages] : []), ...(auxiliaryImages ?? [])];
}

export function ProductFooterNew({ productNew, page }: { productNew: BffItem; page: ProductPageState }) {
  const { isLoadingCart, total, promos } = page.model;
  const isAvailable = isProductAvailable(productNew);
  return (
    <Footer
      {...page.footer}
      enable={isAvailable && !isLoadingCart}
      text={isAvailable ? 'Add to Cart' : 'Sold Out'}
      totalPrice={formatPrice(total)}
      onAddToTrolley={() => page.footer.onAddToTrolley(promos)}
    />
  );
}
