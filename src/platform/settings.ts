/**
 * What differs between builds: hosts, keys and client credentials.
 *
 * A value comes from the page that serves the app (the browser's `telvoSettings`), else from the
 * build's environment (`EXPO_PUBLIC_…`, see `.env.example`), else it is the one of the local shop.
 */
export interface Settings {
  /** "PROD" or "QA". */
  environment: string;
  /** What the developer menu lets text searches ask: the product search service and the app's client there. */
  searchServiceTestUrl: string;
  searchClientId: string;
  searchClientSecret: string;
  /** Where the local shop answers; in the browser the address that served the page. */
  shopUrl: string;
  /** How the GraphQL gateway knows the app: a UUID. */
  gatewayConsumerId: string;
  commerceUrl: string;
  /** The web shop's test host, which serves pictures that are not packaged. */
  webShopTestUrl: string;
  /** The production web shop; without a "/" at its end. */
  webShopUrl: string;
  /** What the app shows the ratings service: in the production shop, and everywhere else. */
  reviewsKey: string;
  reviewsTestKey: string;
  /** The back office's test host, which serves the logos of payment methods; without a "/" at its end. */
  backOfficeTestUrl: string;
  servicesGatewayUrl: string;
  /** How the service of top sellers knows the app, in production and in tests: two UUIDs. */
  topSellersConsumerId: string;
  topSellersTestConsumerId: string;
  commerceClientId: string;
  commerceClientSecret: string;
  iTunesItemId: string;
  iTunesDeveloper: string;
  /** The iOS app that short links open; without it they open the web shop there. */
  iosBundleId: string;
  /** Where short links are made. */
  shortLinkServiceUrl: string;
  /** The maps service: its key, the host of geocoding and places, and that of positions by network address. */
  mapsKey: string;
  mapsUrl: string;
  geolocationUrl: string;
  /** The parent group's site, which has the privacy policy. */
  groupSiteUrl: string;
  /** The host of order-feedback surveys. Without it, any host over https. */
  surveyHost: string;
  logAccessKeyId: string;
  logSecretAccessKey: string;
  /** The app as the marketing service knows it: the app group on iOS, the application id on Android. */
  marketingAppId: string;
  /** Where most shoppers have their e-mail: an address that names the provider must end in its domain. */
  webmailProvider: string;
  webmailDomain: string;
  /** The host of the form with which a customer asks for their data to be removed. */
  privacyRequestUrl: string;
  /** The chain's name as its legal texts write it. */
  brandName: string;
  customerCareEmail: string;
  customerCareNumber: string;
  /** Where customer care is reached by WhatsApp, as it is read. */
  whatsAppNumber: string;
  /** Stands on the store card. */
  cardSlogan: string;
  /** Who sells the extended warranties and under which licence, who insures them, and where claims are made. */
  warrantySeller: string;
  warrantySellerLicence: string;
  warrantyInsurer: string;
  warrantyClaimsNumber: string;
  /** The company that runs the chain, as its terms name it; its business in one line. */
  companyName: string;
  companyRegistration: string;
  companyAddress: string;
  companyPostalAddress: string;
  companyBusiness: string;
  companyEmail: string;
  /** From where the app is run, and whose law holds. */
  city: string;
  country: string;
  /** How the consumer goods and services ombud is reached. */
  ombudNumber: string;
  ombudSite: string;
  ombudEmail: string;
  /** Who processes card payments. */
  cardProcessor: string;
  /** The national broadcaster, which issues TV licences, and its site. */
  broadcaster: string;
  broadcasterUrl: string;
}

declare global {
  var telvoSettings: Partial<Settings> | undefined;
}

const page = globalThis.telvoSettings ?? {};

// Written out one by one: the bundler puts a value in place of each full name.
const shopUrl =
  page.shopUrl ??
  process.env.EXPO_PUBLIC_SHOP_URL ??
  (typeof location === 'undefined' ? 'http://localhost:4000' : location.origin);

export const SETTINGS: Settings = {
  environment: page.environment ?? process.env.EXPO_PUBLIC_ENVIRONMENT ?? 'PROD',
  shopUrl,
  gatewayConsumerId:
    page.gatewayConsumerId ?? process.env.EXPO_PUBLIC_GATEWAY_CONSUMER_ID ?? '00000000-0000-4000-8000-000000000000',
  commerceUrl: page.commerceUrl ?? process.env.EXPO_PUBLIC_COMMERCE_URL ?? shopUrl,
  webShopTestUrl: page.webShopTestUrl ?? process.env.EXPO_PUBLIC_WEB_SHOP_TEST_URL ?? shopUrl,
  webShopUrl: page.webShopUrl ?? process.env.EXPO_PUBLIC_WEB_SHOP_URL ?? shopUrl,
  reviewsKey: page.reviewsKey ?? process.env.EXPO_PUBLIC_REVIEWS_KEY ?? 'localShopReviewsKey00000000000000000000000001',
  reviewsTestKey:
    page.reviewsTestKey ?? process.env.EXPO_PUBLIC_REVIEWS_TEST_KEY ?? 'localShopReviewsTestKey0000000000000000000001',
  backOfficeTestUrl: page.backOfficeTestUrl ?? process.env.EXPO_PUBLIC_BACK_OFFICE_TEST_URL ?? shopUrl,
  servicesGatewayUrl: page.servicesGatewayUrl ?? process.env.EXPO_PUBLIC_SERVICES_GATEWAY_URL ?? `${shopUrl}/services`,
  topSellersConsumerId:
    page.topSellersConsumerId ??
    process.env.EXPO_PUBLIC_TOP_SELLERS_CONSUMER_ID ??
    '00000000-0000-4000-8000-000000000001',
  topSellersTestConsumerId:
    page.topSellersTestConsumerId ??
    process.env.EXPO_PUBLIC_TOP_SELLERS_TEST_CONSUMER_ID ??
    '00000000-0000-4000-8000-000000000002',
  searchServiceTestUrl:
    page.searchServiceTestUrl ?? process.env.EXPO_PUBLIC_SEARCH_SERVICE_TEST_URL ?? `${shopUrl}/services`,
  searchClientId:
    page.searchClientId ?? process.env.EXPO_PUBLIC_SEARCH_CLIENT_ID ?? '3f0c5a52-7d4e-4b7a-9a41-6c2f1e8b90d7',
  searchClientSecret: page.searchClientSecret ?? process.env.EXPO_PUBLIC_SEARCH_CLIENT_SECRET ?? 'local-search-01',
  commerceClientId: page.commerceClientId ?? process.env.EXPO_PUBLIC_COMMERCE_CLIENT_ID ?? 'localapp',
  commerceClientSecret: page.commerceClientSecret ?? process.env.EXPO_PUBLIC_COMMERCE_CLIENT_SECRET ?? 'local-shop-01',
  iTunesItemId: page.iTunesItemId ?? process.env.EXPO_PUBLIC_ITUNES_ITEM_ID ?? '1000000000',
  iTunesDeveloper: page.iTunesDeveloper ?? process.env.EXPO_PUBLIC_ITUNES_DEVELOPER ?? 'telvo',
  iosBundleId: page.iosBundleId ?? process.env.EXPO_PUBLIC_IOS_BUNDLE_ID ?? '',
  shortLinkServiceUrl: page.shortLinkServiceUrl ?? process.env.EXPO_PUBLIC_SHORT_LINK_SERVICE_URL ?? `${shopUrl}/links`,
  mapsKey: page.mapsKey ?? process.env.EXPO_PUBLIC_MAPS_KEY ?? 'local-shop-maps-key-0000000000000000001',
  mapsUrl: page.mapsUrl ?? process.env.EXPO_PUBLIC_MAPS_URL ?? `${shopUrl}/places`,
  geolocationUrl: page.geolocationUrl ?? process.env.EXPO_PUBLIC_GEOLOCATION_URL ?? `${shopUrl}/places`,
  groupSiteUrl: page.groupSiteUrl ?? process.env.EXPO_PUBLIC_GROUP_SITE_URL ?? shopUrl,
  surveyHost: page.surveyHost ?? process.env.EXPO_PUBLIC_SURVEY_HOST ?? '',
  logAccessKeyId: page.logAccessKeyId ?? process.env.EXPO_PUBLIC_LOG_ACCESS_KEY_ID ?? '',
  logSecretAccessKey: page.logSecretAccessKey ?? process.env.EXPO_PUBLIC_LOG_SECRET_ACCESS_KEY ?? '',
  marketingAppId: page.marketingAppId ?? process.env.EXPO_PUBLIC_MARKETING_APP_ID ?? 'telvo-local',
  webmailProvider: page.webmailProvider ?? process.env.EXPO_PUBLIC_WEBMAIL_PROVIDER ?? 'gmail',
  webmailDomain: page.webmailDomain ?? process.env.EXPO_PUBLIC_WEBMAIL_DOMAIN ?? 'gmail.com',
  privacyRequestUrl: page.privacyRequestUrl ?? process.env.EXPO_PUBLIC_PRIVACY_REQUEST_URL ?? shopUrl,
  brandName: page.brandName ?? process.env.EXPO_PUBLIC_BRAND_NAME ?? 'Telvo',
  customerCareEmail: page.customerCareEmail ?? process.env.EXPO_PUBLIC_CUSTOMER_CARE_EMAIL ?? 'care@telvo.example',
  customerCareNumber: page.customerCareNumber ?? process.env.EXPO_PUBLIC_CUSTOMER_CARE_NUMBER ?? '0800000000',
  whatsAppNumber: page.whatsAppNumber ?? process.env.EXPO_PUBLIC_WHATSAPP_NUMBER ?? '060 000 0000',
  cardSlogan: page.cardSlogan ?? process.env.EXPO_PUBLIC_CARD_SLOGAN ?? 'More home for your money',
  warrantySeller: page.warrantySeller ?? process.env.EXPO_PUBLIC_WARRANTY_SELLER ?? 'Telvo Cover (Pty) Ltd',
  warrantySellerLicence: page.warrantySellerLicence ?? process.env.EXPO_PUBLIC_WARRANTY_SELLER_LICENCE ?? 'FSP 00000',
  warrantyInsurer: page.warrantyInsurer ?? process.env.EXPO_PUBLIC_WARRANTY_INSURER ?? 'Telvo Insurance Limited',
  warrantyClaimsNumber: page.warrantyClaimsNumber ?? process.env.EXPO_PUBLIC_WARRANTY_CLAIMS_NUMBER ?? '0800 000 001',
  companyName: page.companyName ?? process.env.EXPO_PUBLIC_COMPANY_NAME ?? 'Telvo Trading (Pty) Ltd',
  companyRegistration: page.companyRegistration ?? process.env.EXPO_PUBLIC_COMPANY_REGISTRATION ?? '2000/000000/07',
  companyAddress:
    page.companyAddress ?? process.env.EXPO_PUBLIC_COMPANY_ADDRESS ?? '1 Telvo Way, Woodmead, Johannesburg, 2191',
  companyPostalAddress:
    page.companyPostalAddress ?? process.env.EXPO_PUBLIC_COMPANY_POSTAL_ADDRESS ?? 'Private Bag X000, Woodmead, 2191',
  companyBusiness:
    page.companyBusiness ??
    process.env.EXPO_PUBLIC_COMPANY_BUSINESS ??
    'Wholesale and retail of food, liquor and general merchandise',
  companyEmail: page.companyEmail ?? process.env.EXPO_PUBLIC_COMPANY_EMAIL ?? 'legal@telvo.example',
  city: page.city ?? process.env.EXPO_PUBLIC_CITY ?? 'Johannesburg',
  country: page.country ?? process.env.EXPO_PUBLIC_COUNTRY ?? 'South Africa',
  ombudNumber: page.ombudNumber ?? process.env.EXPO_PUBLIC_OMBUD_NUMBER ?? '0860 000 000',
  ombudSite: page.ombudSite ?? process.env.EXPO_PUBLIC_OMBUD_SITE ?? 'www.ombud.example',
  ombudEmail: page.ombudEmail ?? process.env.EXPO_PUBLIC_OMBUD_EMAIL ?? 'complaints@ombud.example',
  cardProcessor: page.cardProcessor ?? process.env.EXPO_PUBLIC_CARD_PROCESSOR ?? 'Karoo Pay',
  broadcaster: page.broadcaster ?? process.env.EXPO_PUBLIC_BROADCASTER ?? 'SABC',
  broadcasterUrl:
    page.broadcasterUrl ?? process.env.EXPO_PUBLIC_BROADCASTER_URL ?? `${shopUrl}/broadcaster/tv-licences`,
};
