import { firebaseAnalytics } from '@/platform/analytics/analytics';
import type { AddToCartType, AnalyticsItem, ProductJourney } from '@/platform/analytics/events';
import { FeatureFlagStore } from '@/platform/featureFlags';
import { Insider } from '@/platform/marketing/insider';
import { Logger } from '@/platform/log/logger';
import type { Money } from '@/platform/money';
import { bulkwiseAnalyticsHelper } from '@/product/productAnalytics';
import type { CommerceProduct } from '@/product/records';
import { isTvLicenceFee } from '@/product/tvLicenceProducts';
import type { CartEntry, CartRecord } from './records';

const CURRENCY = 'ZAR';

/** A product and how many of it go into the trolley. */
export interface AddLine {
  productCode: string;
  quantity: number;
}

/** How the shopper came to what was added. With `cb` the caller reports the add itself. */
export interface AddToCartOptions extends ProductJourney {
  cb?: (options: AddToCartOptions) => void;
  /** The cart's code, set before `cb` is called. */
  code?: string;
}

export interface CartEventParams {
  addToCartType?: AddToCartType;
  promotion_id?: string;
  promotion_name?: string;
  item_list_id?: string;
  item_list_name?: string;
}

/** What a line is worth in analytics. */
export function gaTotal(entry: CartEntry, quantity: number): number {
  const total = entry.totalPrice?.value || (entry.product.price?.value ?? 0) * quantity;
  if (!total) Logger.warn('GA add to cart event value is being set as 0', { product: entry, quantity });
  return total;
}

/** A line's new total after a change of its quantity. */
export function calcUpdateCartTotal(
  lineTotal: number | undefined,
  oldQuantity: number,
  unitPrice: number | undefined,
  newQuantity: number,
): number {
  if (unitPrice !== undefined) return unitPrice * newQuantity;
  return oldQuantity > 0 ? ((lineTotal ?? 0) / oldQuantity) * newQuantity : 0;
}

export function getDiscountObject(discount: Money | undefined, perItem = false) {
  if (!discount || !FeatureFlagStore.getInstance().isFlagEnabled('isStaffAndPensionerDiscountEnabled')) return {};
  return perItem ? { DS_Items_Discounts: discount.value } : { DS_Discount: discount.value };
}

const analyticsItem = (entry: CartEntry | undefined, fields: AnalyticsItem): AnalyticsItem => ({
  ...productItem(entry?.product),
  ...fields,
});

/** What analytics know a product by, in a trolley, a checkout or an order. */
export function productItem(
  product: Partial<Pick<CommerceProduct, 'code' | 'name' | 'brandName' | 'productCategoryLevels'>> = {},
): AnalyticsItem {
  const { code, name, brandName, productCategoryLevels = [] } = product;
  const category = (level: number) =>
    productCategoryLevels.find(({ categorylevel }) => categorylevel?.endsWith(String(level)))?.name;
  return {
    item_id: code,
    item_name: name,
    item_brand: brandName,
    item_category: category(1),
    item_category2: category(2),
    item_category3: category(3),
    item_category4: category(4),
  };
}

/** Tells the marketing service that a line was added. */
export function itemAddedToInsider(
  entry: { product: Omit<CommerceProduct, 'vendor'> },
  quantity: number,
  salePrice: number,
  promotionName?: string,
) {
  const { code, name = '', productCategoryLevels = [], images, price } = entry.product;
  const taxonomy = productCategoryLevels.map((level) => level.name);
  const picture = images?.[0]?.url ?? '';
  const product = Insider.createNewProduct(
    code,
    name,
    taxonomy,
    picture,
    price?.value ?? 0,
    price?.currencyIso ?? 'zar',
  );
  if (!product) return;
  product.setQuantity(quantity);
  if (promotionName) product.setPromotionName(promotionName);
  product.setSalePrice(salePrice);
  Insider.itemAddedToCart(product);
}

/** `left` are the lines that stay in the trolley. */
export function removeInsiderProduct(entry: CartEntry | undefined, left: readonly CartEntry[] = []): void {
  if (!entry) return;
  Insider.itemRemovedFromCart(entry.product.code);
  if (left.every(({ product }) => isTvLicenceFee(product.code))) Insider.cartCleared();
}

export interface Added {
  lines: readonly AddLine[];
  /** The lines of the trolley as it is after the add. */
  entries: readonly CartEntry[];
  cartCode: string | undefined;
  options: AddToCartOptions;
  gaParams: CartEventParams;
  promotionName: string | undefined;
}

/** One event for each product that went into the trolley, and one for the deal that they may make. */
export function logAdded({ lines, entries, cartCode, options, gaParams, promotionName }: Added): void {
  const { cb: _callback, code: _code, ...journey } = options;
  const { addToCartType, promotion_id, promotion_name, item_list_id, item_list_name } = gaParams;
  const common = { cart_id: cartCode, currency: CURRENCY, ...journey, add_to_cart_type: addToCartType, promotion_id };
  const items: AnalyticsItem[] = [];
  let sum = 0;
  for (const { productCode, quantity } of lines) {
    const entry = entries.find(({ product }) => product.code === productCode);
    if (!entry) continue;
    const units = quantity ?? entry.quantity;
    const value = gaTotal(entry, units);
    itemAddedToInsider(entry, units, value, promotion_name);
    const price = entry.product.price?.value ?? entry.totalPrice?.value;
    const item = analyticsItem(entry, { price, quantity, item_list_name, item_list_id });
    firebaseAnalytics.logAddToCart({ ...common, value, promotion_name, items: [item] });
    items.push(item);
    sum += value;
  }
  bulkwiseAnalyticsHelper.logAddDealEvent('Bulkwise', promotionName, { ...common, value: sum, items });
}

/** `cart` is the cart of the reply; a lowered quantity is told as an add of what the line now holds. */
export function logQuantityChanged(
  entry: CartEntry,
  quantity: number,
  cart: CartRecord | undefined,
  { addToCartType, promotion_id, promotion_name }: CartEventParams,
): void {
  const unitPrice = entry.product.price?.value;
  const lineTotal = entry.totalPrice?.value;
  const common = { cart_id: cart?.code, currency: CURRENCY };
  if (quantity === 0) {
    const price = unitPrice ?? lineTotal;
    firebaseAnalytics.logRemoveFromCart({
      ...common,
      value: price,
      items: [analyticsItem(entry, { price, quantity })],
    });
    return;
  }
  const price = unitPrice ?? cart?.totalPriceWithTax?.value;
  firebaseAnalytics.logAddToCart({
    ...common,
    // The line's total is that of all its units, also of those that deals consume.
    value: calcUpdateCartTotal(lineTotal, entry.trueQuantity ?? entry.quantity, unitPrice, quantity),
    add_to_cart_type: addToCartType,
    promotion_id,
    promotion_name,
    items: [analyticsItem(entry, { price, quantity })],
  });
}

export function logLineRemoved(entry: CartEntry | undefined, cartCode: string | undefined, searchTerm: string): void {
  const price = entry?.product.price?.value;
  firebaseAnalytics.logRemoveFromCart({
    cart_id: cartCode,
    currency: CURRENCY,
    value: price,
    items: [analyticsItem(entry, { price })],
    ...(searchTerm && { search_term: searchTerm }),
  });
}
