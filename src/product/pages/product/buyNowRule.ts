import { BundleOffers, type BundleOffersValue } from '@/product/sashes';

/**
 * Whether the last product whose deals are known has any. Until a product's own answer is there, its page goes by it,
 * so that the row for buying at once seldom comes or goes before the shopper's eyes.
 */
export class BundleCheck {
  private bundleFlag = true;

  checkIfProductIsBKW(state: BundleOffersValue): boolean {
    if (state !== BundleOffers.unknown) this.bundleFlag = state === BundleOffers.some;
    return this.bundleFlag;
  }
}
