/*
 * Draws a product as a full-width row: picture on the left, price, name and rating beside it, and
 * a labelled button below them. As on the card, a link lies under everything and speaks for the
 * tile. The wrappers above it pass touches on, so a tap beside the button or the heart still opens
 * the product. There is no order mode here: stock, saving and deal are always those of the item,
 * and the button stays in place when the product is sold out.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { DefaultImage } from '@/ui/DefaultImage';
import { Icons } from '@/ui/icons/Icons';
import { Link } from '@/ui/Link';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import BkwProductTileComponent from '../BkwProductTileComponent';
import { type TileProps, spokenTile } from './tileProps';
import {
  amountOf,
  dealMessageOf,
  hasUnitsToChoose,
  inStock,
  pictureOf,
  ratingOf,
  sashTextOf,
  savingOf,
  shownName,
  wasPriceOf,
} from '../tileRules';
import { SavingLine, TileSash } from './TileSash';
import { OnlineOnly, Price, QuantityBox, Rating, WasPrice } from './TileTexts';
import { WishlistHeart } from './WishlistHeart';

export function TileRow(props: TileProps) {
  const { item, qty, orderValue, isPLP, intelligent } = props;
  // Drives the label, the faded look and the disabled button together.
  const isAvailable = inStock(item);
  // Left out once there is a quantity, which is then shown among the texts.
  const sash = qty ? undefined : sashTextOf(item, intelligent);
  const saving = savingOf(item);
  // An empty message still means a deal, so only undefined hides the line.
  const deal = dealMessageOf(item, intelligent);
  const rating = ratingOf(item);
  // Present only if the regular price differs from the current one: 12 against 15.50 gives rand
  // '15' and cents '50', while equal prices give nothing.
  const wasPrice = wasPriceOf(item);
  // Sold out is asked first, so a product with units to choose does not offer them when there is
  // no stock. The markup compares this text with 'Add' to pick the trolley icon and the button's
  // width, and screen readers hear it before the name; a new wording must be changed in those
  // comparisons too.
  const label = !isAvailable ? 'Sold Out' : hasUnitsToChoose(item) ? 'Choose options' : 'Add';
  // The heart comes last in the columns so that it lies over the picture and gets its own taps.
  // `orderValue`, when given, replaces the item's price, but the regular price beside it still
  // comes from the item.
  return (
    <View style={[styles.tile, !isAvailable && styles.faded]}>
      <Link
        onPress={props.onPress}
        aria-label={spokenTile(props)}
        style={({ pressed }) => [StyleSheet.absoluteFill, styles.corners, pressed && styles.pressed]}
      />
      {sash && (
        <View style={styles.sash} aria-hidden>
          <TileSash title={sash} colour={item.sashOverlay?.sashColour} intelligent={intelligent} isPLP={isPLP} />
        </View>
      )}
      <View style={styles.columns}>
        <View style={styles.pictureColumn} aria-hidden>
          <DefaultImage source={pictureOf(item, props.newTvLicence)} style={styles.picture} contentFit="contain" />
        </View>
        <View style={styles.facts}>
          <View style={styles.texts} aria-hidden>
            <View style={styles.prices}>
              <Price amount={amountOf(orderValue ?? item.price?.formattedValue)} />
              {wasPrice && <WasPrice amount={wasPrice} />}
            </View>
            {saving && <SavingLine text={`You save R ${saving}`} intelligent={intelligent} isRow />}
            <Text numberOfLines={2} style={styles.name}>
              {shownName(item)}
            </Text>
            {/* Ratings come later than their products, and must not move the list. */}
            <View style={styles.rating}>{rating && <Rating text={rating} />}</View>
            {deal !== undefined && <BkwProductTileComponent message={deal} />}
            {qty ? <QuantityBox quantity={qty} /> : item.availableOnlineOnly && <OnlineOnly />}
          </View>
          <Pressable
            onPress={props.onPressCart}
            disabled={!isAvailable}
            role="button"
            aria-label={`${label}: ${shownName(item)}`}
            aria-disabled={!isAvailable}
            hitSlop={6}
            style={({ pressed }) => [
              styles.button,
              label === 'Add' ? styles.narrow : styles.wide,
              !isAvailable && styles.off,
              pressed && styles.buttonPressed,
            ]}
          >
            {label === 'Add' && <Icons.Cart width={16} height={16} color={colours.text} style={styles.cart} />}
            <Text weight="700" style={[styles.label, !isAvailable && styles.labelOff]}>
              {label}
            </Text>
          </Pressable>
        </View>
        {props.hasWishList && (
          <WishlistHeart item={item} source={props.source} searchTerm={props.searchTerm} style={styles.heart} />
        )}
      </View>
    </View>
  );
}

/**
 * The heart's place follows from it: 8 + 112 - 44 = 76, so a square 44 wide ends at 120, the
 * picture's right edge. The heart takes its real width from `TOUCH_TARGET`, so keep the 44 in step
 * with that.
 */
const PICTURE = 112;

/**
 * The sash is in the flow here, not laid over the tile as on the card, so it pushes the columns
 * down. `box-none` lets a wrapper's children be touched but not the wrapper itself; with `none` on
 * `facts` the button would be dead. The button is 32 high, and its `hitSlop` of 6 on each side
 * brings the touch area to 44.
 */
const styles = StyleSheet.create({
  tile: { width: '100%', marginTop: 8, borderRadius: 6, backgroundColor: colours.surface },
  corners: { borderRadius: 6 },
  faded: { opacity: 0.6 },
  pressed: { backgroundColor: 'rgba(0, 0, 0, 0.05)' },
  sash: { flexDirection: 'row', pointerEvents: 'none' },
  columns: { flexDirection: 'row', padding: 8, gap: 12, pointerEvents: 'box-none' },
  pictureColumn: { width: PICTURE, pointerEvents: 'none' },
  picture: { width: PICTURE, height: PICTURE },
  heart: { position: 'absolute', top: 8, left: 8 + PICTURE - 44, paddingTop: 3 },
  facts: { flex: 1, justifyContent: 'space-between', alignItems: 'flex-start', pointerEvents: 'box-none' },
  texts: { width: '100%', alignItems: 'flex-start', pointerEvents: 'none' },
  prices: { flexDirection: 'row' },
  name: { fontSize: 14, lineHeight: 20, color: '#242424', marginBottom: 4 },
  rating: { minHeight: 16 },
  button: {
    height: 32,
    marginTop: 8,
    borderRadius: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#FFDE00',
  },
  narrow: { width: 92 },
  wide: { width: 125 },
  off: { backgroundColor: '#F2F2F2' },
  buttonPressed: { opacity: 0.6 },
  cart: { marginRight: 8 },
  label: { fontSize: 14, lineHeight: 20, color: '#0F0F0F' },
  labelOff: { opacity: 0.5 },
});
