/*
 * Builds the table from which the developer menu draws its feature flag sections. Each row names a
 * flag and a getter and setter of FeatureFlagStore, and section turns the two method names into
 * closures over the one store instance. Getter and Setter are computed from the store's own type,
 * so a row with an unknown or unsuitable method name does not compile. No selection is read while
 * the table is built; initialValue reads it at the time it is called.
 */
import { type FeatureFlagName, FeatureFlagStore, type FlagSelection } from '@/platform/featureFlags';

interface FlagSection {
  /**
   * The label is both the header and the React key of its section, so two rows must not share one.
   */
  label: string;
  /** Its answer is shown. The store knows none of the name "isAWSEnabled". */
  flag: FeatureFlagName | 'isAWSEnabled';
  initialValue: () => FlagSelection;
  record: (selection: FlagSelection) => void;
}

type Store = FeatureFlagStore;
/**
 * Maps each member that can be called without arguments and returns a FlagSelection to its own
 * name, and the rest to never. Indexing with keyof Store then joins the names into a union, from
 * which never drops out.
 */
type Getter = { [Name in keyof Store]: Store[Name] extends () => FlagSelection ? Name : never }[keyof Store];
/**
 * The first test alone would admit methods without parameters, since TypeScript lets a function
 * ignore the arguments it is given. Their parameter tuple is [], which does not extend
 * [FlagSelection], so the inner test drops them, and the getters with them.
 */
type Setter = {
  [Name in keyof Store]: Store[Name] extends (selection: FlagSelection) => void
    ? Parameters<Store[Name]> extends [FlagSelection]
      ? Name
      : never
    : never;
}[keyof Store];

const store = FeatureFlagStore.getInstance();

/**
 * The compiler checks each method name by itself, not that flag, getter and setter belong
 * together, so keep the three matched in every row. For Weekend Delivery, initialValue calls
 * getWeekendDeliveryFlag, and record with Force On calls setWeekendDeliveryFlag with Force On.
 */
const section = (label: string, flag: FlagSection['flag'], getter: Getter, setter: Setter): FlagSection => ({
  label,
  flag,
  // Calling through store[getter] keeps the store as this; a method taken off the object first
  // would lose it.
  initialValue: () => store[getter](),
  record: (selection) => store[setter](selection),
});

// prettier-ignore
export const FLAG_SECTIONS: readonly FlagSection[] = [
  section('Custom Content Page', 'isCustomContentPageEnabled', 'getCustomContentPageFlag', 'setCustomContentPage'),
  section('NQRY Top Sellers', 'isNQRYTopSellersEnabled', 'getNQRYTopSellers', 'setNQRYTopSellers'),
  section('New PDP enabled', 'isNewPDPEnabled', 'getNewPDPEnabled', 'setNewPdpEnabled'),
  section('OTP Login enabled', 'isOTPLoginEnabled', 'getOTPLoginEnabled', 'setOTPLoginEnabled'),
  section('BFF Search enabled', 'isSearchBffEnabled', 'getBFFSearchtFlag', 'setBFFSearchFlag'),
  section('BFF Category Search enabled', 'isCategoryBffEnabled', 'getBFFCategorySearchtFlag', 'setBFFCategorySearchFlag'),
  section('ViewedAlsoViewed compnent on PDP page', 'isViewedAlsoViewedEnabled', 'getViewedAlsoViewed', 'setViewedAlsoViewed'),
  section('P13N Recommendation on Cart page', 'isCartRecommendationEnabled', 'getCartRecommendation', 'setCartRecommendation'),
  section('Title And DOB on Register Page', 'isTitleAndDobChangesEnabled', 'getTitleDobOnRegister', 'setTitleDobOnRegister'),
  section('AWS Enabled', 'isAWSEnabled', 'getAWSFlag', 'setAWSFlag'),
  section('SimilarItems compnent on PDP page', 'isSimilarItemsEnabled', 'getSimilarItems', 'setSimilarItems'),
  section('isPerimeterXEnabled', 'isPerimeterXEnabled', 'getIsPerimeterXEnabled', 'setIsPerimeterXEnabled'),
  section('isStaffAndPensionerDiscountEnabled', 'isStaffAndPensionerDiscountEnabled', 'getStaffAndPensionerDiscountFlag', 'setStaffAndPensionerDiscountFlag'),
  section('bffQuickAddToTrolleyEnabled', 'bffQuickAddToTrolleyEnabled', 'getBffQuickAddToTrolleyEnabled', 'setBffQuickAddToTrolleyEnabled'),
  section('isNewContentPageEnabled', 'isNewContentPageEnabled', 'getNewContentPageEnabled', 'setNewContentPageEnabled'),
  section('isContentPageL4Enabled', 'isContentPageL4Enabled', 'getisContentPageL4Enabled', 'setisContentPageL4Enabled'),
  section('isIntelligentSashEnabled', 'isIntelligentSashEnabled', 'getIntelligentSashFlag', 'setIntelligentSashFlag'),
  section('isNewCartMod', 'isNewCartMod', 'getNewCartMod', 'setIsNewCartMod'),
  section('isNewTvLicenseEnabled', 'isNewTvLicenseEnabled', 'getNewTvLicenseFlag', 'setNewTvLicenseFlag'),
  section('isNewLiquorLicenceEnabled', 'isNewLiquorLicenceEnabled', 'getNewLiquorLicenceFlag', 'setNewLiquorLicenceFlag'),
  section('isOTPFlowForLinkCardEnabled', 'isOTPFlowForLinkCardEnabled', 'getOTPFlowForLinkCardFlag', 'setOTPFlowForLinkCardFlag'),
  section('isSeeAllContentPageEnabled', 'isSeeAllContentPageEnabled', 'getSeeAllCustomPageEnabled', 'setSeeAllCustomPageEnabled'),
  section('isHideCMSParagraphComponentEnabled', 'isHideCMSParagraphComponentEnabled', 'getHideCMSParagraphComponent', 'setHideCMSParagraphComponent'),
  section('isRecentSearchEnabled', 'isRecentSearchEnabled', 'getRecentSearchSelectionFlag', 'setRecentSearchEnabled'),
  section('isNewOffersPageEnabled', 'isNewOffersPageEnabled', 'getNewOffersPageSelectionFlag', 'setNewOffersPageEnabled'),
  section('isNewOnboardingEnabled', 'isNewOnboardingEnabled', 'getIsNewOnboardingFlowFlag', 'setIsNewOnboardingFlowFlag'),
  section('isFullPagePDPEnabled', 'isFullPagePDPEnabled', 'getIsFullPagePDPEnabledFlag', 'setFullPagePDPEnabledFlag'),
  section('PLP Redesign', 'isPlpRedesignEnabled', 'getPlpRedesignEnabledFlag', 'setPlpRedesignEnabledFlag'),
  section('Log a Return', 'isLogAReturnChangesEnabled', 'getLogAReturnEnabledFlag', 'setLogAReturnEnabledFlag'),
  section('Payment OS Enabled', 'isPaymentOsFlagEnabled', 'getIsPaymentOsFlagEnabled', 'setPaymentOsFlagEnabled'),
  section('Weekend Delivery', 'isWeekendDeliveryEnabled', 'getWeekendDeliveryFlag', 'setWeekendDeliveryFlag'),
];
