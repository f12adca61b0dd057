/** Remote configuration as a live shop has it. The service knows only texts; a record is JSON. */
const FLAGS = [
  'isCustomContentPageEnabled',
  'isNQRYTopSellersEnabled',
  'isNewPDPEnabled',
  'isViewedAlsoViewedEnabled',
  'isCartRecommendationEnabled',
  'isTitleAndDobChangesEnabled',
  'isSimilarItemsEnabled',
  'isStaffAndPensionerDiscountEnabled',
  'isSearchBffEnabled',
  'isCategoryBffEnabled',
  'isRecentSearchEnabled',
  'isIntelligentSashEnabled',
  'isNewTvLicenseEnabled',
  'isNewOffersPageEnabled',
  'bffQuickAddToTrolleyEnabled',
  'isNewContentPageEnabled',
  'isContentPageL4Enabled',
  'isSeeAllContentPageEnabled',
  'isNewCartMod',
  'isNewLiquorLicenceEnabled',
  'isOTPFlowForLinkCardEnabled',
  'isFullPagePDPEnabled',
  'isOTPLoginEnabled',
  'isLogAReturnChangesEnabled',
  'isPaymentOsFlagEnabled',
  'isWeekendDeliveryEnabled',
];

const OFF = ['isPerimeterXEnabled', 'isHideCMSParagraphComponentEnabled', 'isNewOnboardingEnabled'];

export function defaultRemoteConfig(): Record<string, string> {
  return {
    ...Object.fromEntries(FLAGS.map((flag) => [flag, 'true'])),
    ...Object.fromEntries(OFF.map((flag) => [flag, 'false'])),
    maintenance: 'false',
    maintenanceMode: JSON.stringify({ MAINTENANCE_MODE_ENABLED: false, appVersions: [] }),
    enableReorder: 'true',
    isTopSellersEnabled: 'true',
    useOrderAPI: 'true',
  };
}
