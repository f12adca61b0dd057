import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { cartService } from '@/cart/cartService';
import { useSubject } from '@/platform/useSubject';
import { useAppSize } from '@/ui/appSize';
import { Badge } from '@/ui/Badge';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, NARROW } from '@/ui/theme';

/** Opens the trolley, and tells how much is in it. */
export function TrolleyButton({ onPress }: { onPress?: () => void }) {
  const count = useSubject(cartService.cartBadge$) ?? 0;
  const bubble = count > 9 ? '9+' : count > 0 ? String(count) : undefined;
  return (
    <Badge value={bubble} alignment={{ top: -6, right: 10 }}>
      <Pressable
        onPress={onPress}
        role="button"
        aria-label={count > 0 ? `Trolley, ${count} items` : 'Trolley'}
        style={({ pressed }) => [styles.round, styles.trolley, pressed && styles.pressed]}
      >
        <Icons.Cart color={colours.text} />
      </Pressable>
    </Badge>
  );
}

interface AddToTrolleyButtonProps {
  loading?: boolean;
  totalPrice?: string;
  enable?: boolean;
  /** Why the product can't be added. */
  text?: string;
  onAddToTrolley?: () => void;
}

export function AddToTrolleyButton({
  loading = false,
  totalPrice = '0',
  enable = false,
  text,
  onAddToTrolley,
}: AddToTrolleyButtonProps) {
  const isOff = !enable || loading;
  const isNarrow = useAppSize().width < NARROW;
  const words = [styles.addText, isNarrow && styles.narrowText];
  return (
    <Pressable
      onPress={onAddToTrolley}
      disabled={isOff}
      role="button"
      aria-label={enable ? `Add, R ${totalPrice}, to trolley` : text}
      aria-busy={loading}
      aria-disabled={isOff}
      style={({ pressed }) => [
        styles.add,
        isNarrow && styles.narrowAdd,
        enable && styles.addOn,
        pressed && styles.pressed,
      ]}
    >
      {loading ? (
        <ActivityIndicator size="small" color={colours.text} style={styles.centred} />
      ) : enable ? (
        <>
          <Text weight="700" style={words}>
            Add
          </Text>
          <Text weight="700" style={words}>
            R {totalPrice}
          </Text>
        </>
      ) : (
        <Text weight="700" style={[styles.addText, styles.centred, styles.offText]}>
          {text}
        </Text>
      )}
    </Pressable>
  );
}

export function WishListButton({ isInWishlist = false, onWishlistPress }: WishListButtonProps) {
  return (
    <Pressable
      onPress={onWishlistPress}
      role="button"
      aria-label={isInWishlist ? 'Remove from wishlist' : 'Add to wishlist'}
      style={({ pressed }) => [styles.round, styles.wishlist, isInWishlist && styles.held, pressed && styles.pressed]}
    >
      {isInWishlist ? (
        <Icons.WishlistActive width={28} height={28} color={colours.surface} />
      ) : (
        <Icons.Wishlist width={28} height={28} color={colours.text} />
      )}
    </Pressable>
  );
}

interface WishListButtonProps {
  isInWishlist?: boolean;
  onWishlistPress?: () => void;
}

interface FooterProps extends AddToTrolleyButtonProps, WishListButtonProps {
  onTrolleyPress?: () => void;
}

/** The bar at the foot of a product's page. */
export function Footer({ isInWishlist, onWishlistPress, onTrolleyPress, ...add }: FooterProps) {
  return (
    <View style={styles.footer}>
      <TrolleyButton onPress={onTrolleyPress} />
      <AddToTrolleyButton {...add} />
      <WishListButton isInWishlist={isInWishlist} onWishlistPress={onWishlistPress} />
    </View>
  );
}

const styles = StyleSheet.create({
  footer: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    zIndex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    padding: 20,
    backgroundColor: colours.surface,
    boxShadow: '0 -2px 8px rgba(0, 0, 0, 0.08)',
  },
  round: { width: 48, height: 48, borderRadius: 30, alignItems: 'center', justifyContent: 'center' },
  trolley: { marginRight: 10, backgroundColor: '#f2f2f2' },
  wishlist: { marginLeft: 10, backgroundColor: '#f2f2f2' },
  held: { backgroundColor: colours.error },
  pressed: { opacity: 0.6 },
  add: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 48,
    paddingVertical: 14,
    paddingHorizontal: 20,
    borderRadius: 30,
    backgroundColor: '#ecf1f5',
  },
  narrowAdd: { paddingHorizontal: 10 },
  addOn: { backgroundColor: colours.primary },
  addText: { fontSize: 18, lineHeight: 20, color: colours.text },
  narrowText: { fontSize: 16 },
  centred: { flex: 1, textAlign: 'center' },
  offText: { color: '#5c6470' },
});
