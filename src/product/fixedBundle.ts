/** The type of a deal that sells a fixed set; every other type lets the shopper mix and match. */
export const FIXED_BUNDLE_PROMOTION = 'TelvoProductQuantityBundlePromotion';
