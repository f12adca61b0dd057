import type { CheckoutConsignment, CheckoutEntry } from '@/checkout/records';
import { removeEmptyBrackets } from '@/product/tileRules';
import { isTvLicenceFee, TV_LICENCE_FEE_PRODUCT_CODE, TV_LICENCE_FINE_PRODUCT_CODE } from '@/product/tvLicenceProducts';

export interface EntryCard {
  productImage: string;
  formattedProductName: string;
  /** The bold amount. */
  productPrice: string;
  /** Before " x " and the quantity. */
  unitPrice: string;
  quantity?: number;
  showTVLicenseImage: boolean;
}

const FEE_NAMES: Record<string, string | undefined> = {
  [TV_LICENCE_FEE_PRODUCT_CODE]: 'Annual SABC TV licence fee',
  [TV_LICENCE_FINE_PRODUCT_CODE]: 'Outstanding SABC TV licence fee',
};

export const productOf = (entry: CheckoutEntry | undefined) => entry?.orderEntry?.product;

export const feeNameOf = (entry: CheckoutEntry) => FEE_NAMES[productOf(entry)?.code ?? ''];

export const listedEntries = ({ entries = [] }: CheckoutConsignment, withAnnualFee: boolean) =>
  entries.filter((entry) => withAnnualFee || productOf(entry)?.code !== TV_LICENCE_FEE_PRODUCT_CODE);

/** Only the line's total knows of a staff or pensioner discount, so with those it is the bold amount. */
export function entryCardOf({ orderEntry = {} }: CheckoutEntry, hasDiscounts: boolean): EntryCard {
  const { product, quantity, totalPrice } = orderEntry;
  const unit = product?.price?.formattedValue;
  const total = totalPrice?.formattedValue;
  const unitPrice = unit ?? total ?? '';
  return {
    productImage: product?.images?.[0]?.url ?? '',
    formattedProductName: removeEmptyBrackets(product?.formattedProductName || product?.name),
    productPrice: (hasDiscounts && total) || unitPrice,
    unitPrice,
    quantity,
    showTVLicenseImage: isTvLicenceFee(product?.code),
  };
}
