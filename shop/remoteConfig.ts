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

/** The client with which the app asks for tokens of the search service. */
export const SEARCH_CLIENT = { id: '3f0c5a52-7d4e-4b7a-9a41-6c2f1e8b90d7', secret: 'local-search-01' };

/** What a fresh shop answers; `origin` is the address under which it was asked. */
export function defaultRemoteConfig(origin: string): Record<string, string> {
  return {
    ...Object.fromEntries(FLAGS.map((flag) => [flag, 'true'])),
    ...Object.fromEntries(OFF.map((flag) => [flag, 'false'])),
    maintenance: 'false',
    maintenanceMode: JSON.stringify({ MAINTENANCE_MODE_ENABLED: false, appVersions: [] }),
    // Nothing newer than the app itself; `type` is "optional", "required" or "silent".
    latestAppVersion: JSON.stringify({ version: '1.0.0', type: 'silent', message: [], uri: '' }),
    enableReorder: 'true',
    isTopSellersEnabled: 'true',
    useOrderAPI: 'true',
    isSearchOffsetEnabled: 'true',
    isTypeAheadBFFEnabled: 'true',
    typeahead_config: 'KSV',
    AddOOSFilterCookie: 'false',
    insiderPartnerName: 'telvo',
    dynamicLinkConfig: JSON.stringify({ key: 'local', domain: `${origin}/links` }),
    search_endpoint_config: JSON.stringify({
      baseUrl: `${origin}/services`,
      url: '/products/search',
      method: 'GET',
      headers: {
        'GV_TENANT.ID': 30,
        'GV_BANNER.ID': 12,
        'GV_CONSUMER.ID': SEARCH_CLIENT.id,
        'GV_CORRELATION.ID': '<<uuid>>',
      },
      params: { storeNumber: '<<store>>', pos: '<<storeIso>>' },
      client: SEARCH_CLIENT,
    }),
  };
}
