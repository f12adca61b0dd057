import { StyleSheet, View } from 'react-native';
import { StaticAddressBar } from '@/account/AddressBar';
import type { ProfileAddress } from '@/account/addressRecords';
import { OnboardingStaticAddressBar } from '@/account/OnboardingAddressBar';
import { colours } from '@/ui/theme';
import { FRAME, Problem } from './parts';

interface CheckoutAddressBarProps {
  /** Where the cart goes to. */
  address?: ProfileAddress;
  isValid: boolean;
  isLoading: boolean;
  /** The address is also that of the TV licence. */
  isLicenceAddress: boolean;
  /** Without it the bar can't be pressed. */
  onSelect?: () => void;
  onSave: (addressId: string) => void;
}

export function CheckoutAddressBar(props: CheckoutAddressBarProps) {
  const { address, isValid } = props;
  const bar = { type: 'large', header: 'Shipping to', loadingIcon: props.isLoading } as const;
  return (
    <View>
      <OnboardingStaticAddressBar {...bar} usePropAddress onSave={props.onSave}>
        {({ user }) => (
          <StaticAddressBar
            {...bar}
            address={address?.formattedAddress ? address : user.selectedAddress}
            selectText={address ? 'Change' : 'Add an address'}
            showAddressDisclaimer={props.isLicenceAddress}
            onSelect={props.onSelect}
            style={[styles.bar, !isValid && styles.invalid]}
          />
        )}
      </OnboardingStaticAddressBar>
      {!isValid && <Problem>This address is incomplete. Please add a valid delivery address.</Problem>}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { borderWidth: 1, borderColor: FRAME, backgroundColor: colours.surface },
  invalid: { borderColor: colours.error },
});
