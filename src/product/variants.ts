import { capitalize } from '@/platform/personalDetails';
import type { AlternateUnitOfMeasure, BffItem, CommerceProduct } from './records';

/** A size, a colour or a selling unit to choose, with the code of the product that it leads to. */
export interface ProductChoice {
  name: string;
  code: string;
}

interface Variant {
  variantOption?: { code?: string };
  variantValueCategory?: { name?: string };
}

export function variantsOf({ variantMatrix }: CommerceProduct): ProductChoice[] {
  return (variantMatrix ?? []).map(({ variantOption, variantValueCategory }) => ({
    name: variantValueCategory?.name ?? '',
    code: variantOption?.code ?? '',
  }));
}

/** Of a colour and a size, the second tells the variants apart. */
export function newVariantsOf({ itemDetails }: BffItem): ProductChoice[] {
  return (itemDetails.itemInfo.variantMatrix ?? []).map(({ variantOption, variantValueCategories: names }) => ({
    name: (names?.[1] ?? names?.[0])?.name ?? '',
    code: variantOption?.code ?? '',
  }));
}

export function unitsOf(units: AlternateUnitOfMeasure | undefined): ProductChoice[] {
  return (units?.entry ?? []).flatMap(({ key, value }) => (key && value ? { name: capitalize(key), code: value } : []));
}

/** What analytics call the variant: "500ml | Case", or the one of the two that there is. */
export function getVariant(
  code: string | undefined,
  variantMatrix: readonly Variant[] = [],
  alternateUnitOfMeasure?: AlternateUnitOfMeasure,
): string | undefined {
  if (!code) return undefined;
  const variant = variantMatrix.find(({ variantOption }) => variantOption?.code === code);
  const unit = unitsOf(alternateUnitOfMeasure).find((choice) => choice.code === code);
  return [variant?.variantValueCategory?.name, unit?.name].filter(Boolean).join(' | ') || undefined;
}
