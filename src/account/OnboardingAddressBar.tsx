import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { authInstance } from '@/platform/api/clients';
import { useUser } from '@/platform/api/userHooks';
import { useComponentMount } from '@/platform/appHooks';
import { loadedLate } from '@/ui/loadedLate';
import { TeachingTip } from '@/ui/TeachingTip';
import { toastService } from '@/ui/toast/toastService';
import { AddressBar, type AddressBarProps, StaticAddressBar, type StaticAddressBarProps } from './AddressBar';
import { type GuestAddressState, type ProfileAddresses, useAddress, useGuestAddress } from './addressHooks';
import type { GuestAddress } from './addressRecords';
import { onboardingService } from './onboardingService';

const AddressOnboardingFormDrawer = loadedLate(() => import('./pages/AddressOnboardingFormDrawer'));

const TIP_MS = 3000;
const EMPTY = 'Please enter an address';
const ADD = 'Add an address';

const tellFailure = () => toastService.notify({ text: 'An error occurred', hapticSuccess: false });

/** Tells the id that the platform gave the address. Whoever is signed in has it in the profile, and the trolley goes there. */
async function keep(address: GuestAddress): Promise<string | undefined> {
  await onboardingService.saveAddress(address);
  if (!authInstance.isUser || address.autoDetectedAddress) return onboardingService.currentAddress?.addressId;
  const saved = await onboardingService.saveAddressToProfile(true);
  if (!saved) throw new Error('The profile did not take the address');
  return saved.addressId;
}

/** Where the shopper's things go to: the address of the profile, or what the phone keeps for a guest. */
export function OnboardingAddressBar(props: AddressBarProps) {
  const { isUser } = useUser();
  const guest = useGuestAddress();
  const { addresses, selectedAddress, defaultAddress } = useAddress();
  const [show, setShow] = useState(false);

  useComponentMount(() => {
    const subscription = onboardingService.showTips$.subscribe((isShown) => {
      setShow(isShown);
      // Also when this bar has gone by then: the tip is one for all bars.
      if (isShown) setTimeout(() => onboardingService.hideTips(), TIP_MS);
    });
    return () => subscription.unsubscribe();
  });

  if (isUser && guest.address === undefined && addresses) {
    const isEmpty = !selectedAddress && !defaultAddress;
    return <AddressBar {...props} labelText={EMPTY} {...(isEmpty && { selectText: ADD })} />;
  }
  return (
    <GuestBar
      bar={props}
      guest={guest}
      around={(bar) => (
        <TeachingTip text="Is this your address?" show={show} offset={10}>
          {bar}
        </TeachingTip>
      )}
      onSave={(address) => {
        // The shopper has seen it: it may go into the profile.
        keep({ ...address, autoDetectedAddress: false }).catch(tellFailure);
      }}
    />
  );
}

export interface OnboardingStaticAddressBarProps extends StaticAddressBarProps {
  /** A signed-in shopper sees what `children` draw, also while the phone keeps a guest's address. */
  usePropAddress?: boolean;
  children: (data: {
    props: OnboardingStaticAddressBarProps;
    guest: GuestAddressState;
    user: ProfileAddresses;
  }) => ReactNode;
  /** An address has been saved here, and the platform has given it this id. */
  onSave?: (addressId: string) => void;
}

/** The same for a page that draws a signed-in shopper's bar itself. */
export function OnboardingStaticAddressBar(props: OnboardingStaticAddressBarProps) {
  const { usePropAddress, children, onSave, ...bar } = props;
  const { isUser } = useUser();
  const guest = useGuestAddress();
  const user = useAddress();

  if (isUser && (usePropAddress || (usePropAddress === undefined && guest.address === undefined))) {
    return children({ props, guest, user });
  }
  return (
    <GuestBar
      bar={bar}
      guest={guest}
      onSave={(address) => {
        keep({ ...address }).then((addressId) => addressId && onSave?.(addressId), tellFailure);
      }}
    />
  );
}

interface GuestBarProps {
  bar: StaticAddressBarProps;
  guest: GuestAddressState;
  around?: (bar: ReactNode) => ReactNode;
  onSave: (address: GuestAddress) => void;
}

function GuestBar({ bar, guest: { address, hasAddress }, around = (shown) => shown, onSave }: GuestBarProps) {
  const [visible, setVisible] = useState(false);
  const [openings, setOpenings] = useState(0);
  const isWhole = !!address && (address.ftl?.type || 'address') === 'address';
  const open = () => {
    setOpenings((count) => count + 1);
    setVisible(true);
  };
  const close = () => setVisible(false);

  return (
    <View>
      {around(
        <StaticAddressBar
          type="comfortable"
          {...bar}
          loading={address === undefined && hasAddress === true}
          loadingIcon={false}
          address={address}
          labelText={EMPTY}
          selectText={isWhole ? 'Change' : ADD}
          onSelect={open}
        />,
      )}
      {openings > 0 && (
        <AddressOnboardingFormDrawer
          overlay={{ isOpen: visible, close }}
          visible={visible}
          opening={openings}
          hideNegative
          positiveMessage="Save and continue"
          onRequestClose={close}
          onPositive={(saved) => {
            onSave(saved);
            close();
          }}
        />
      )}
    </View>
  );
}
