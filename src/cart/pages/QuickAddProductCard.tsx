import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { DefaultImage } from '@/ui/DefaultImage';
import { Icons } from '@/ui/icons/Icons';
import { QuantitySelector } from '@/ui/form/QuantitySelector';
import { Text } from '@/ui/Text';
import { colours, radii, TOUCH_TARGET } from '@/ui/theme';

export interface QuickAddProductCardProps {
  sashText?: string;
  sashColor?: string;
  /** Its address. */
  productImage?: string;
  formattedProductName: string;
  /** Sold by somebody else, whom `thirdPartyText` names. */
  isThirdPartyItem?: boolean;
  thirdPartyText?: string;
  productPrice?: number;
  /** What the selector begins with. */
  quantity: number;
  disabled: boolean;
  moveToWishList: () => void;
  updateQuantity: (quantity: number) => void;
  loadingWishlist: boolean;
  isInWishlist: boolean;
}

export function QuickAddProductCard(props: QuickAddProductCardProps) {
  const { productPrice, isInWishlist, loadingWishlist } = props;
  return (
    <View style={styles.card}>
      {!!props.sashText && (
        <View style={[styles.sash, { backgroundColor: props.sashColor ?? colours.text }]}>
          <Text weight="700" numberOfLines={1} style={styles.sashText}>
            {props.sashText}
          </Text>
        </View>
      )}
      <View style={styles.product}>
        <DefaultImage source={{ uri: props.productImage }} style={styles.picture} contentFit="contain" />
        <View style={styles.texts}>
          <Text numberOfLines={2} style={styles.name}>
            {props.formattedProductName}
          </Text>
          {props.isThirdPartyItem && <Text style={styles.seller}>{props.thirdPartyText}</Text>}
          <Text weight="700" style={styles.price}>
            R {productPrice ? productPrice.toFixed(2) : 'N/A'}
          </Text>
        </View>
      </View>
      <View style={styles.foot}>
        <Pressable
          onPress={props.moveToWishList}
          disabled={loadingWishlist}
          role="button"
          aria-label={isInWishlist ? 'Remove from wishlist' : 'Add to wishlist'}
          aria-busy={loadingWishlist}
          style={styles.heart}
        >
          {loadingWishlist ? (
            <ActivityIndicator size="small" color={colours.text} />
          ) : isInWishlist ? (
            <Icons.WishlistActive color={colours.error} />
          ) : (
            <Icons.Wishlist color={colours.text} />
          )}
        </Pressable>
        <QuantitySelector
          min={1}
          initialQuantity={props.quantity}
          disabled={props.disabled}
          onChange={props.updateQuantity}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: 12, borderWidth: 1, borderColor: colours.border, borderRadius: radii.m, overflow: 'hidden' },
  sash: {
    position: 'absolute',
    top: 0,
    left: 0,
    zIndex: 1,
    maxWidth: '70%',
    paddingVertical: 3,
    paddingHorizontal: 10,
    borderBottomRightRadius: 6,
  },
  sashText: { fontSize: 11, color: colours.surface },
  product: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  picture: { width: 104, height: 104 },
  texts: { flex: 1, gap: 6 },
  name: { fontSize: 14, lineHeight: 19, color: colours.text },
  seller: { fontSize: 12, color: colours.link },
  price: { fontSize: 18, color: colours.text },
  foot: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginTop: 8 },
  heart: { width: TOUCH_TARGET, height: TOUCH_TARGET, alignItems: 'center', justifyContent: 'center' },
});
