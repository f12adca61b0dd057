import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { Insider } from '@/platform/marketing/insider';
import { afterSignIn } from './afterSignIn';
import { FormName, type LoginType, signInAnalyticsHelper } from './signInAnalytics';

/** The new customer is signed in. Tells analytics and marketing, and goes on with what they were about to do. */
export function welcomeNewCustomer(loginType: LoginType): void {
  signInAnalyticsHelper.signInFormComplete(FormName.signup, loginType);
  firebaseAnalytics.logSignUp({ method: 'email' });
  Insider.tagEvent('registration_completed')?.build();
  afterSignIn.run();
}
