import { firebaseAnalytics } from '@/platform/analytics/analytics';

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    start_sign_in: undefined;
    /** A store card is linked, or a new one made. */
    user_card: { card: 'LINK' | 'CREATE' };
    focus_dob_input: undefined;
    dob_picker: undefined;
    password_reset_otp: { sms: boolean; email: boolean; resend_otp: boolean };
    password_reset_otp_validation: undefined;
    password_reset: undefined;
  }
}

export enum FormName {
  login = 'login',
  signup = 'signup',
}

export enum LoginType {
  regular = 'Regular',
  otp = 'OTP',
  storecard = 'storecard',
}

/** How far shoppers get with the forms for signing in and signing up. */
export class SignInAnalyticsHelper {
  signInFormStart(form_name: FormName): void {
    firebaseAnalytics.logEvent('form_start', { form_name });
  }

  signInFormComplete(form_name: FormName, login_type: LoginType): void {
    firebaseAnalytics.logEvent('form_complete', { form_name, login_type });
  }

  signInFormError(form_name: FormName, login_type: LoginType, form_validation_errors?: string): void {
    firebaseAnalytics.logEvent('form_error', { form_name, login_type, form_validation_errors });
  }
}

export const signInAnalyticsHelper = new SignInAnalyticsHelper();
