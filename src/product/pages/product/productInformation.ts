import type { BffItem, KeyedValue } from '@/product/records';

export interface InformationRow {
  name: string;
  value: string;
  /** False: the name is shown as it is. */
  format?: boolean;
}

/** The description's lines as plain text, in which only character entities are left to read. */
export function descriptionLines(description: string | undefined): string[] {
  const text = (description ?? '').trim().replace(/<[^>]*>/g, '');
  return text ? text.split('\n').map((line) => line.replaceAll('<', '&lt;')) : [];
}

const ENTITIES: Readonly<Record<string, string>> = { amp: '&', lt: '<', gt: '>', quot: '"', apos: "'", nbsp: ' ' };

/** A line of the description until its renderer is there, which knows the rare entities too. */
export function plainText(line: string): string {
  return line.replace(/&(#x?)?(\w+);/gi, (entity, kind: string | undefined, name: string) => {
    if (!kind) return Object.hasOwn(ENTITIES, name) ? ENTITIES[name]! : entity;
    const code = parseInt(name, kind === '#' ? 10 : 16);
    return code <= 0x10ffff ? String.fromCodePoint(code) : entity;
  });
}

/** Names such as "countryOfOrigin" are written as words. */
export function rowLabel({ name, format = true }: InformationRow): string {
  if (!format) return name;
  const words = name.replace(/([a-z\d])([A-Z])/g, '$1 $2');
  return words.charAt(0).toUpperCase() + words.slice(1);
}

export function mapClassification(info: Record<string, string | KeyedValue[]> | undefined): InformationRow[] {
  return Object.entries(info ?? {}).flatMap(([name, value]) =>
    Array.isArray(value)
      ? filled(value).map((row) => ({ ...row, format: false }))
      : { name, value },
  );
}

const filled = (pairs: readonly KeyedValue[] | undefined) =>
  (pairs ?? []).flatMap((pair) => (pair.key && pair.value ? { name: pair.key, value: String(pair.value) } : []));

const isUnknown = (text: string) => text === 'N/A' || text.toUpperCase() === 'NA';

/** Everything that the gateway tells of an item beside its description. */
export function informationOf({ itemDetails: { itemInfo } }: BffItem): InformationRow[] {
  const { classificationInfo, features, specialFeatures } = itemInfo.productSpecifications ?? {};
  return [
    ...mapClassification(classificationInfo),
    ...(itemInfo.shopTicketDesc ? [{ name: 'Model', value: itemInfo.shopTicketDesc }] : []),
    ...filled(features),
    ...filled(processDimensions({ itemDetails: { itemInfo } })),
    ...filled(specialFeatures).filter(({ name, value }) => !isUnknown(name) && !isUnknown(value)),
  ];
}

export function processDimensions({ itemDetails }: BffItem): KeyedValue[] {
  const box = itemDetails.itemInfo.productSpecifications?.packagingInfo?.shippingDimensions;
  if (!box) return [];
  const { itemLength, itemWidth, itemHeight, itemDimensionUnit, itemWeight, itemWeightUnit } = box;
  const unit = itemDimensionUnit?.toLowerCase();
  const dimensions =
    unit && itemLength && itemWidth && itemHeight
      ? `${itemLength}${unit}(L) x ${itemWidth}${unit}(W) x ${itemHeight}${unit}(H)`
      : '';
  const weight = itemWeight && itemWeightUnit ? `${itemWeight}${itemWeightUnit.toLowerCase()}` : '';
  return [
    { key: 'Shipping Dimensions', value: dimensions },
    { key: 'Shipping Weight', value: weight },
  ];
}

const fulfilmentOf = (type: string) => (item: BffItem) =>
  item.itemDetails.fulfilmentDetails?.fulfilment?.find((entry) => entry.type === type);

export const getCollectionInfo = fulfilmentOf('PICKUP');
export const getDeliveryInfo = fulfilmentOf('DELIVERY');

/** Sold by the chain itself. */
export const is1PProduct = (item: BffItem) => item.itemDetails.itemInfo.attributes?.tradingType === 'NORMAL';
