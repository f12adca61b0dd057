import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import type { TrolleyView } from './trolleyWork';
import { UnreachableHint } from './UnreachableHint';

interface CartFooterProps {
  view: TrolleyView;
  /** The platform would take the order as it is. */
  cartValid: boolean;
  amount: string;
  embedded: boolean;
  onCheckout: () => void;
}

export const canCheckOut = (
  { isValidAddress }: Pick<TrolleyView, 'isValidAddress'>,
  cartValid: boolean,
  amount: string,
): boolean => cartValid && isValidAddress && Number(amount) > 0;

/** The way to the checkout, always in sight. */
export function CartFooter({ view, cartValid, amount, embedded, onCheckout }: CartFooterProps) {
  const { loading, isCartDisabled, isCartUpdating } = view;
  const isReady = canCheckOut(view, cartValid, amount) && !isCartDisabled;
  const label = `Checkout R ${amount}`;
  return (
    <View style={[styles.bar, embedded ? styles.sheet : styles.page]}>
      {view.isUnreachable && <UnreachableHint style={styles.hint} />}
      <Pressable
        onPress={onCheckout}
        disabled={loading || !isReady}
        role="button"
        aria-label={label}
        aria-busy={loading || isCartUpdating}
        style={({ pressed }) => [styles.button, isReady && styles.ready, pressed && styles.pressed]}
      >
        {loading || isCartUpdating ? (
          <ActivityIndicator size="small" color={colours.text} />
        ) : (
          <Text weight="700" style={[styles.label, isCartDisabled && styles.off]}>
            {label}
          </Text>
        )}
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { paddingHorizontal: 20, justifyContent: 'center', backgroundColor: colours.surface },
  sheet: { height: 88 },
  page: {
    minHeight: 66,
    borderTopWidth: 1,
    borderTopColor: colours.border,
    boxShadow: '0 -2px 8px rgba(0, 0, 0, 0.08)',
  },
  hint: { paddingVertical: 4, fontSize: 12, lineHeight: 16, textAlign: 'center', color: colours.text },
  button: { height: 46, alignItems: 'center', justifyContent: 'center', borderRadius: 23, backgroundColor: '#e8eaee' },
  ready: { backgroundColor: colours.primary },
  pressed: { opacity: 0.6 },
  label: { fontSize: 18, lineHeight: 24, color: '#000', fontVariant: ['tabular-nums'] },
  off: { color: colours.surface },
});
