import { createContext, type ReactNode, useState } from 'react';
import { useComponentMount } from '@/platform/appHooks';
import type { ProfileAddress } from './addressRecords';
import { addressService } from './addressService';

export interface AddressContextValue {
  addresses: ProfileAddress[];
  selectedAddress?: ProfileAddress | null;
  defaultAddress?: ProfileAddress | null;
  /** The address that is shown in the bar is being changed. */
  isAddressLoading: boolean;
  areAddressLoading: boolean;
  setAddressLoading(isLoading: boolean): void;
  setAddressesLoading(areLoading: boolean): void;
}

export const AddressContext = createContext<AddressContextValue | null>(null);

export function AddressContextProvider({ children }: { children: ReactNode }) {
  const [addresses, setAddresses] = useState<ProfileAddress[] | null>(null);
  const [isAddressLoading, setAddressLoading] = useState(true);
  const [areAddressLoading, setAddressesLoading] = useState(true);

  useComponentMount(() => {
    const subscription = addressService.addressesObservable.subscribe((current) => {
      // Nothing of a shopper who has signed out stays.
      setAddresses(current);
      setAddressLoading(false);
      setAddressesLoading(false);
    });
    return () => subscription.unsubscribe();
  });

  const value: AddressContextValue = {
    addresses: addresses ?? [],
    ...(addresses && {
      selectedAddress: addresses.find(({ selectedAddress }) => selectedAddress) ?? null,
      defaultAddress: addresses.find(({ defaultAddress }) => defaultAddress) ?? null,
    }),
    isAddressLoading,
    areAddressLoading,
    setAddressLoading,
    setAddressesLoading,
  };
  return <AddressContext value={value}>{children}</AddressContext>;
}
