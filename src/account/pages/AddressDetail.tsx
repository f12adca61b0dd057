import { useContext } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';
import { AddressContext } from '../AddressContext';

/** The shopper's saved addresses. */
export function AddressDetail() {
  const { addresses = [], areAddressLoading = false } = useContext(AddressContext) ?? {};
  const heading = addresses.length > 0 ? 'Choose a delivery address' : 'No saved addresses';
  return (
    <ScrollView contentContainerStyle={styles.list}>
      <Text weight="700" style={styles.heading}>
        {areAddressLoading ? 'Loading addresses' : heading}
      </Text>
      {addresses.map(({ addressId, addressName, formattedAddress }) => (
        <View key={addressId} style={styles.card}>
          <Text weight="700" style={styles.text}>
            {addressName}
          </Text>
          <Text style={styles.text}>{formattedAddress}</Text>
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  list: { gap: 14 },
  heading: { fontSize: textSizes.title, textAlign: 'center', color: colours.text },
  card: { padding: spacing.l, gap: spacing.xs, borderRadius: radii.m, backgroundColor: colours.surface },
  text: { fontSize: textSizes.body, color: colours.text },
});
