import { Pressable, StyleSheet } from 'react-native';
import { cartService } from '@/cart/cartService';
import { useSubject } from '@/platform/useSubject';
import { Badge } from '@/ui/Badge';
import { Icons } from '@/ui/icons/Icons';
import { colours } from '@/ui/theme';

const MOST_TOLD = 9;

function badgeOf(count: number | null | undefined): string | undefined {
  if (!count || count < 0) return undefined;
  return count > MOST_TOLD ? `${MOST_TOLD}+` : String(count);
}

/** Opens the trolley, and tells how much is in it. */
export function TrolleyButton({ onPress }: { onPress: () => void }) {
  const count = badgeOf(useSubject(cartService.cartBadge$));
  return (
    <Badge value={count} alignment={{ top: -4, right: 10 }}>
      <Pressable
        role="button"
        aria-label={count ? `Trolley: ${count}` : 'Trolley'}
        onPress={onPress}
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      >
        <Icons.Cart width={20} height={20} color={colours.text} />
      </Pressable>
    </Badge>
  );
}

const styles = StyleSheet.create({
  button: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    backgroundColor: colours.primary,
  },
  pressed: { opacity: 0.6 },
});
