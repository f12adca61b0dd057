import { tvLicenseAnalyticsHelper } from '@/checkout/licenceAnalytics';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { isFailure } from '@/platform/api/replyStatus';
import { masked } from '@/platform/log/logMasking';
import type { AddressFormType } from '../addressDrawer';
import type { AddressSaveReply, GuestAddress, TVLicenceAddressReply } from '../addressRecords';
import { addressService } from '../addressService';
import { failedReplyOf } from '../failedReply';
import { onboardingService } from '../onboardingService';
import { messagesOf, type ServerMessages } from './addressForm';

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    location_auto_complete: undefined;
    location_coord_based: undefined;
    location_edit: undefined;
  }
}

export type SaveOutcome =
  | { kind: 'saved' }
  /** The server takes the address not as it is: messages for its fields, or one for the whole. */
  | { kind: 'refused'; messages?: Partial<ServerMessages>; text?: string }
  | { kind: 'failed' };

interface ProfileSave {
  type: AddressFormType;
  /** The form was opened while something is bought at once: the trolley's address stays. */
  isBuyNow: boolean;
}

function refusalOf({ errorFields, message = '' }: AddressSaveReply | TVLicenceAddressReply): SaveOutcome {
  const messages = messagesOf(errorFields);
  return { kind: 'refused', messages, ...(!messages && { text: message }) };
}

export async function saveProfileAddress(address: GuestAddress, { type, isBuyNow }: ProfileSave): Promise<SaveOutcome> {
  if (type === 'edit') firebaseAnalytics.logEvent('location_edit');
  else firebaseAnalytics.logAddShippingInfo({});
  const reply =
    type === 'edit'
      ? await onboardingService.editAddress(address, isBuyNow)
      : await onboardingService.addAddress(address, !isBuyNow);
  const data = reply?.data as AddressSaveReply | undefined;
  if (type === 'add') addressService.updateAddress(data?.addressData?.addressId);
  if (data && isFailure(data)) return refusalOf(data);
  // The service has written the failure to the console.
  return reply && reply.status < 400 ? { kind: 'saved' } : { kind: 'failed' };
}

export const NO_ANSWER = 'Something went wrong, please try again later';

export async function saveLicenceAddress(address: GuestAddress): Promise<SaveOutcome> {
  firebaseAnalytics.logAddShippingInfo({});
  try {
    const reply = await addressService.addTVLicenseAddress(address);
    if (isFailure(reply)) {
      const refusal = refusalOf(reply);
      if (refusal.kind === 'refused' && refusal.text !== undefined) {
        tvLicenseAnalyticsHelper.callTvLicenseAddressFormError(refusal.text);
      }
      return refusal;
    }
    addressService._tvLicenseAddress.next(reply);
    tvLicenseAnalyticsHelper.callTvLicenseAdressFormComplete();
    return { kind: 'saved' };
  } catch (error) {
    const response = failedReplyOf<{ message?: string } | undefined>(error);
    console.error('Failed to add address:', masked(response));
    tvLicenseAnalyticsHelper.callTvLicenseAddressFormError(response?.data?.message || NO_ANSWER);
    return { kind: 'failed' };
  }
}
