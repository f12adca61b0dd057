/*
 * Turns a table of flags into one shared store with an accessor, a selection field, a getter and a
 * setter for each row. The constructor makes these members at run time, while FlagOperations
 * derives their types from the same table, so a new row needs no further code here. Accessors go
 * through isFlagEnabled to the remote values; getters and setters touch only the selection held in
 * the store. The cloud log's selection has no row and is handled by methods of its own.
 */
import { keyValueStorage } from './device/keyValueStorage';
import { remoteBoolean } from './remoteValues';

/**
 * These texts are also what setAWSFlag stores, so renaming one would leave the old text in
 * existing records.
 */
export type FlagSelection = 'Honor Firebase' | 'Force On' | 'Force Off';

/**
 * The constructor and FlagOperations read a row by position, so the order of the entries matters.
 * For isNewCartMod the store gets isNewCartModEnabled(), the field isNewCartMod, getNewCartMod()
 * and setIsNewCartMod(). All rows share one object: a name used twice, or one that equals a method
 * of the class, would replace the earlier member.
 */
type FlagRow = readonly [
  accessor: string,
  selection: string,
  selectionGetter: string,
  selectionSetter: string,
  value?: 'on by default' | 'always on',
];

/**
 * One row for each flag, under its name, which is its remote-configuration key too. The store's accessors
 * and the developer menu's selections follow from the rows.
 */
// prettier-ignore
const FLAGS = {
  isCustomContentPageEnabled:         ['isCustomContentPageEnabled',         'customContentPageSelection',         'getCustomContentPageFlag',         'setCustomContentPage',             'on by default'],
  isNQRYTopSellersEnabled:            ['isNQRYTopSellersEnabled',            'nqryTopSellersSelection',            'getNQRYTopSellers',                'setNQRYTopSellers'],
  isNewPDPEnabled:                    ['isNewPDPEnabled',                    'newPDPSelection',                    'getNewPDPEnabled',                 'setNewPdpEnabled'],
  isViewedAlsoViewedEnabled:          ['isViewedAlsoViewedEnabled',          'viewedAlsoViewedSelection',          'getViewedAlsoViewed',              'setViewedAlsoViewed'],
  isCartRecommendationEnabled:        ['isCartRecommendationEnabled',        'cartRecommendationSelection',        'getCartRecommendation',            'setCartRecommendation'],
  isTitleAndDobChangesEnabled:        ['isTitleAndDobChangesEnabled',        'titleAndDobChangesSelection',        'getTitleDobOnRegister',            'setTitleDobOnRegister'],
  isSimilarItemsEnabled:              ['isSimilarItemsEnabled',              'similarItemsSelection',              'getSimilarItems',                  'setSimilarItems'],
  isPerimeterXEnabled:                ['isPerimeterXEnabled',                'isPerimeterXSelection',              'getIsPerimeterXEnabled',           'setIsPerimeterXEnabled'],
  isStaffAndPensionerDiscountEnabled: ['isStaffAndPensionerDiscountEnabled', 'staffAndPensionerDiscountSelection', 'getStaffAndPensionerDiscountFlag', 'setStaffAndPensionerDiscountFlag'],
  isSearchBffEnabled:                 ['isSearchBffEnabled',                 'bffSearchSelection',                 'getBFFSearchtFlag',                'setBFFSearchFlag'],
  isCategoryBffEnabled:               ['isCategoryBffEnabled',               'bffCategorySearchSelection',         'getBFFCategorySearchtFlag',        'setBFFCategorySearchFlag'],
  isRecentSearchEnabled:              ['isRecentSearchEnabled',              'recentSearchSelection',              'getRecentSearchSelectionFlag',     'setRecentSearchEnabled'],
  isIntelligentSashEnabled:           ['isIntelligentSashEnabled',           'intelligentSashSelection',           'getIntelligentSashFlag',           'setIntelligentSashFlag'],
  isNewTvLicenseEnabled:              ['isNewTvLicenseEnabled',              'newTvLicenseSelection',              'getNewTvLicenseFlag',              'setNewTvLicenseFlag'],
  isNewOffersPageEnabled:             ['isNewOffersPageEnabled',             'newOffersPageSelection',             'getNewOffersPageSelectionFlag',    'setNewOffersPageEnabled'],
  bffQuickAddToTrolleyEnabled:        ['isBffQuickAddToTrolleyEnabled',      'bffQuickAddToTrolleyEnabled',        'getBffQuickAddToTrolleyEnabled',   'setBffQuickAddToTrolleyEnabled'],
  isNewContentPageEnabled:            ['newContentPageEnabled',              'isNewContentPageEnabled',            'getNewContentPageEnabled',         'setNewContentPageEnabled'],
  isContentPageL4Enabled:             ['isContentPageL4Enabled',             'contentPageL4Enabled',               'getisContentPageL4Enabled',        'setisContentPageL4Enabled'],
  isSeeAllContentPageEnabled:         ['seeAllContentPageEnabled',           'isSeeAllContentPageEnabled',         'getSeeAllCustomPageEnabled',       'setSeeAllCustomPageEnabled'],
  isHideCMSParagraphComponentEnabled: ['isHideCmsParagraphComponent',        'hideCmsParagraphComponent',          'getHideCMSParagraphComponent',     'setHideCMSParagraphComponent'],
  isNewCartMod:                       ['isNewCartModEnabled',                'isNewCartMod',                       'getNewCartMod',                    'setIsNewCartMod'],
  isNewLiquorLicenceEnabled:          ['isNewLiquorLicenceEnabled',          'newLiquorLicenceSelection',          'getNewLiquorLicenceFlag',          'setNewLiquorLicenceFlag'],
  isOTPFlowForLinkCardEnabled:        ['isOTPFlowForLinkCardEnabled',        'otpFlowForLinkCardSelection',        'getOTPFlowForLinkCardFlag',        'setOTPFlowForLinkCardFlag'],
  isNewOnboardingEnabled:             ['isNewOnboardingFlowEnabled',         'isNewOnboarding',                    'getIsNewOnboardingFlowFlag',       'setIsNewOnboardingFlowFlag'],
  isFullPagePDPEnabled:               ['getFullPagePDPEnabled',              'isFullPagePDPEnabled',               'getIsFullPagePDPEnabledFlag',      'setFullPagePDPEnabledFlag'],
  isOTPLoginEnabled:                  ['isOTPLoginEnabled',                  'isotpLoginEnabled',                  'getOTPLoginEnabled',               'setOTPLoginEnabled'],
  isPlpRedesignEnabled:               ['isPlpRedesignEnabled',               'isPlpRedesign',                      'getPlpRedesignEnabledFlag',        'setPlpRedesignEnabledFlag',        'always on'],
  isLogAReturnChangesEnabled:         ['isLogAReturnChangesEnabled',         'isLogAReturnChanges',                'getLogAReturnEnabledFlag',         'setLogAReturnEnabledFlag'],
  isPaymentOsFlagEnabled:             ['getPaymentOsFlagEnabled',            'isPaymentOsFlagEnabled',             'getIsPaymentOsFlagEnabled',        'setPaymentOsFlagEnabled'],
  isWeekendDeliveryEnabled:           ['isWeekendDeliveryOptionEnabled',     'isWeekendDeliveryEnabled',           'getWeekendDeliveryFlag',           'setWeekendDeliveryFlag'],
} as const satisfies Record<string, FlagRow>;

/**
 * The table's "as const" keeps each name as a literal type; with plain strings the operations
 * below would lose their names.
 */
type Flags = typeof FLAGS;
export type FeatureFlagName = keyof Flags;

/**
 * Each index takes one column of all rows as a union of names. Column 1 holds selections, which
 * are non-empty texts and so truthy: test a flag through its column 0 accessor, not through a
 * field that may bear the flag's own name.
 */
type FlagOperations = Record<Flags[FeatureFlagName][0], () => boolean> &
  Record<Flags[FeatureFlagName][1], FlagSelection> &
  Record<Flags[FeatureFlagName][2], () => FlagSelection> &
  Record<Flags[FeatureFlagName][3], (selection: FlagSelection) => void>;

const AWS_KEY = 'AWS_ENABLED';

/**
 * The app's named switches. A flag is read afresh from remote configuration each time it is asked;
 * the selections are what the developer menu shows and keeps, and change no flag.
 */
export class FeatureFlagStore {
  /**
   * Undefined until the first getInstance call, so importing the module builds no store.
   */
  private static instance: FeatureFlagStore | undefined;

  /**
   * Callers share the selections because they share this one store. It has to be called on the
   * class, since "this" is where the instance is kept.
   */
  static getInstance(): FeatureFlagStore {
    return (this.instance ??= new FeatureFlagStore());
  }

  /**
   * What a new store holds until a selection is set. The initializer runs before the constructor's
   * body.
   */
  awsSelection: FlagSelection = 'Force Off';

  /**
   * Private, so that getInstance is the only way to a store; a second one would have selections of
   * its own.
   */
  private constructor() {
    // The names come from data, so the compiler can't match them to members; this view lets them
    // be assigned as plain keys.
    const store = this as unknown as Record<string, unknown>;
    for (const [name, [accessor, selection, getter, setter]] of Object.entries(FLAGS)) {
      // The arrow function keeps the row's name and the store, so an accessor still works when it
      // is passed on without its object. It looks the value up at each call, not here.
      store[accessor] = () => this.isFlagEnabled(name as FeatureFlagName);
      store[selection] = 'Honor Firebase' satisfies FlagSelection;
      // Reads the field at the time of the call, so a value assigned to the field directly is seen
      // as well.
      store[getter] = () => store[selection];
      store[setter] = (chosen: FlagSelection) => {
        store[selection] = chosen;
      };
    }
  }

  /** False for a name that is no flag's. */
  isFlagEnabled(name: FeatureFlagName): boolean {
    // Types don't stop a name that arrives as plain text. Without this check an unknown name would
    // give undefined and the destructuring below would throw; hasOwn also turns away inherited
    // names such as "toString".
    if (!Object.hasOwn(FLAGS, name)) return false;
    // The wider FlagRow type gives every row a fifth entry to read; it is undefined where the row
    // has only four.
    const [, , , , value]: FlagRow = FLAGS[name];
    // isPlpRedesignEnabled is true without a look at remote configuration.
    // isCustomContentPageEnabled passes true as the second argument, and a row with no fifth
    // entry, such as isNewPDPEnabled, passes false.
    return value === 'always on' || remoteBoolean(name, value === 'on by default');
  }

  getAWSFlag(): FlagSelection {
    return this.awsSelection;
  }

  /** The one selection that outlives the run. */
  setAWSFlag(selection: FlagSelection): void {
    // The field changes first, so getAWSFlag gives the new choice at once. The write isn't
    // awaited, and if it fails the choice still holds for this run.
    this.awsSelection = selection;
    keyValueStorage.setItem(AWS_KEY, selection).catch(() => undefined);
  }
}

// The class gets the operations that its constructor makes from the rows.
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface FeatureFlagStore extends FlagOperations {}
