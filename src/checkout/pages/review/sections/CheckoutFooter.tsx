import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';
import { colours, radii } from '@/ui/theme';

interface CheckoutFooterProps {
  onPress: () => void;
  disable: boolean;
  /** What the shopper must do first. */
  obstacle?: string;
  isBuyNow: boolean;
  total?: string;
  isLoading: boolean;
}

export function CheckoutFooter({ onPress, disable, obstacle, isBuyNow, total = '', isLoading }: CheckoutFooterProps) {
  const label = `${isBuyNow ? 'Buy now' : 'Place order'} ${total}`;
  return (
    <View style={styles.bar}>
      {!!obstacle && (
        <Text weight="700" aria-live="polite" style={styles.obstacle}>
          {obstacle}
        </Text>
      )}
      <Pressable
        onPress={onPress}
        disabled={disable}
        role="button"
        aria-label={label}
        aria-busy={isLoading}
        style={({ pressed }) => [
          styles.button,
          isBuyNow && styles.buyNow,
          disable && styles.off,
          pressed && styles.pressed,
        ]}
      >
        {isLoading ? (
          <ActivityIndicator size="small" color={colours.text} />
        ) : (
          <Text
            weight="700"
            numberOfLines={1}
            style={[styles.label, (isBuyNow || disable) && styles.white, disable && styles.edged]}
          >
            {label}
          </Text>
        )}
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    gap: 8,
    paddingVertical: 14,
    paddingHorizontal: 20,
    borderTopWidth: 1,
    borderTopColor: colours.border,
    backgroundColor: colours.surface,
  },
  button: {
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.round,
    backgroundColor: colours.primary,
  },
  buyNow: { backgroundColor: colours.selected },
  off: { backgroundColor: '#eee' },
  pressed: { opacity: 0.6 },
  label: { fontSize: 18, lineHeight: 24, color: '#000' },
  white: { color: colours.surface },
  // White on pale grey can be read only by its edge. Without an offset iOS draws no shadow.
  edged: { textShadowColor: colours.text, textShadowRadius: 2, textShadowOffset: { width: 0, height: 0.5 } },
  obstacle: { marginTop: -6, fontSize: 13, lineHeight: 18, textAlign: 'center', color: colours.text },
});
