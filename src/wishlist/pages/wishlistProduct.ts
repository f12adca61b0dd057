import type { CommerceProduct } from '@/product/records';
import { getSashMessage, isOnlineOnlySash } from '@/product/sashes';

/** What a wishlist's card shows. */
export interface ProductCardContent {
  productCode?: string;
  name?: string;
  price?: string;
  image?: string;
  inStock?: boolean;
  sashText?: string;
  sashColor?: string;
  /** What a "Bulkwise" deal offers. */
  sashMessage?: string;
  isProductOnlineOnly?: boolean;
  isProductOnPromotion?: boolean;
  /** The saving without its cents. */
  onlineSavePrice?: string;
  /** With two decimals; -1 for none. */
  productSavingValue?: string | -1;
  isIntelligentSashEnabled?: boolean;
}

/** What the card of a product shows. An "online only" sash has a line of its own. */
export function cardOf(product: CommerceProduct, isIntelligentSashEnabled: boolean) {
  const { code, name, price, images, shopable, sashOverlay, savingsPrice, availableOnlineOnly } = product;
  const hasSash = !isOnlineOnlySash(sashOverlay?.promotion);
  const title = isIntelligentSashEnabled ? sashOverlay?.sashTitle : sashOverlay?.title;
  return {
    productCode: code,
    name,
    price: price?.formattedValue,
    image: images?.[0]?.url,
    inStock: shopable ?? false,
    sashText: hasSash ? title : '',
    sashColor: hasSash ? sashOverlay?.sashColour : '',
    isProductOnlineOnly: availableOnlineOnly ?? false,
    isProductOnPromotion: sashOverlay?.promotion === 'ONPROMOTION',
    productSavingValue: savingsPrice?.value?.toFixed(2),
    onlineSavePrice: savingsPrice?.formattedValue?.split('.')[0],
    sashMessage: getSashMessage(sashOverlay, isIntelligentSashEnabled),
    isIntelligentSashEnabled,
  } satisfies ProductCardContent;
}

type Saving = Pick<ProductCardContent, 'productSavingValue' | 'onlineSavePrice'>;

export const hasSaving = ({ productSavingValue = -1 }: Saving): boolean =>
  productSavingValue !== -1 && Number(productSavingValue) !== 0;

/** Nothing for a product without a sash, whatever it saves. */
export function sashTitleOf({
  sashText = '',
  onlineSavePrice = '',
  productSavingValue = -1,
  isProductOnPromotion = false,
  isIntelligentSashEnabled = false,
}: ProductCardContent): string {
  const tellsSaving =
    isProductOnPromotion && !isIntelligentSashEnabled && onlineSavePrice !== '' && Number(productSavingValue) !== 0;
  return sashText && tellsSaving ? `Save ${onlineSavePrice}` : sashText;
}
