/*
 * Draws one product as a card: a link with picture and details on top, a row of three buttons
 * below, and a sash over the corner. What it shows comes from its props, and the buttons only call
 * back, so the parent does the work and sets `disabled` meanwhile. Stock decides much of the look:
 * a sold-out product is dimmed and cannot be added to the trolley, yet it can still be removed,
 * moved or opened.
 */
import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import BkwProductTileComponent from '@/product/BkwProductTileComponent';
import { openProduct } from '@/product/productOrigin';
import { DefaultImage } from '@/ui/DefaultImage';
import { Icons } from '@/ui/icons/Icons';
import { Link } from '@/ui/Link';
import { ProductTileSashView } from '@/ui/ProductTileSashView';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import { hasSaving, type ProductCardContent, sashTitleOf } from './wishlistProduct';

interface WishlistCardProps extends ProductCardContent {
  /** For the three buttons. */
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  /**
   * The callbacks are optional; a button without one can still be pressed but does nothing.
   */
  onRemoveFromWishlist?: () => void;
  onManageWishlists?: () => void;
  onAddToTrolley?: () => void;
}

/** One product of a wishlist. */
export function WishlistCard(props: WishlistCardProps) {
  // A missing `inStock` counts as sold out, so a product with incomplete data cannot be added to
  // the trolley.
  const { productCode = '', name = '', inStock = false, disabled = false, sashMessage, productSavingValue } = props;
  // Goes on the link and the footer but not on the whole card, which keeps the sash at full
  // strength.
  const dimmed = !inStock && styles.dimmed;
  // Opacities multiply: a disabled button of a sold-out product is drawn at 0.6 × 0.5 = 0.3.
  const half = disabled && styles.half;
  // The link and the footer are siblings, so pressing a button does not open the product too. The
  // sash comes last in order to lie over the link. The saving line is left out for a product on
  // promotion, even when there is a saving.
  return (
    <View role="group" aria-label={name} style={[styles.card, props.style]}>
      <Link
        onPress={() => openProduct({ productCode, name })}
        style={[styles.body, !!sashTitleOf(props) && styles.belowSash, dimmed]}
      >
        <DefaultImage source={{ uri: props.image }} contentFit="contain" style={styles.picture} />
        <View style={styles.details}>
          <Text numberOfLines={2} style={styles.name}>
            {name}
          </Text>
          {props.isProductOnlineOnly && <Text style={styles.small}> Available online only </Text>}
          <View style={styles.priceLine}>
            <Text weight="700" style={styles.price}>
              {props.price}
            </Text>
            {inStock && <Text style={styles.inStock}>In stock</Text>}
          </View>
          {!!sashMessage && <BkwProductTileComponent message={sashMessage} />}
          {!props.isProductOnPromotion && hasSaving(props) && (
            <Text style={styles.saving}>Save R {productSavingValue}</Text>
          )}
        </View>
      </Link>
      <View style={styles.rule} />
      <View style={[styles.footer, dimmed]}>
        <Pressable
          onPress={props.onRemoveFromWishlist}
          disabled={disabled}
          hitSlop={2}
          role="button"
          aria-label={`Remove from wishlist: ${name}`}
          style={({ pressed }) => [styles.round, half, pressed && styles.half]}
        >
          <Icons.Delete width={20} height={20} />
        </Pressable>
        <Pressable
          onPress={props.onManageWishlists}
          disabled={disabled}
          hitSlop={2}
          role="button"
          aria-label={`Move: ${name}`}
          style={({ pressed }) => [styles.pill, styles.move, half, pressed && styles.half]}
        >
          <Text weight="700" style={styles.caption}>
            Move
          </Text>
        </Pressable>
        <Pressable
          onPress={props.onAddToTrolley}
          disabled={disabled || !inStock}
          hitSlop={2}
          role="button"
          aria-label={`${inStock ? 'Add to Trolley' : 'Sold Out'}: ${name}`}
          style={({ pressed }) => [
            styles.pill,
            styles.add,
            inStock ? styles.buyable : styles.soldOut,
            half,
            pressed && styles.half,
          ]}
        >
          {inStock && <Icons.Cart width={20} height={20} />}
          <Text weight="700" style={styles.caption}>
            {inStock ? 'Add to Trolley' : 'Sold Out'}
          </Text>
        </Pressable>
      </View>
      <Sash {...props} />
    </View>
  );
}

/**
 * Draws the sash in one of two forms, or nothing without a title. The card asks the same
 * `sashTitleOf` whether to make room at the top, so the space and the sash come and go together.
 */
function Sash(props: ProductCardContent) {
  const { isIntelligentSashEnabled, sashColor = colours.surface } = props;
  const title = sashTitleOf(props);
  if (!title) return null;
  // Here the colour goes to the tile's own sash view; in the strip below it fills the background
  // behind the title.
  if (isIntelligentSashEnabled) {
    return (
      <View style={styles.badge}>
        <ProductTileSashView sashTitle={title} sashColor={sashColor} />
      </View>
    );
  }
  return (
    <View style={[styles.strip, { backgroundColor: sashColor }]}>
      <Text weight="700" numberOfLines={1} style={styles.stripText}>
        {title}
      </Text>
    </View>
  );
}

/**
 * With a sash the body starts at 28, clear of the strip, which ends at 18, and of the badge, which
 * ends at 4 + 20 = 24. Both forms ignore touches, so a press on them reaches the link beneath.
 * Buttons are 40 high and their hit slop of 2 on each side makes 44; the gap of 8 keeps
 * neighbouring touch areas apart. Spare footer width goes mostly to the trolley button, as Move
 * stops growing at 80.
 */
const styles = StyleSheet.create({
  card: { borderRadius: 6, backgroundColor: colours.surface },
  body: { flexDirection: 'row', gap: 12, paddingTop: 12, paddingHorizontal: 12, paddingBottom: 10 },
  belowSash: { paddingTop: 28 },
  dimmed: { opacity: 0.6 },
  half: { opacity: 0.5 },
  picture: { width: 88, height: 88 },
  details: { flex: 1, minWidth: 0, gap: 2 },
  name: { fontSize: 14, lineHeight: 19, color: colours.text },
  small: { fontSize: 12, lineHeight: 16, color: '#666' },
  priceLine: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  price: { fontSize: 20, lineHeight: 26, color: colours.text },
  inStock: { fontSize: 12, lineHeight: 16, color: '#007A3D' },
  saving: { fontSize: 12, lineHeight: 16, color: colours.promotion },
  rule: { height: 1, backgroundColor: colours.border },
  footer: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 10 },
  round: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: '#F2F2F2',
  },
  pill: {
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderRadius: 20,
  },
  move: { flexGrow: 1, maxWidth: 80, paddingHorizontal: 10, borderWidth: 1, borderColor: colours.text },
  add: { flexGrow: 4, paddingHorizontal: 10 },
  buyable: { backgroundColor: colours.primary },
  soldOut: { backgroundColor: '#d7dbe2' },
  caption: { fontSize: 14, lineHeight: 18, color: colours.text },
  badge: { position: 'absolute', top: 4, left: 8, height: 20, backgroundColor: colours.surface, pointerEvents: 'none' },
  strip: {
    position: 'absolute',
    top: 0,
    left: 0,
    height: 18,
    maxWidth: '60%',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderTopLeftRadius: 6,
    borderBottomRightRadius: 6,
    pointerEvents: 'none',
  },
  stripText: { fontSize: 10, lineHeight: 14, color: colours.surface },
});
