import { StyleSheet, View } from 'react-native';
import { Button } from '@/ui/Button';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';

interface TVLicenceAddressBarProps {
  streetNumber?: string;
  streetAddress?: string;
  onPress: () => void;
}

export function TVLicenceAddressBar({ streetNumber = '', streetAddress = '', onPress }: TVLicenceAddressBarProps) {
  return (
    <View style={styles.bar}>
      <Icons.Pin width={20} height={20} />
      <Text numberOfLines={1} style={styles.street}>
        {streetAddress ? `${streetNumber} ${streetAddress}` : 'Please enter address'}
      </Text>
      <Button text="Add an address" look="text" onPress={onPress} textStyle={styles.link} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    paddingVertical: spacing.xs,
    paddingHorizontal: spacing.s,
    borderWidth: 1,
    borderColor: colours.border,
    borderRadius: radii.m,
  },
  street: { flex: 1, fontSize: textSizes.body, color: colours.text },
  link: { fontSize: textSizes.small, textDecorationLine: 'underline' },
});
