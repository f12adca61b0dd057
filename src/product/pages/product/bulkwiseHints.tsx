import { StyleSheet, View } from 'react-native';
import { navigateToBKW } from '@/navigation/navigation';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { Icons } from '@/ui/icons/Icons';
import { Link } from '@/ui/Link';
import { Text } from '@/ui/Text';
import { dealHint } from '@/product/productTotals';
import type { CommerceProduct } from '@/product/records';
import { colours } from '@/ui/theme';

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    select_product_bkw: { code: string };
  }
}

interface Bubble {
  productCode: string;
  /** The gateway's own number, where the product comes from there: the deals are then asked for by it. */
  itemId?: string;
  /** For the deal page's name in analytics. */
  productName?: string;
  closeDrawer: () => void;
}

/** Leads to the product's deals. */
export function renderBKW({ productCode, itemId, productName, closeDrawer }: Bubble) {
  const open = () => {
    firebaseAnalytics.logEvent('select_product_bkw', { code: productCode });
    closeDrawer();
    navigateToBKW({ code: productCode, itemId, ga: { screen_name: `Bulkwise: Product ${productName}` } });
  };
  return (
    <Link onPress={open} style={({ pressed }) => [styles.bubble, pressed && styles.pressed]}>
      <Icons.ShoppingBag color={colours.surface} />
      <Text weight="700" style={[styles.text, styles.bubbleText]}>
        View Bulkwise deals on this product
      </Text>
      <Icons.ChevronRight width={16} height={16} color={colours.surface} />
    </Link>
  );
}

interface Message {
  product: CommerceProduct;
  /** The deals, each as "price-count". */
  bkw: readonly string[];
  /** The chosen quantity. */
  amount: number;
}

/** Tells above the page's footer what one more deal would save. */
export function renderBKWMessage({ product, bkw, amount }: Message) {
  const text = dealHint(product.price?.value, amount, bkw);
  if (!text) return null;
  return (
    <View style={styles.message} aria-live="polite">
      <Text weight="700" style={[styles.text, styles.messageText]}>
        {text}
      </Text>
    </View>
  );
}

const BULKWISE = colours.deal;

const styles = StyleSheet.create({
  bubble: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 10,
    minHeight: 48,
    paddingHorizontal: 20,
    paddingVertical: 10,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: BULKWISE,
  },
  pressed: { opacity: 0.8 },
  text: { fontSize: 16, color: colours.surface },
  bubbleText: { flex: 1 },
  message: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    alignItems: 'center',
    paddingTop: 10,
    paddingBottom: 10,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: BULKWISE,
  },
  messageText: { marginBottom: 85, textAlign: 'center' },
});
