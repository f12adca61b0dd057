import { colours } from '@/ui/theme';
import type { BffOfferInfo } from './bundle/offerRecords';
import { formatPrice } from './formatPrice';
import type { BffItem, BffSashOverlay, CommerceProduct } from './records';

const DEFAULT_COLOUR = colours.promotion;

const COLOURS: Readonly<Record<string, string>> = {
  onpromotion: DEFAULT_COLOUR,
  onlinepromotion: '#E3810F',
  lastchance: '#DC0E16',
  blackfriday: '#242424',
  myprice: '#005227',
  limitedoffer: '#008F45',
  bulkwise: colours.deal,
  cybermonday: '#005C7D',
  earnperkly: '#404040',
  perkly: '#404040',
  onlineexclusive: '#E3810F',
  restrictedshoppingcampaign: '#242424',
};

const TITLES: Readonly<Record<string, string>> = {
  OnlineOnly: 'Online Only',
  OnPromotion: 'On Promotion',
  'On Promotion': 'On Promotion',
  BULKWISE: 'Bulkwise',
  Bulkwise_BOGOF: 'Bulkwise',
  Bulkwise_MultiBuy: 'Bulkwise',
  Bulkwise_PercentageDiscount: 'Bulkwise',
  'LAST CHANCE': 'Last Chance',
  LastChance: 'Last Chance',
  BlackFriday: 'Black Friday',
  'Black Friday': 'Black Friday',
  MyPrice: 'My Price',
  'My Price': 'My Price',
  OnlineExclusive: 'Online Only',
  'Online Exclusive': 'Online Only',
  PERKLY: 'Earn Perkly',
  OnlinePromotion: 'Online Promotion',
  'Online Promotion': 'Online Promotion',
  RESTRICTEDSHOPPINGCAMPAIGN: 'Black Friday',
};

const ONLINE_ONLY = ['OnlineOnly', 'ONLINEEXCLUSIVE', 'OnlineExclusive'];

/** The colour of the line that tells a saving. */
export const SAVINGS_COLOUR = DEFAULT_COLOUR;
/** The colour of a price without a saving. */
const PLAIN_PRICE_COLOUR = colours.text;

/** The colour for a promotion key as `sashColourKey` writes it. */
export function getSashColorForKSV(key: string): string {
  return Object.hasOwn(COLOURS, key) ? COLOURS[key]! : DEFAULT_COLOUR;
}

/** A promotion key as the colours know it: in lower case, without its first blank. */
export function sashColourKey(promotion: string | null | undefined): string {
  return (promotion ?? '').toLowerCase().replace(' ', '');
}

export function getSashTitleForBff(key: string): string {
  return Object.hasOwn(TITLES, key) ? TITLES[key]! : key;
}

export function isOnlineOnlySash(key: string | null | undefined): boolean {
  return !!key && ONLINE_ONLY.includes(key);
}

// Sashes of a gateway item. `intelligent` is the feature flag "isIntelligentSashEnabled".

const overlaysOf = (item: BffItem) => item.itemDetails?.itemInfo?.sashOverlays ?? [];
const keyOf = (overlay: BffSashOverlay | undefined, intelligent: boolean) =>
  intelligent ? overlay?.sashType : overlay?.promotion;
const isOnPromotion = (key: string) => key.replaceAll(' ', '').toLowerCase() === 'onpromotion';

/** The saving as text, unless there is none. */
function savingOf(item: BffItem): string | undefined {
  const amount = item.itemDetails?.price?.savingsAmount;
  return Number(amount) ? `Save R ${formatPrice(amount)}` : undefined;
}

/** The sash that is shown. "Online only" has a mark of its own and gives way to the next one. */
export function getBFFOverlay(item: BffItem, intelligent: boolean): BffSashOverlay | undefined {
  const [first, second] = overlaysOf(item);
  return isOnlineOnlySash(keyOf(first, intelligent)) ? second : first;
}

export function getSashTitle(item: BffItem, intelligent: boolean): string | undefined {
  const overlay = getBFFOverlay(item, intelligent);
  if (!overlay) return undefined;
  if (intelligent) return isFreeGift(item, overlay) ? 'Get Free Gift' : overlay.sashTitle;
  const key = overlay.promotion ?? '';
  return (isOnPromotion(key) ? savingOf(item) : undefined) ?? getSashTitleForBff(key);
}

/** Two for the price of one: the second is the gift. */
function isFreeGift(item: BffItem, overlay: BffSashOverlay): boolean {
  return (
    !!overlay.sashType?.includes('BULKWISE_BUNDLE') &&
    Number(overlay.offerPriceAmount) === item.itemDetails.price?.specialPrice &&
    Number(overlay.offerQualifyingQty) === 2
  );
}

/** The key of the sash that is shown, as analytics name the promotion. */
export function getSashPromotion(item: BffItem, intelligent: boolean): string | undefined {
  return keyOf(getBFFOverlay(item, intelligent), intelligent);
}

export function getSashColour(item: BffItem, intelligent: boolean): string | undefined {
  if (overlaysOf(item).length === 0) return undefined;
  const overlay = getBFFOverlay(item, intelligent);
  return intelligent ? overlay?.sashColour : getSashColorForKSV(sashColourKey(overlay?.promotion));
}

export function getColourForPrice(item: BffItem, intelligent: boolean): string {
  return (savingOf(item) && getSashColour(item, intelligent)) || PLAIN_PRICE_COLOUR;
}

/** The line under the price, in `SAVINGS_COLOUR`. An "on promotion" sash tells the saving itself. */
export function showSavingsInfo(item: BffItem, intelligent: boolean): string | undefined {
  const key = getSashPromotion(item, intelligent);
  return key && !isOnPromotion(key) ? savingOf(item) : undefined;
}

export function isOnlineIROProduct(item: BffItem, intelligent: boolean): boolean {
  return overlaysOf(item).some((overlay) => isOnlineOnlySash(keyOf(overlay, intelligent)));
}

/** Whether the shopper can buy the item now. */
export function isProductAvailable({ itemDetails }: BffItem): boolean {
  return !!itemDetails.shoppable && !!itemDetails.visible && (itemDetails.availability?.availableQty ?? 0) > 0;
}

/** What a product page knows of an item's bundle offers; until the reply has come it is `unknown`. */
export const BundleOffers = { unknown: 0, some: 1, none: 2 } as const;
export type BundleOffersValue = (typeof BundleOffers)[keyof typeof BundleOffers];

export function checkBKWPromotion(offers: readonly BffOfferInfo[] | null | undefined): BundleOffersValue {
  const complete = (offers ?? []).some(
    ({ offerPriceAmount, offerQualifyingQty }) => offerPriceAmount != null && offerQualifyingQty != null,
  );
  return complete ? BundleOffers.some : BundleOffers.none;
}

// The sash of a commerce product.

const ON_PROMOTION = 'ONPROMOTION';

type PromotedProduct = Pick<CommerceProduct, 'sashOverlay' | 'savingsPrice'>;

export function getProductTitle({ sashOverlay, savingsPrice }: PromotedProduct): string | undefined {
  const promotion = sashOverlay?.promotion;
  if (promotion === ON_PROMOTION && savingsPrice?.formattedValue && savingsPrice.value !== 0) {
    return `Save ${savingsPrice.formattedValue.split('.')[0]}`;
  }
  return promotion && !isOnlineOnlySash(promotion) ? sashOverlay?.title : undefined;
}

export function getProductSashColor({ sashOverlay }: PromotedProduct): string | undefined {
  const promotion = sashOverlay?.promotion;
  return promotion && !isOnlineOnlySash(promotion) ? sashOverlay?.sashColour : undefined;
}

export function getProductPriceColour({ sashOverlay, savingsPrice }: PromotedProduct): string {
  return (savingsPrice?.value && sashOverlay?.sashColour) || PLAIN_PRICE_COLOUR;
}

export function getProductSavingsInfo({ sashOverlay, savingsPrice }: PromotedProduct): string | undefined {
  const promotion = sashOverlay?.promotion;
  if (!promotion || promotion === ON_PROMOTION || !savingsPrice?.value) return undefined;
  return `Save R ${formatPrice(savingsPrice.value)}`;
}

/** What a "Bulkwise" deal offers for the product. Only the intelligent sashes tell it. */
export function getSashMessage(
  { promotion = '', message = '' }: NonNullable<CommerceProduct['sashOverlay']> = {},
  intelligent: boolean,
): string {
  return intelligent && promotion.replaceAll(' ', '').toLowerCase().includes('bulkwise') ? message : '';
}
