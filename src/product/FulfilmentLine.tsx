/*
 * Draws up to two short texts side by side, one for delivery and one for pickup, which wrap when
 * space runs out.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';
import { spacing, textSizes } from '@/ui/theme';

interface FulfilmentLineProps {
  /**
   * Not enough by itself: without a duration no delivery text is drawn.
   */
  forDelivery?: boolean;
  forCollection?: boolean;
  /**
   * Stands before the word "delivery", so "2 day" reads "2 day delivery".
   */
  fulfilmentDurationDescription?: string;
}

/** How a product in the trolley can come to the shopper. */
export function FulfilmentLine({
  forDelivery = false,
  forCollection = false,
  fulfilmentDurationDescription = '',
}: FulfilmentLineProps) {
  return (
    <View style={styles.line}>
      {forDelivery && !!fulfilmentDurationDescription && (
        <Text style={styles.way}>{fulfilmentDurationDescription} delivery</Text>
      )}
      {forCollection && <Text style={styles.way}>Pickup</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing.m },
  way: { fontSize: textSizes.small, lineHeight: 16, color: '#666666' },
});
