import { Pressable, StyleSheet, View } from 'react-native';
import { drawerStackService } from '@/navigation/drawerStack';
import { isTvLicenceFee } from '@/product/tvLicenceProducts';
import { authInstance } from '@/platform/api/clients';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import { toastService } from '@/ui/toast/toastService';
import { wishlistService } from '@/wishlist/wishlistService';
import { cartService } from '../cartService';
import { toastFailure } from './cartToasts';

interface Props {
  /** The product of each line. */
  cartProducts: readonly string[];
  disabled: boolean;
  signIn: () => void;
}

export function CartAddAllToWishListAndRemoveAllItems({ cartProducts, disabled, signIn }: Props) {
  const handleAddAllToDefaultWishlist = async () => {
    if (authInstance.isGuest) {
      signIn();
      return;
    }
    const codes = cartProducts.filter((code) => !isTvLicenceFee(code));
    if (codes.length === 0) return;
    try {
      await wishlistService.addProductToWishlist({}, codes.join(', '));
    } catch {
      toastFailure('Failed to add all items to Wishlist!');
      return;
    }
    toastService.notify({
      text: 'Added all items to Wishlist',
      icon: <Icons.CheckCircle width={48} height={48} color={colours.selected} />,
      minorPadding: false,
      hapticSuccess: true,
    });
  };

  const handleRemoveAllItemsFromCart = () => {
    const close = () => drawerStackService.closeDrawer();
    drawerStackService.openDrawer('CustomBottomSheet', {
      title: 'Remove cart',
      description: 'Are you sure you want to remove this cart?',
      actionButtonText: 'Yes, remove',
      actionButtonDidPress: () => void cartService.removeAllItemsFromCart().then(close, close),
      cancelButtonText: 'Cancel',
      cancelButtonDidPress: close,
    });
  };

  return (
    <View style={styles.row}>
      <Link
        text="Add all to Wishlist"
        disabled={disabled}
        onPress={() => void handleAddAllToDefaultWishlist()}
        hasHeart
      />
      <Link text="Remove all" disabled={disabled} onPress={handleRemoveAllItemsFromCart} />
    </View>
  );
}

interface LinkProps {
  text: string;
  disabled: boolean;
  onPress: () => void;
  hasHeart?: boolean;
}

function Link({ text, disabled, onPress, hasHeart = false }: LinkProps) {
  return (
    <Pressable
      onPress={onPress}
      disabled={disabled}
      role="button"
      aria-label={text}
      style={({ pressed }) => [styles.link, pressed && styles.pressed]}
    >
      {hasHeart && <Icons.Wishlist width={16} height={16} color={colours.link} />}
      <Text style={styles.text}>{text}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    marginBottom: 20,
    borderBottomWidth: 1,
    borderBottomColor: '#D5D9E0',
  },
  link: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
  pressed: { opacity: 0.6 },
  text: { fontSize: 14, lineHeight: 20, textDecorationLine: 'underline', color: colours.link },
});
