import { useFlag } from '@/platform/useFlag';
import { formatPrice } from '@/product/formatPrice';
import type { ProductPageParameters } from '@/product/productOrigin';
import type { CommerceProduct } from '@/product/records';
import { removeEmptyBrackets } from '@/product/tileRules';
import { renderBKW, renderBKWMessage } from './bulkwiseHints';
import { Footer } from '../Footer';
import { isForSale, ProductDetails } from './ProductDetails';
import { ProductNew } from './ProductNew';
import { ProductCarousel } from './ProductPictures';
import { ProductReviews } from '../reviews/ProductReviews';
import { ProductSheet } from './ProductSheet';
import { useProductPage } from './useProductPage';

/** The drawer "Product": a feature flag says which server the product comes from. */
export default function ProductDrawer(parameters: ProductPageParameters) {
  return useFlag('isNewPDPEnabled') ? <ProductNew {...parameters} /> : <Product {...parameters} />;
}

/** A product of the commerce platform, in the bottom sheet. */
export function Product({ suggested: _suggested, ...parameters }: ProductPageParameters) {
  const page = useProductPage(parameters);
  const { product, bulkwisePromotions, quantity, isLoadingCart, sharingInfo, isFetchingProduct, total } = page.model;
  const hasDeals = !!product?.potentialPromotions?.length;
  return (
    <ProductSheet
      isLoading={isFetchingProduct || sharingInfo.fetching}
      name={product && shownNameOf(product)}
      onRetry={page.model.retry}
      onOpen={page.onFocus}
      onShare={page.onShare}
      footerRoom={hasDeals ? 130 : 80}
      footer={
        product && (
          <>
            {hasDeals && renderBKWMessage({ product, bkw: bulkwisePromotions, amount: quantity })}
            <Footer
              {...page.footer}
              enable={isForSale(product) && !isLoadingCart}
              text={product.addToCartInfo?.addToCartButtonText ?? 'Unavailable'}
              totalPrice={formatPrice(total)}
              onAddToTrolley={() => page.footer.onAddToTrolley()}
            />
          </>
        )
      }
    >
      {product && (
        <>
          <ProductCarousel images={product.images ?? []} onPressImage={({ url }) => page.openFullscreenImage(url)} />
          {hasDeals &&
            renderBKW({
              productCode: product.code,
              productName: product.name,
              closeDrawer: page.closeProductSheet,
            })}
          <ProductDetails
            {...page.details}
            product={product}
            variants={page.model.variants}
            unitsOfMeasure={page.model.unitsOfMeasure}
            collectionInfo={page.model.collectionInfo}
            deliveryInfo={page.model.deliveryInfo}
          />
          <ProductReviews {...page.reviews} />
        </>
      )}
    </ProductSheet>
  );
}

/** The parts of a name come with " | " between them, and with empty brackets for a part that is missing. */
function shownNameOf({ name, formattedProductName }: CommerceProduct): string {
  return removeEmptyBrackets(formattedProductName ? formattedProductName.replaceAll(' | ', ' ') : name);
}
