import { useFlag } from '@/platform/useFlag';
import { getEndDate } from '@/product/offerDates';
import type { BffItem } from '@/product/records';
import {
  getColourForPrice,
  getSashColour,
  getSashTitle,
  isOnlineIROProduct,
  isProductAvailable,
  showSavingsInfo,
} from '@/product/sashes';
import type { ProductChoice } from '@/product/variants';
import { type DetailsProps, DetailsSection } from './DetailsSection';
import { ProductInformationNew, ShippingInformationNew } from './InformationSections';
import { getCollectionInfo, getDeliveryInfo } from './productInformation';

interface ProductDetailsNewProps extends DetailsProps {
  productNew: BffItem;
  variantsNew: readonly ProductChoice[];
  unitsOfMeasureNew: readonly ProductChoice[];
  /** The product is in a deal, or may be: it then goes through the trolley. */
  bundleFlag: boolean;
  /** The end of its promotion stands elsewhere on the page. */
  hidesEndDate?: boolean;
}

export const marketPlace = (item: BffItem) =>
  item.itemDetails.itemInfo.attributes?.tradingType?.toLowerCase() === 'marketplace';

/** The details of a product of the gateway. */
export function ProductDetailsNew({
  productNew,
  variantsNew,
  unitsOfMeasureNew,
  bundleFlag,
  hidesEndDate = false,
  ...props
}: ProductDetailsNewProps) {
  const intelligent = useFlag('isIntelligentSashEnabled');
  const newTvLicence = useFlag('isNewTvLicenseEnabled');
  const { itemInfo, price, fulfilmentDetails } = productNew.itemDetails;
  const { flags } = itemInfo;
  const title = getSashTitle(productNew, intelligent);
  const { showInfo, showShippingInformation, showProductInformation } = props;
  return (
    <DetailsSection
      {...props}
      content={{
        code: itemInfo.code,
        sash: title
          ? {
              title,
              colour: getSashColour(productNew, intelligent),
              endDate: hidesEndDate ? '' : getEndDate(productNew, intelligent),
            }
          : undefined,
        limit: itemInfo.customerMaxQty ?? 0,
        price: price?.specialPrice,
        priceColour: getColourForPrice(productNew, intelligent),
        isAvailable: isProductAvailable(productNew),
        savings: showSavingsInfo(productNew, intelligent),
        brand: itemInfo.brand,
        canBuyNow: !bundleFlag && !(newTvLicence && flags?.tvLicenceRequired) && !!flags?.buyNowEnabled,
        variants: variantsNew,
        units: unitsOfMeasureNew,
        licence: flags?.tvLicenceRequired ? 'TV license required' : undefined,
        seller: marketPlace(productNew) ? itemInfo.vendor?.[0]?.name : undefined,
        isOnlineOnly: isOnlineIROProduct(productNew, intelligent),
        isLiquor: !!flags?.liquor,
        isFreeDelivery: !!flags?.isFreeDelivery,
        shipping: !!fulfilmentDetails?.fulfilment?.length && (
          <ShippingInformationNew
            productNew={productNew}
            collectionInfo={getCollectionInfo(productNew)}
            deliveryInfo={getDeliveryInfo(productNew)}
            {...{ showInfo, showShippingInformation }}
          />
        ),
        information: !!itemInfo.description && <ProductInformationNew {...{ productNew, showProductInformation }} />,
      }}
    />
  );
}
