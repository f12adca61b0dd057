import { Pressable, StyleSheet, View } from 'react-native';
import { navigateToOrderDetails } from '@/navigation/navigation';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { IMAGES } from '@/platform/images';
import { DefaultImage } from '@/ui/DefaultImage';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, TOUCH_TARGET } from '@/ui/theme';

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    select_order_details: { code: string };
  }
}

/** Leads back to an order whose payment failed. */
export function SaveTheSale({ orderCode }: { orderCode: string }) {
  const open = () => {
    firebaseAnalytics.logEvent('select_order_details', { code: orderCode });
    navigateToOrderDetails({ code: orderCode });
  };
  return (
    <View style={styles.card}>
      <View style={styles.frame}>
        <DefaultImage source={IMAGES.CARDBOARD_BOX_CLOSED} style={styles.picture} contentFit="contain" />
      </View>
      <View style={styles.texts}>
        <Text weight="700" style={styles.title} role="heading">
          Incomplete order
        </Text>
        <Text style={styles.message}>
          Your payment attempt with your bank was not successful, but we’ve kept your order.
        </Text>
      </View>
      <Pressable
        onPress={open}
        role="button"
        aria-label="Open the incomplete order"
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      >
        <Icons.ChevronRight color={colours.text} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: 20,
    marginVertical: 8,
    padding: 12,
    borderWidth: 1,
    borderColor: colours.border,
    borderRadius: 8,
    backgroundColor: colours.surface,
  },
  frame: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.page,
  },
  picture: { width: 32, height: 32 },
  texts: { flex: 1, gap: 2 },
  title: { fontSize: 14, color: colours.text },
  message: { fontSize: 11, lineHeight: 15, color: '#707070' },
  button: {
    width: TOUCH_TARGET,
    height: TOUCH_TARGET,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.primary,
  },
  pressed: { opacity: 0.6 },
});
