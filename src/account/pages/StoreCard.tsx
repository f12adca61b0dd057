/*
 * Shows the shopper's name beside a drawn store card with their number on it. The name area has
 * three states: a spinner while loading, a retry button when loading has ended without a user, and
 * otherwise the two names. The card itself is drawn in all three, with or without a number.
 * Loading is tested first, so during a reload the spinner replaces the names even if a user is
 * still at hand, while the card keeps that user's number.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import ImageComponents from '@/platform/images';
import { capitalize } from '@/platform/personalDetails';
import { SETTINGS } from '@/platform/settings';
import { Button } from '@/ui/Button';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';
import { setId } from '../profileOrders';
import type { UserInfo } from '../userRecords';

interface StoreCardProps {
  /**
   * Undefined both before the first load and after a failed one; isLoading tells the two apart.
   */
  user?: UserInfo;
  isLoading: boolean;
  onRetry: () => void;
}

/** The shopper's name and the card that they show in a store. */
export function StoreCard({ user, isLoading, onRetry }: StoreCardProps) {
  // Worked out once for the printed number and the spoken label, so both agree. A missing user or
  // customerId goes in as an empty text, and if the result is empty the label is just 'Telvo
  // card'.
  const number = setId(user?.customerId ?? '');
  return (
    <View style={styles.panel}>
      <View style={styles.row}>
        <View style={styles.names}>
          {isLoading && (
            <ActivityIndicator size="small" color={colours.text} aria-label="Loading" style={styles.wait} />
          )}
          {!isLoading && !user && <Button look="text" text="Try again" onPress={onRetry} style={styles.wait} />}
          {!isLoading && user && (
            <>
              <Text weight="700" style={styles.name}>
                {capitalize(user.firstName ?? '')}
              </Text>
              <Text weight="700" style={styles.name}>
                {capitalize(user.lastName ?? '')}
              </Text>
            </>
          )}
        </View>
        <View style={styles.card} aria-label={number ? `Telvo card ${number}` : 'Telvo card'}>
          <ImageComponents.TelvoLogoBlack style={styles.logo} resizeMode="contain" />
          <Text style={styles.slogan}>{SETTINGS.cardSlogan}</Text>
          <Text weight="700" style={styles.number}>
            {number}
          </Text>
        </View>
      </View>
      <Text style={styles.note}>This is your Telvo card and may be used in store</Text>
    </View>
  );
}

/**
 * The card's height follows from its width: 168 / 1.586 is about 106. The logo, slogan and number
 * are spread over that height, so larger texts have to fit within it.
 */
const styles = StyleSheet.create({
  panel: { padding: spacing.l, gap: spacing.m, borderRadius: radii.l, backgroundColor: colours.surface },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.m },
  // Where a name does not fit beside the card, the card goes below it.
  names: { flexGrow: 1, maxWidth: '100%' },
  name: { fontSize: textSizes.heading, lineHeight: 26, color: colours.text },
  wait: { alignSelf: 'flex-start' },
  card: {
    width: 168,
    aspectRatio: 1.586,
    justifyContent: 'space-between',
    padding: spacing.m,
    borderRadius: radii.m,
    backgroundColor: colours.primary,
  },
  logo: { width: 58, height: 20 },
  slogan: { fontSize: 10, lineHeight: 13, color: colours.text },
  number: { fontSize: textSizes.body, letterSpacing: 1, color: colours.text },
  note: { fontSize: textSizes.small, color: colours.text },
});
