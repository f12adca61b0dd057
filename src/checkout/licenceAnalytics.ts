/*
 * Logs how shoppers deal with the licence declarations and the TV licence forms. Each method sends
 * one event straight away and keeps no state, so the order of the form's events is up to the
 * callers.
 */
import { firebaseAnalytics } from '@/platform/analytics/analytics';

/**
 * Adds both declaration events to the shared event map by declaration merging, so their names and
 * values are type-checked.
 */
declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    tv_licence_declaration: { value: Ticked };
    liquor_license_declaration: { value: Ticked };
  }
}

type Ticked = 'check' | 'uncheck';

/**
 * Only the boolean true counts as ticked: undefined, 1 and the text 'true' all give 'uncheck'.
 */
const tickOf = (isTicked: unknown): Ticked => (isTicked === true ? 'check' : 'uncheck');

/**
 * Start, completion and error of a form carry the same `form_name`, which ties them together in
 * the reports.
 */
const LICENCE = { form_name: 'tv license_add' };
const ADDRESS = { form_name: 'tv licence address' };

/** How far shoppers get with what the law asks of whoever buys a TV. */
export class TvLicenseAnalyticsHelper {
  callTvLicenseDeclaration(isTicked: unknown): void {
    firebaseAnalytics.logEvent('tv_licence_declaration', { value: tickOf(isTicked) });
  }

  callTvLicenseFormStart(): void {
    firebaseAnalytics.logEvent('form_start', LICENCE);
  }

  callTvLicenseFormComplete(tv_license_type: string): void {
    firebaseAnalytics.logEvent('form_complete', { ...LICENCE, tv_license_type });
  }

  callTvLicenseFormError(form_validation_errors: string, tv_license_type: string): void {
    firebaseAnalytics.logEvent('form_error', { ...LICENCE, form_validation_errors, tv_license_type });
  }

  callTvLicenseAddressFormStart(): void {
    firebaseAnalytics.logEvent('form_start', ADDRESS);
  }

  /** Written so by everybody who calls it. */
  callTvLicenseAdressFormComplete(): void {
    firebaseAnalytics.logEvent('form_complete', ADDRESS);
  }

  callTvLicenseAddressFormError(form_validation_errors: string): void {
    firebaseAnalytics.logEvent('form_error', { ...ADDRESS, form_validation_errors });
  }
}

export class LiquorLicenceAnalyticsHelper {
  callLiquorLicenseDeclaration(isTicked: unknown): void {
    firebaseAnalytics.logEvent('liquor_license_declaration', { value: tickOf(isTicked) });
  }
}

/**
 * The helpers hold no state, so one instance of each serves all callers.
 */
export const tvLicenseAnalyticsHelper = new TvLicenseAnalyticsHelper();
export const liquorLicenceAnalyticsHelper = new LiquorLicenceAnalyticsHelper();
