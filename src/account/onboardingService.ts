import type { AxiosError, AxiosResponse } from 'axios';
import { cartService } from '@/cart/cartService';
import { cartWrites } from '@/cart/cartWrites';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { authInstance } from '@/platform/api/clients';
import { httpFailureOf } from '@/platform/api/failure';
import { userPath } from '@/platform/api/userPath';
import { keyValueStorage } from '@/platform/device/keyValueStorage';
import { FeatureFlagStore } from '@/platform/featureFlags';
import { type IsStillWanted, NewestLoad } from '@/platform/identity';
import { Logger } from '@/platform/log/logger';
import { masked } from '@/platform/log/logMasking';
import { DEFAULT_REGION, regionService } from '@/platform/regionService';
import { Turns } from '@/platform/turns';
import type { AddressSaveReply, DeliveryLocation, GuestAddress, ProfileAddress } from './addressRecords';
import { addressService } from './addressService';
import { validateOnboardingAddress } from './addressValidity';
import { addressWriteBody } from './addressWriteBody';
import { failedReplyOf } from './failedReply';
import { GuestLocation } from './guestLocation';

type AddressAction = 'CREATE' | 'EDIT';
type SavedAddress = AxiosResponse<AddressSaveReply> | undefined;
/** A failure is no exception here: look at the `status`. */
type LocationReply = AxiosResponse<DeliveryLocation> | AxiosError | undefined;

interface AddressWrite {
  /** Asked when the address has been saved: whether the trolley shall be delivered to it. */
  isSelected(): boolean;
  isBuyNow?: boolean;
}

const never: IsStillWanted = () => false;

/** Knows whether the first run is done, where a guest lives, and brings that address into the profile after signing in. */
export class OnBoardingService extends GuestLocation {
  private loginTypeValue = '';
  private readonly loginEvents = new Turns();
  /** Since the shopper has chosen where to deliver, an address typed before counts no more. */
  private hasChosen = never;
  /** The guest's address may be in the profile already: no answer said so. */
  private isUnsure = false;
  private readonly choices = new Turns();
  private readonly locations = new NewestLoad<NonNullable<LocationReply>>(this.identity);

  override saveAddress(address: GuestAddress): Promise<void> {
    this.hasChosen = never;
    return super.saveAddress(address);
  }

  /**
   * Where the signed-in shopper's trolley is delivered to, and with it region, badge and addresses. Never rejects.
   * With `logLogin` analytics hear of a sign-in that they have not heard of yet.
   */
  getUserAddressFromServer(logLogin = false, cartId = 'current'): Promise<LocationReply> {
    return this.locations.run((isWanted) => this.loadLocation(isWanted, logLogin, cartId));
  }

  private async loadLocation(isNewest: IsStillWanted, logLogin: boolean, cartId: string): Promise<LocationReply> {
    const isSameShopper = this.identity.remember();
    await addressService.fetchAddresses();
    if (!isSameShopper()) return undefined;
    try {
      const reply = await addressService.getDeliveryLocationForBuyNow('GET', cartId);
      const location = reply.data as DeliveryLocation | undefined;
      if (!isSameShopper() || !location) return undefined;
      this.updateUserData(location, logLogin);
      if (!isNewest()) return undefined;
      // The badge counts the trolley, whatever is being bought at once.
      if (cartId === 'current') cartService._cartBadge.next(location.cartDetails?.totalUnitCount ?? null);
      if (location.userDetails?.customerType) firebaseAnalytics.setMemberType(location.userDetails.customerType);
      const addressId = location.addressDetails?.addressId;
      if (addressId) {
        addressService.updateAddress(addressId);
        regionService.setRegionFromOutside(location.region ?? DEFAULT_REGION);
        await this.saveAddressToProfile(true);
      } else {
        await this.findRegionIfDeliveryLocationFails();
      }
      return reply;
    } catch (error) {
      failedReplyOf(error);
      return httpFailureOf(error);
    }
  }

  async findRegionIfDeliveryLocationFails(): Promise<void> {
    const address = await this.heldAddress();
    if (!address || address.autoDetectedAddress) await this.initRegionLocally();
    else await this.saveAddressToProfile(true);
  }

  updateUserData({ userDetails }: DeliveryLocation, logLogin: boolean): void {
    if (!userDetails) return;
    const { customerId, customerUid, staffPensionerType, firstName, lastName } = userDetails;
    if (logLogin && customerId) {
      const isTypeLogged = FeatureFlagStore.getInstance().isFlagEnabled('isStaffAndPensionerDiscountEnabled');
      const staffType = (isTypeLogged && staffPensionerType) || '';
      // One after the other, so that a sign-in is told once.
      void this.loginEvents.take(() => this.takeLoginType(customerId, staffType)).catch(() => undefined);
    }
    if (staffPensionerType) regionService.setUserType(staffPensionerType);
    if (firstName) Logger.setUserName([firstName, lastName].filter(Boolean).join(' '));
    Logger.setUserEmail(customerUid ? String(customerUid) : 'anonymous');
  }

  private async takeLoginType(userId: string, staffType: string): Promise<void> {
    const loginType = await keyValueStorage.getItem('login_type');
    if (!loginType) return;
    this.loginTypeValue = loginType;
    await keyValueStorage.removeItem('login_type');
    this.logLoginEvent(userId, staffType);
  }

  logLoginEvent(userId: string, staffType: string): void {
    if (!this.loginTypeValue) return;
    firebaseAnalytics.logLogin({ method: 'email', user_id: userId, login_type: this.loginTypeValue }, staffType);
    this.loginTypeValue = '';
  }

  /** Adds an address to the profile. Never rejects: look at the reply's HTTP status, then at its `status`. */
  addAddress(address: ProfileAddress, select = true): Promise<SavedAddress> {
    return this.addEditAddress('CREATE', address, select, false);
  }

  /** Changes an address of the profile and delivers to it. Never rejects, like `addAddress`. */
  editAddress(address: ProfileAddress, isBuyNow = false): Promise<SavedAddress> {
    return this.addEditAddress('EDIT', address, true, isBuyNow);
  }

  addEditAddress(
    actionType: AddressAction,
    address: ProfileAddress,
    select: boolean,
    isBuyNow: boolean,
  ): Promise<SavedAddress> {
    return this.writeAddress(actionType, address, { isSelected: () => select, isBuyNow });
  }

  /** The cart may go to the address that is written, or is to go there next. */
  private writeAddress(actionType: AddressAction, address: ProfileAddress, write: AddressWrite): Promise<SavedAddress> {
    return cartWrites.follow(() => this.saveToProfile(actionType, address, write));
  }

  private async saveToProfile(
    actionType: AddressAction,
    address: ProfileAddress,
    { isSelected, isBuyNow = false }: AddressWrite,
  ): Promise<SavedAddress> {
    const isWanted = this.identity.remember();
    try {
      const reply = await authInstance.httpClient.post<AddressSaveReply>(
        userPath`addresses`,
        addressWriteBody(address),
        { params: { actionType, fields: 'DEFAULT' }, sendOnce: actionType === 'CREATE', isWanted },
      );
      if (!isWanted()) return undefined;
      const cartId = await cartService.getCartId();
      if (!isWanted()) return undefined;
      // Before the selection, whose refresh would save the guest's address once more.
      void this.clearOnboardingAddress();
      const addressId = (reply.data as AddressSaveReply | undefined)?.addressData?.addressId;
      if (addressId && cartId && isSelected()) {
        if (isBuyNow) {
          const buyNowCartId = await keyValueStorage.getItem('buynow_cart_id');
          await this.selectCartAddressforBuyNow(addressId, buyNowCartId || 'current');
        } else {
          await this.selectCartAddress(addressId, cartId);
        }
      }
      await addressService.fetchAddresses();
      return isWanted() ? reply : undefined;
    } catch (error) {
      if (!isWanted()) return undefined;
      const response = failedReplyOf<AddressSaveReply>(error);
      console.error('Failed to add/edit address:', masked(response));
      return response;
    }
  }

  /** Copies an address that was typed as a guest into the shopper's profile. */
  async saveAddressToProfile(
    select = false,
    from: GuestAddress | null | undefined = undefined,
  ): Promise<ProfileAddress | undefined> {
    const isWanted = this.identity.remember();
    const address = from ?? (await this.heldAddress());
    if (!isWanted()) return undefined;
    const { valid, validationAddress } = validateOnboardingAddress(address ?? {});
    if (!address || address.autoDetectedAddress || !valid) {
      void this.clearOnboardingAddress();
      return undefined;
    }
    const isSelected = () => select && !this.hasChosen();
    const saved = this.isUnsure && addressService.addresses?.find((known) => isSamePlace(known, validationAddress));
    if (saved) {
      void this.clearOnboardingAddress();
      if (saved.addressId && isSelected()) await this.selectCartAddress(saved.addressId, 'current');
      return saved;
    }
    const reply = await this.writeAddress(
      'CREATE',
      { ...validationAddress, addressName: validationAddress.addressName ?? validationAddress.streetAddress },
      { isSelected },
    );
    if (!isWanted()) return undefined;
    this.isUnsure = !reply || reply.status >= 500;
    // It could not be saved, and at the next start nobody would know that another one was chosen.
    if (!reply && this.hasChosen()) void this.clearOnboardingAddress();
    const to = (reply?.data as AddressSaveReply | undefined)?.addressData;
    Logger.info('Auto saved address', { address: { from: idOf(address), to: idOf(to) } });
    return to;
  }

  /**
   * Delivers the cart to the address. Never rejects; the address is then selected on the phone all the same.
   * `by`: see `CartWrites`.
   */
  selectCartAddress(addressId: string, cartId: string, by?: object): Promise<LocationReply> {
    return cartWrites.follow(() => this.select(addressId, cartId, 'current'), by);
  }

  /** The same for a cart that is bought at once. */
  selectCartAddressforBuyNow(addressId: string, cartId: string, by?: object): Promise<LocationReply> {
    return cartWrites.follow(() => this.select(addressId, cartId, cartId), by);
  }

  private async select(addressId: string, cartId: string, refreshedCartId: string): Promise<LocationReply> {
    const isWanted = this.identity.remember();
    this.hasChosen = isWanted;
    try {
      // In the order of the taps, or the platform might keep the first one.
      const { data } = await this.choices.take(() =>
        addressService.updateAndGetDeliveryLocation({ addressId, cartId }, 'POST', isWanted),
      );
      if (!isWanted()) return undefined;
      const customerType = (data as DeliveryLocation | undefined)?.userDetails?.customerType;
      if (customerType) firebaseAnalytics.setMemberType(customerType);
      return await this.getUserAddressFromServer(false, refreshedCartId);
    } catch (error) {
      if (!isWanted()) return undefined;
      const response = failedReplyOf<DeliveryLocation>(error);
      console.error('Failed to select cart address:', masked(response));
      if (this.hasChosen === isWanted) addressService.updateAddress(addressId);
      return response;
    }
  }
}

const isSamePlace = (one: ProfileAddress, other: ProfileAddress) =>
  (['streetAddress', 'suburb', 'city', 'suburbPostcode'] as const).every((field) => one[field] === other[field]);

const idOf = (address: ProfileAddress | undefined) => address && { addressId: address.addressId };

export const onboardingService = new OnBoardingService();
