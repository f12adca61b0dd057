import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { useShopperChange } from '@/platform/api/userHooks';
import { GestureDrawer } from '@/ui/drawers/GestureDrawer';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import type { AddressFormProps } from '../addressDrawer';
import AddressPage, { type AddressPageProps } from './AddressPage';

export interface AddressOnboardingFormDrawerProps extends Pick<
  AddressFormProps,
  'negativeMessage' | 'positiveMessage' | 'onNegative' | 'onPositive' | 'hideDefault' | 'hideNegative'
> {
  visible?: boolean;
  /** Another one brings a fresh form, also while the last one slides out. */
  opening: number;
  onRequestClose: () => void;
}

/** The address form over the page on which a guest changes the address. */
export default function AddressOnboardingFormDrawer({
  visible = false,
  opening,
  onRequestClose,
  hideDefault = true,
  hideNegative = false,
  ...form
}: AddressOnboardingFormDrawerProps) {
  const navigation = useNavigation<NonNullable<AddressPageProps['navigation']>>();
  useShopperChange(onRequestClose);
  return (
    <GestureDrawer
      name="Your Location"
      visible={visible}
      onClose={onRequestClose}
      header={<AddressOnboardingFormDrawerHeader />}
    >
      <View style={styles.form}>
        <AddressPage
          key={opening}
          {...form}
          navigation={navigation}
          hideDefault={hideDefault}
          hideNegative={hideNegative}
          updateCoordinates
          type="save"
          address="offline"
          pageContainerStyle={styles.content}
        />
      </View>
    </GestureDrawer>
  );
}

export function AddressOnboardingFormDrawerHeader() {
  return (
    <Text weight="700" role="heading" style={styles.title}>
      Your Location
    </Text>
  );
}

const styles = StyleSheet.create({
  form: { flexShrink: 1, height: 1000 },
  content: { padding: 0, paddingHorizontal: 20, paddingBottom: 20 },
  title: { fontSize: 20, color: colours.text },
});
