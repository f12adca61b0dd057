import type { CommerceProduct, FulfilmentText } from '@/product/records';
import { getProductPriceColour, getProductSashColor, getProductSavingsInfo, getProductTitle } from '@/product/sashes';
import type { ProductChoice } from '@/product/variants';
import { type DetailsProps, DetailsSection } from './DetailsSection';
import { ProductInformation, ShippingInformation } from './InformationSections';

interface ProductDetailsProps extends DetailsProps {
  product: CommerceProduct;
  variants: readonly ProductChoice[];
  unitsOfMeasure: readonly ProductChoice[];
  collectionInfo?: FulfilmentText;
  deliveryInfo?: FulfilmentText;
}

export const isForSale = ({ addToCartInfo, shopable }: CommerceProduct) => !!addToCartInfo?.buttonEnabled && !!shopable;

/** The details of a product of the commerce platform. */
export function ProductDetails({
  product,
  variants,
  unitsOfMeasure,
  collectionInfo,
  deliveryInfo,
  ...props
}: ProductDetailsProps) {
  const title = getProductTitle(product);
  const colour = getProductSashColor(product);
  const { showInfo, showShippingInformation, showProductInformation } = props;
  return (
    <DetailsSection
      {...props}
      content={{
        code: product.code,
        sash: title && colour ? { title, colour, endDate: product.sashOverlay?.endDateFormatted } : undefined,
        limit: product.restrictedOrderQtyCustomer ?? 0,
        price: product.price?.value,
        priceColour: getProductPriceColour(product),
        isAvailable: isForSale(product),
        savings: getProductSavingsInfo(product),
        brand: product.brandName,
        canBuyNow: !product.potentialPromotions && !!product.buyNowEnabled,
        variants,
        units: unitsOfMeasure,
        licence: product.tvLicenceRequired ? product.tvLicenseInfo?.header || 'TV license required' : undefined,
        seller: product.marketPlace ? product.vendor?.name : undefined,
        isOnlineOnly: !!product.availableOnlineOnly,
        isLiquor: !!product.liquor,
        isFreeDelivery: !!product.isFreeDelivery,
        shipping: (collectionInfo ?? deliveryInfo) && (
          <ShippingInformation {...{ collectionInfo, deliveryInfo, showInfo, showShippingInformation }} />
        ),
        information: <ProductInformation {...{ product, showProductInformation }} />,
      }}
    />
  );
}
