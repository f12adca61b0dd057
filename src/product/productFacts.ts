import type { AnalyticsItem } from '@/platform/analytics/events';
import { Insider } from '@/platform/marketing/insider';
import type { BffItem, CommerceProduct } from './records';
import { getBFFOverlay, getSashPromotion, getSashTitle, isProductAvailable } from './sashes';
import { getVariant } from './variants';

/** What analytics and the marketing service hear of a product, whichever server it came from. */
export interface ProductFacts {
  code: string;
  name: string;
  brand?: string;
  price?: number;
  currency?: string;
  /** Of the levels 1 to 4. */
  categories: (string | undefined)[];
  allCategories: string[];
  picture: string;
  variant?: string;
  promotionId?: string;
  promotionName?: string;
  isInStock: boolean;
}

const LEVELS = [1, 2, 3, 4];

export function factsOfProduct(product: CommerceProduct): ProductFacts {
  const levels = product.productCategoryLevels ?? [];
  return {
    code: product.code,
    name: product.name ?? '',
    brand: product.brandName,
    price: product.price?.value,
    currency: product.price?.currencyIso,
    categories: LEVELS.map((level) => levels.find(({ categorylevel }) => categorylevel === `Level${level}`)?.name),
    allCategories: levels.map(({ name }) => name),
    picture: product.images?.[0]?.url ?? '',
    variant: getVariant(product.code, product.variantMatrix, product.alternateUnitOfMeasure),
    promotionId: product.sashOverlay?.promotion,
    promotionName: product.sashOverlay?.title,
    isInStock: product.pointOfServices?.[0]?.stockLevelStatus?.toLowerCase() === 'instock',
  };
}

/** `intelligent` is the flag "isIntelligentSashEnabled". */
export function factsOfItem(item: BffItem, intelligent: boolean): ProductFacts {
  const { itemInfo, price } = item.itemDetails;
  const { primaryImages, auxiliaryImages } = itemInfo.images ?? {};
  const categories = itemInfo.categories ?? [];
  const variants = (itemInfo.variantMatrix ?? []).map(({ variantOption, variantValueCategories: names }) => ({
    variantOption,
    variantValueCategory: names?.[1] ?? names?.[0],
  }));
  return {
    code: itemInfo.code,
    name: itemInfo.displayName ?? '',
    brand: itemInfo.brand,
    price: price?.specialPrice,
    currency: price?.currencyUnit,
    categories: LEVELS.map((level) => categories.find(({ categoryLevel }) => categoryLevel === level)?.categoryName),
    allCategories: categories.map(({ categoryName }) => categoryName),
    picture: (primaryImages ?? auxiliaryImages?.[0])?.medium ?? '',
    variant: getVariant(itemInfo.code, variants, itemInfo.alternateUnitOfMeasure),
    promotionId: getSashPromotion(item, intelligent),
    // A sash without a title is named all the same.
    promotionName: getBFFOverlay(item, intelligent) && (getSashTitle(item, intelligent) ?? ''),
    isInStock: isProductAvailable(item),
  };
}

export function analyticsItemOf(
  facts: ProductFacts | undefined,
  { item_list_id, item_list_name }: Pick<AnalyticsItem, 'item_list_id' | 'item_list_name'>,
): AnalyticsItem {
  const [item_category, item_category2, item_category3, item_category4] = facts?.categories ?? [];
  return {
    item_id: facts?.code,
    item_name: facts?.name,
    item_brand: facts?.brand,
    item_category,
    item_category2,
    item_category3,
    item_category4,
    item_list_id,
    item_list_name,
  };
}

export const stockStatusOf = ({ isInStock }: ProductFacts) =>
  isInStock ? 'In stock in selected store' : 'Not available online';

export function marketingProductOf({ code, name, allCategories, picture, currency }: ProductFacts, price = 0) {
  return Insider.createNewProduct(code, name, allCategories, picture, price, currency ?? 'zar');
}

/** Tells the marketing service what went into the trolley. */
export function tellOfAdd(facts: ProductFacts, quantity: number, salePrice: number): void {
  const added = marketingProductOf(facts, facts.price);
  if (!added) return;
  added.setQuantity(quantity);
  if (facts.promotionName) added.setPromotionName(facts.promotionName);
  added.setSalePrice(salePrice);
  Insider.itemAddedToCart(added);
}
