import { firebaseAnalytics } from '@/platform/analytics/analytics';

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    start_sign_in: undefined;
    form_start: { form_name: FormName };
    form_complete: { form_name: FormName; login_type: LoginType };
    form_error: { form_name: FormName; login_type: LoginType; form_validation_errors?: string };
  }
}

export const FormName = { login: 'login', signup: 'signup' } as const;
export type FormName = (typeof FormName)[keyof typeof FormName];

export const LoginType = { regular: 'Regular', otp: 'OTP', storecard: 'storecard' } as const;
export type LoginType = (typeof LoginType)[keyof typeof LoginType];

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
