/*
 * Holds the app's English texts and looks them up by dotted key. The table goes into one shared
 * `I18n` instance, which is configured as the module loads, so `translate` works from the first
 * import. Options passed to `translate` fill placeholders and choose between forms by count.
 */
import { I18n, type TranslateOptions } from 'i18n-js';

/**
 * Names in double braces are filled from the options: `length: 50` ends the error with "max length
 * of 50". Where a text has `zero` and `other`, `count` picks the form: 0 gives 'No saved
 * addresses', 2 gives 'Choose a delivery address'.
 */
export const translations = {
  en: {
    address: {
      bar: {
        empty: { address: 'Please select/add address', label: 'Select' },
      },
      card: {
        tag: { default: 'Default' },
      },
      drawer: {
        button: { add: 'Add a new address' },
        description: { zero: 'No saved addresses', other: 'Choose a delivery address' },
      },
      page: {
        toast: { added: 'Address added', failed: 'Failed to add address' },
        form: {
          action: { add: 'Add address', edit: 'Edit address' },
          field: {
            name: 'Address name',
            street: 'Street address',
            suburb: 'My suburb',
            building: 'Complex, building, unit/floor number',
            city: 'City/Town',
            postal: 'Postal code',
            delivery: 'Delivery instructions',
            default: 'Make this address my primary address',
          },
        },
        button: {
          geo: { loading: 'Getting location', default: 'Use location' },
        },
        search: { placeholder: 'Search for address' },
      },
    },
    actions: {
      button: { okay: 'Okay', try_again: 'Try again' },
      message: {
        title: { failed: 'Failed' },
      },
      field: {
        input: {
          error: {
            required: 'This field is required',
            length: 'This field exceeds the max length of {{length}}',
          },
        },
      },
    },
    permission: {
      location: {
        toast: {
          title: 'Location Permission',
          message: { failed: 'Location permission was denied or is unavailable' },
        },
      },
    },
    onboarding: {
      messages: {
        or: 'OR',
        location: 'By sharing your location, we can make sure the items you shop are available in your area.',
        welcome:
          'This is Telvo in the palm of your hand! Shop thousands of deals and promotions across various departments. Receive quick and reliable delivery straight to your door or simply opt for in-store pick-up, available at 22 Telvo stores nationwide.',
        notification: 'We’ll notify you about order statuses and special savings. ',
        title: {
          welcome: 'Welcome to Telvo\nShopping',
          location: 'Add your location',
          notification: 'Get order and\nsavings updates',
        },
      },
      action: {
        skip: 'skip for now',
        buttons: {
          welcome: { primary: 'Continue' },
          location: { primary: 'Use location', secondary: 'Enter address manually' },
          notification: { primary: 'Get notifications', secondary: 'Maybe later' },
        },
      },
    },
  },
};

export const i18n = new I18n(translations);

/**
 * Only assigns settings, so calling it again changes nothing.
 */
export function initI18n(): void {
  i18n.defaultLocale = 'en-ZA';
  i18n.locale = 'en-ZA';
  // An unknown key gives the prefix set below and words guessed from the key's last part, so a gap
  // shows on the page instead of throwing.
  i18n.missingBehavior = 'guess';
  // Needed because the table has `en` but no `en-ZA`: the lookup falls back from the regional
  // locale to the plain language.
  i18n.enableFallback = true;
  i18n.missingTranslationPrefix = '!i18n - ';
}
// Here and not at the app's start: the table comes with the first page that has texts of it.
initI18n();

/**
 * A missing or empty key never reaches the library and gets a fixed text.
 */
export function translate(key: string | undefined, options?: TranslateOptions): string {
  return key ? i18n.t(key, options) : 'No key provided';
}
