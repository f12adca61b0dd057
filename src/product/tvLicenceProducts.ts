/** The annual TV-licence fee, which the platform adds to a trolley as a line of its own. */
export const TV_LICENCE_FEE_PRODUCT_CODE = '000000000000027862_EA';

/** Licence fees that are still owed. */
export const TV_LICENCE_FINE_PRODUCT_CODE = '000000000000172842_EA';

export function isTvLicenceFee(productCode: string | undefined): boolean {
  return productCode === TV_LICENCE_FEE_PRODUCT_CODE || productCode === TV_LICENCE_FINE_PRODUCT_CODE;
}
