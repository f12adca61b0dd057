import { useRef, useState } from 'react';
import { useSubject } from '@/platform/useSubject';
import type { ProfileAddress } from '../addressRecords';
import { addressService } from '../addressService';

const PAGE_SIZE = 5;

type Listed = ProfileAddress & { addressId: string };

/**
 * The shopper's addresses as a list shows them: some more at each end, and without those that were removed from it.
 * A removal takes its card away when the server has agreed, so that the list keeps still until then.
 */
export function useSavedAddresses() {
  const current = useSubject(addressService.addressesObservable);
  const [page, setPage] = useState(0);
  const [removed, setRemoved] = useState<string[]>([]);
  const [held, setHeld] = useState<ProfileAddress[] | null>(null);
  const removals = useRef(0);

  const listed = held ?? current ?? [];
  const shown = listed.slice(0, PAGE_SIZE * (page + 1));

  const remove = (id: string): Promise<void> => {
    if (removals.current === 0) setHeld(addressService.addresses);
    removals.current += 1;
    const end = () => {
      removals.current -= 1;
      if (removals.current === 0) setHeld(null);
    };
    return addressService
      .deleteAddress(id)
      .then(() => setRemoved((gone) => [...gone, id]))
      .finally(end);
  };

  return {
    addresses: shown.filter(
      (address): address is Listed => !!address.addressId && !removed.includes(address.addressId),
    ),
    areAllShown: shown.length === listed.length,
    showMore: () => {
      if (shown.length < listed.length) setPage(page + 1);
    },
    setPage,
    remove,
  };
}
