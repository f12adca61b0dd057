import { useState } from 'react';
import { combineLatest, distinctUntilChanged, map, type Observable } from 'rxjs';
import { useComponentMount } from '@/platform/appHooks';
import { useSubject } from '@/platform/useSubject';
import type { GuestAddress, ProfileAddress } from './addressRecords';
import { addressService } from './addressService';
import { formatAddressByKeys } from './addressText';
import { validateOnboardingAddress } from './addressValidity';
import { onboardingService } from './onboardingService';

/** What the bars show of a guest's address: without the building. */
const SHOWN_FIELDS = ['streetAddress', 'suburb', 'city', 'suburbPostcode'];

export interface ProfileAddresses {
  addresses?: ProfileAddress[];
  selectedAddress?: ProfileAddress;
  defaultAddress?: ProfileAddress;
}

/** The signed-in shopper's addresses; nothing before they have arrived and after signing out. */
export function useAddress(): ProfileAddresses {
  const addresses = useSubject(addressService.addressesObservable) ?? undefined;
  return {
    addresses,
    selectedAddress: addresses?.find(({ selectedAddress }) => selectedAddress),
    defaultAddress: addresses?.find(({ defaultAddress }) => defaultAddress),
  };
}

export interface GuestAddressState {
  /** Undefined while none has been read or after it was cleared, null when none is stored. */
  address?: GuestAddress | null;
  isValidAddress?: boolean;
  validAddress?: ProfileAddress;
  /** The phone holds one, also while it is still being read. */
  hasAddress: boolean | null;
}

/** The address that the phone keeps for a guest, and whether somebody could deliver there. */
export function useGuestAddress(): GuestAddressState {
  const [state, setState] = useState<GuestAddressState>(() =>
    judged({ hasAddress: null }, onboardingService.currentAddress),
  );

  useComponentMount(() => {
    const subscription = onboardingService.address$.subscribe((address) => setState((last) => judged(last, address)));
    return () => subscription.unsubscribe();
  });
  return state;
}

function judged(last: GuestAddressState, address: GuestAddress | null | undefined): GuestAddressState {
  const hasAddress = !!address || (address === undefined && onboardingService.isAddressComing);
  if (address === last.address && hasAddress === last.hasAddress) return last;
  if (!address) return { ...last, address, hasAddress, ...(address === null && { isValidAddress: false }) };
  const { valid, validationAddress } = validateOnboardingAddress(address);
  return {
    address: formatAddressByKeys(address, SHOWN_FIELDS),
    isValidAddress: valid,
    validAddress: validationAddress,
    hasAddress,
  };
}

/**
 * Whether the address that will be delivered to is good enough, at once and after each change. A guest's address
 * that is still on the phone decides even for a signed-in shopper, unless with `userOnly`.
 */
export function validAddressSub(userOnly = false): Observable<boolean> {
  const profile = addressService.addressesObservable.pipe(
    map(
      (addresses) =>
        addresses?.filter(
          ({ selectedAddress, defaultAddress, deliveryAddress }) =>
            selectedAddress || defaultAddress || deliveryAddress,
        ) ?? null,
    ),
    distinctUntilChanged(),
  );
  return combineLatest([profile, onboardingService.address$.pipe(distinctUntilChanged())]).pipe(
    map(([addresses, guest]) => {
      const address = (!userOnly && guest) || (addresses && deliveredTo(addresses));
      return !!address && validateOnboardingAddress(address).valid;
    }),
    distinctUntilChanged(),
  );
}

const deliveredTo = (addresses: ProfileAddress[]) =>
  addresses.find(({ selectedAddress }) => selectedAddress) ??
  addresses.find(({ defaultAddress }) => defaultAddress) ??
  addresses.find(({ deliveryAddress }) => deliveryAddress);
