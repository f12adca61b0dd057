import type { TVLicenceAddress } from '@/account/addressRecords';
import { addressService } from '@/account/addressService';
import { tvLicenseAnalyticsHelper } from '@/checkout/licenceAnalytics';
import { drawerStackService } from '@/navigation/drawerStack';
import { isSuccess } from '@/platform/api/replyStatus';
import { showAlert } from '@/platform/device/alert';
import type { IsStillWanted } from '@/platform/identity';
import { DONE } from '@/ui/toast/doneToast';
import { toastService } from '@/ui/toast/toastService';

const formAddressString = (value: string | undefined) => (value ? `${value},` : '');

/** Street and town on a line each; empty where there is no address. */
export function licenceAddressText({ streetNumber, streetName, streetCity, streetCode }: TVLicenceAddress = {}) {
  const street = `${formAddressString(streetNumber)} ${formAddressString(streetName)}`;
  const text = `${street} \n${formAddressString(streetCity)} ${streetCode ?? ''}`;
  return text.trim() ? text : '';
}

interface Review {
  isOpen: IsStillWanted;
  patch(changes: { loadingAddress: boolean }): void;
}

/** Lets the shopper pick the address of the TV licence. A saved one is told on `addressService._tvLicenseAddress`. */
export function onDeliveryAddressChange(checkout: Review): void {
  tvLicenseAnalyticsHelper.callTvLicenseAddressFormStart();
  drawerStackService.openDrawer('AddressDrawer', {
    selectIgnoreCartAddress: true,
    newTVLicenseFlow: true,
    onSelected: (addressId) => void addressCompletion(addressId, checkout),
  });
}

async function addressCompletion(addressCode: string, checkout: Review): Promise<void> {
  checkout.patch({ loadingAddress: true });
  const reply = await addressService.addTVLicenseAddressByAddressCode(addressCode, checkout).catch(() => undefined);
  checkout.patch({ loadingAddress: false });
  if (!checkout.isOpen()) return;
  if (reply && isSuccess(reply) && reply.statusCode === 'ADD_ADDRESS_SUCCESSFUL') {
    addressService._tvLicenseAddress.next(reply);
    tvLicenseAnalyticsHelper.callTvLicenseAdressFormComplete();
    toastService.notify({ ...DONE, text: 'Address saved' });
    return;
  }
  const noAnswer = 'Something went wrong, please try again later';
  tvLicenseAnalyticsHelper.callTvLicenseAddressFormError(reply ? (reply.message ?? '') : noAnswer);
  showAlert({ title: reply?.message || noAnswer });
}
