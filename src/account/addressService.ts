import type { AxiosResponse } from 'axios';
import { BehaviorSubject, Subject } from 'rxjs';
import { cartWrites } from '@/cart/cartWrites';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { authInstance } from '@/platform/api/clients';
import { failureOf } from '@/platform/api/failure';
import { userPath } from '@/platform/api/userPath';
import { Identity, type IsStillWanted, NewestLoad } from '@/platform/identity';
import { masked } from '@/platform/log/logMasking';
import { regionService } from '@/platform/regionService';
import { onSignOut } from '@/platform/signOutHooks';
import type { Published } from '@/platform/useSubject';
import type { AddressSaveReply, DeliveryLocation, ProfileAddress, TVLicenceAddressReply } from './addressRecords';
import { formatAddress } from './addressText';
import { addressWriteBody } from './addressWriteBody';
import { failedReplyOf } from './failedReply';

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    /** Addresses go by their ids. */
    address_not_available_from_profile: {
      checkoutAddressId: string;
      selectedAddress: string | null;
      profileAddressList: (string | undefined)[];
    };
  }
}

type QueryValues = Record<string, string | number | boolean | undefined>;

const DELIVERY_LOCATION = 'telhybris/v2/telvo/users/current/my-delivery-location';
const TV_LICENCE_ADDRESS = 'telhybris/v2/telvo/users/current/carts/current/tvLicense/addAddress';
const TV_LICENCE_TIMEOUT_MS = 20000;

/** Holds the shopper's addresses and which of them the trolley is delivered to. */
export class AddressService {
  private readonly _addresses = new BehaviorSubject<ProfileAddress[] | null>(null);
  private readonly _selectedAddress = new BehaviorSubject<ProfileAddress | null>(null);
  private readonly _selectedAddressId = new BehaviorSubject<string | null>(null);
  private readonly _hasFailed = new BehaviorSubject(false);
  private readonly identity = new Identity();
  private readonly loads = new NewestLoad<ProfileAddress[]>(this.identity);
  /** Whether the list that is held belongs to who uses the app now. */
  private isHeldForOwner: IsStillWanted = () => false;

  readonly addressesObservable: Published<ProfileAddress[] | null> = this._addresses;
  readonly selectedAddress$: Published<ProfileAddress | null> = this._selectedAddress;
  /** The last load brought no list, so an empty one says nothing. */
  readonly hasFailed$: Published<boolean> = this._hasFailed;
  /** Replies about the TV licence's address: whoever has saved one tells it here. Has no current value. */
  readonly _tvLicenseAddress = new Subject<TVLicenceAddressReply | null>();

  get addresses(): ProfileAddress[] | null {
    return this._addresses.value;
  }

  get selectedAddress(): ProfileAddress | null {
    return this._selectedAddress.value;
  }

  get defaultAddress(): ProfileAddress | undefined {
    return this.addresses?.find(({ defaultAddress }) => defaultAddress);
  }

  /** Never rejects: after a failure the list that is held is told again. */
  async fetchAddresses(): Promise<ProfileAddress[]> {
    return (await this.loads.run((isWanted) => this.load(isWanted))) ?? [];
  }

  private async load(isWanted: IsStillWanted): Promise<ProfileAddress[] | undefined> {
    let listed: ProfileAddress[];
    let hasFailed = false;
    try {
      const { data } = await authInstance.httpClient.get<{ addresses?: ProfileAddress[] } | undefined>(
        userPath`addresses`,
        { isWanted },
      );
      if (!data) throw new Error('The reply holds no addresses');
      listed = data.addresses ?? [];
    } catch {
      hasFailed = true;
      listed = (this.isHeldForOwner() && this.addresses) || [];
    }
    if (!isWanted()) return undefined;
    const marked =
      this._selectedAddressId.value ?? listed.find(({ defaultAddress }) => defaultAddress)?.addressId ?? null;
    const addresses = listed.map((address) => {
      const isMarked = marked !== null && address.addressId === marked;
      return formatAddress({ ...address, selectedAddress: isMarked, deliveryAddress: isMarked });
    });
    this.isHeldForOwner = this.identity.remember();
    this._hasFailed.next(hasFailed);
    this._addresses.next(addresses);
    return addresses;
  }

  /** Marks the address as the selected one, on the phone only. */
  updateAddress(addressId: string | null | undefined): void {
    if (!addressId) return;
    this._selectedAddressId.next(addressId);
    const addresses = (this.addresses ?? []).map((address) =>
      address.addressId === addressId
        ? { ...address, deliveryAddress: true, selectedAddress: true }
        : { ...address, selectedAddress: false },
    );
    const selected = addresses.find((address) => address.addressId === addressId);
    if (selected) this._selectedAddress.next(selected);
    this._addresses.next(addresses);
  }

  isAddressExistInProfile(addressId: string): boolean {
    return !!this.addresses?.some((address) => address.addressId === addressId);
  }

  async fetchAddressIfNotAvailableInProfile(addressId: string): Promise<void> {
    if (!this.isAddressExistInProfile(addressId)) await this.fetchAddresses();
  }

  /** Selects the address that the checkout delivers to, if the shopper has it. */
  async checkSelectedAddressWithCheckoutAddress(checkoutAddressId: string | null | undefined): Promise<void> {
    if (!checkoutAddressId) return;
    const isWanted = this.identity.remember();
    const selectedId = this._selectedAddressId.value;
    await this.fetchAddressIfNotAvailableInProfile(checkoutAddressId);
    if (!isWanted()) return;
    if (!this.isAddressExistInProfile(checkoutAddressId)) {
      firebaseAnalytics.logEvent('address_not_available_from_profile', {
        checkoutAddressId,
        selectedAddress: selectedId,
        profileAddressList: (this.addresses ?? []).map(({ addressId }) => addressId),
      });
    } else if (checkoutAddressId !== selectedId) {
      this.updateAddress(checkoutAddressId);
    }
  }

  /** The address leaves the list at once, and comes back when it could not be removed. */
  async deleteAddress(addressId: string): Promise<AxiosResponse<unknown> | undefined> {
    const isWanted = this.identity.remember();
    const place = this.addresses?.findIndex((address) => address.addressId === addressId) ?? -1;
    const removed = this.addresses?.[place];
    if (removed) this._addresses.next(this.addresses?.filter((address) => address !== removed) ?? null);
    try {
      const settings = { params: { fields: 'DEFAULT' }, sendOnce: true, isWanted };
      const reply = await cartWrites.follow(() =>
        authInstance.httpClient.delete<unknown>(userPath`addresses/${addressId}`, settings),
      );
      if (!isWanted()) return undefined;
      await this.fetchAddresses();
      return reply;
    } catch (error) {
      if (!isWanted()) return undefined;
      console.error('Failed to delete address:', masked(failedReplyOf(error)));
      if (removed && !this.isAddressExistInProfile(addressId)) {
        const left = this.addresses ?? [];
        this._addresses.next([...left.slice(0, place), removed, ...left.slice(place)]);
      }
      // Without an answer it may be gone all the same.
      if (failureOf(error).kind !== 'refused') void this.fetchAddresses();
      throw error;
    }
  }

  /** Never rejects: resolves with the refusal, or with nothing when no answer came. */
  addEditCartAddress(
    actionType: 'CREATE' | 'EDIT',
    address: ProfileAddress,
    cartId: string,
    params: QueryValues = {},
  ): Promise<AxiosResponse<AddressSaveReply> | undefined> {
    return this.changeCartAddress('Failed to add/edit cart address:', (isWanted) =>
      authInstance.httpClient.post<AddressSaveReply>(
        `${userPath`carts/${cartId}/address/delivery`}/`,
        { ...addressWriteBody(address), verifyAddressViolation: true },
        {
          params: { actionType, pos: regionService.store, ...params },
          sendOnce: actionType === 'CREATE',
          isWanted,
        },
      ),
    );
  }

  addCartAddress(address: ProfileAddress, cartId: string, params?: QueryValues) {
    return this.addEditCartAddress('CREATE', address, cartId, params);
  }

  editCartAddress(address: ProfileAddress, cartId: string, params?: QueryValues) {
    return this.addEditCartAddress('EDIT', address, cartId, params);
  }

  /** Never rejects, like `addEditCartAddress`. */
  deleteCartAddress(
    addressId: string,
    cartId: string,
    params: QueryValues = {},
  ): Promise<AxiosResponse<unknown> | undefined> {
    return this.changeCartAddress('Failed to delete cart address:', (isWanted) =>
      authInstance.httpClient.delete<unknown>(userPath`carts/${cartId}/address/delivery/${addressId}`, {
        params: { pos: regionService.store, ...params },
        sendOnce: true,
        isWanted,
      }),
    );
  }

  private async changeCartAddress<Reply>(
    failure: string,
    send: (isWanted: IsStillWanted) => Promise<AxiosResponse<Reply>>,
  ): Promise<AxiosResponse<Reply> | undefined> {
    const isWanted = this.identity.remember();
    try {
      const reply = await cartWrites.follow(() => send(isWanted));
      if (!isWanted()) return undefined;
      await this.fetchAddresses();
      return reply;
    } catch (error) {
      if (!isWanted()) return undefined;
      const response = failedReplyOf<Reply>(error);
      console.error(failure, masked(response));
      return response;
    }
  }

  getDeliveryLocation(method: 'GET' | 'POST'): Promise<AxiosResponse<DeliveryLocation>> {
    return this.getDeliveryLocationForBuyNow(method, 'current');
  }

  getDeliveryLocationForBuyNow(method: 'GET' | 'POST', cartId: string): Promise<AxiosResponse<DeliveryLocation>> {
    return authInstance.httpClient.request({
      method,
      url: DELIVERY_LOCATION,
      params: { pos: regionService.store, cartId },
      isWanted: this.identity.remember(),
    });
  }

  /** With "POST" the address becomes the one that the trolley is delivered to. */
  updateAndGetDeliveryLocation(
    data: { addressId?: string; cartId?: string } = {},
    method: 'GET' | 'POST',
    isWanted = this.identity.remember(),
  ): Promise<AxiosResponse<DeliveryLocation>> {
    return authInstance.httpClient.request({
      method,
      url: DELIVERY_LOCATION,
      params: { pos: regionService.store },
      data,
      isWanted,
    });
  }

  /** Resolves also with a refusal of single fields: look at its `status`. */
  addTVLicenseAddress(address: ProfileAddress, params: QueryValues = {}): Promise<TVLicenceAddressReply> {
    return this.writeTVLicenceAddress(
      'Failed to add TV license address:',
      { ...addressWriteBody(address), verifyAddressViolation: true },
      params,
    );
  }

  /** The same with an address of the shopper's profile. `by`: see `CartWrites`. */
  addTVLicenseAddressByAddressCode(addressCode: string, by?: object): Promise<TVLicenceAddressReply> {
    const failure = 'Failed to query TV license address update with code:';
    return this.writeTVLicenceAddress(failure, {}, { addressCode }, by);
  }

  private async writeTVLicenceAddress(
    failure: string,
    body: object,
    params: QueryValues,
    by?: object,
  ): Promise<TVLicenceAddressReply> {
    const isWanted = this.identity.remember();
    const settings = {
      params: { pos: regionService.store, ...params },
      headers: { 'Content-Type': 'application/json' },
      timeout: TV_LICENCE_TIMEOUT_MS,
      sendOnce: true,
      isWanted,
    };
    try {
      const { data } = await cartWrites.follow(
        () => authInstance.httpClient.post<TVLicenceAddressReply>(TV_LICENCE_ADDRESS, body, settings),
        by,
      );
      return isWanted() ? data : {};
    } catch (error) {
      if (!isWanted()) return {};
      console.error(failure, masked(failedReplyOf(error)));
      throw error;
    }
  }

  clearAddresses(): void {
    this.identity.begin();
    this._addresses.next(null);
    this._selectedAddress.next(null);
    this._selectedAddressId.next(null);
    this.clearTVLicenseAddress();
  }

  clearTVLicenseAddress(): void {
    this._tvLicenseAddress.next(null);
  }
}

export const addressService = new AddressService();

onSignOut('addresses', () => addressService.clearAddresses());
