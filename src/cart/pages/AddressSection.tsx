import { StyleSheet, View } from 'react-native';
import { OnboardingAddressBar } from '@/account/OnboardingAddressBar';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';

interface AddressSectionProps {
  embedded: boolean;
  isValidAddress: boolean;
  onAddressRequestClose?: () => void;
}

/** Where the trolley goes to; without a whole address there is no checkout. */
export function AddressSection({ embedded, isValidAddress, onAddressRequestClose }: AddressSectionProps) {
  return (
    <View style={[styles.section, embedded ? styles.embedded : styles.page]}>
      <OnboardingAddressBar drawerRequestClose={onAddressRequestClose} style={!isValidAddress && styles.invalid} />
      {!isValidAddress && (
        <Text weight="700" role="alert" style={styles.warning}>
          This address is incomplete. Please add a valid delivery address.
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { paddingHorizontal: 20, paddingBottom: 12 },
  page: { paddingTop: 12, backgroundColor: colours.surface },
  embedded: { backgroundColor: colours.page },
  invalid: { borderWidth: 1, borderColor: colours.error },
  warning: { marginTop: 6, marginLeft: 12, fontSize: 12, lineHeight: 16, color: colours.errorText },
});
