import type { CartReply } from '@/cart/trolleyState';
import { failureOf } from '@/platform/api/failure';
import { showAlert } from '@/platform/device/alert';
import { toastAddedToTrolley } from '../productToasts';

const explain = (title = '', message = '') =>
  showAlert({ title, message, buttons: [{ text: 'Confirm', style: 'cancel' }] });

export const tellTrouble = () => explain('Error', 'Something went wrong, please try again later');

/** Nothing for a trolley without reply: its service has dealt with that. */
export function tellAdded(reply: CartReply | undefined) {
  if (reply?.data.status !== 'Success') return;
  const [error] = reply.data.cart?.cartErrors?.errors ?? [];
  if (error) explain(error.failureReason, error.failureSubject);
  else toastAddedToTrolley();
}

export function tellRefusedAdd(error: unknown) {
  const failure = failureOf(error);
  if (failure.kind === 'cancelled') return;
  if (failure.kind !== 'refused' || !failure.error) return tellTrouble();
  const { failureReason, message, failureSubject, reason } = failure.error;
  explain(failureReason ?? message, failureSubject ?? reason);
}
