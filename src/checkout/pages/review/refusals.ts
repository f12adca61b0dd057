import { showPopup } from '@/navigation/retryPopup';
import { firstServerError, httpFailureOf } from '@/platform/api/failure';
import { logCheckoutError } from './checkoutAnalytics';

/** Tells the shopper and analytics why the checkout does not go on. */
export function negativeJourney(title: string | undefined, message: string | undefined): void {
  logCheckoutError(message);
  showPopup(title, message);
}

/** The first entry of a refusal's list of errors; a bare `message` is none. */
export function listedError(error: unknown) {
  const { errors } = (httpFailureOf(error)?.response?.data ?? {}) as { errors?: unknown };
  return Array.isArray(errors) && errors.length > 0 ? firstServerError(error) : undefined;
}
