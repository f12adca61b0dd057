/*
 * Draws a product as an upright card, for lists, carousels and orders alike. The rules in
 * `tileRules` first decide what there is to show, and the markup then only leaves out what is
 * absent. A link fills the whole card at the bottom of the stack; texts and sash above it let
 * touches through, while the heart and the trolley button take their own. The link also speaks for
 * the card, since the texts are hidden from screen readers.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { DefaultImage } from '@/ui/DefaultImage';
import { Icons } from '@/ui/icons/Icons';
import { Link } from '@/ui/Link';
import { Text } from '@/ui/Text';
import { colours, TOUCH_TARGET } from '@/ui/theme';
import BkwProductTileComponent from '../BkwProductTileComponent';
import { type TileProps, spokenTile } from './tileProps';
import { amountOf, dealMessageOf, inStock, pictureOf, ratingOf, sashTextOf, savingOf, shownName } from '../tileRules';
import { SavingLine, TileSash } from './TileSash';
import { OnlineOnly, Price, QuantityBox, Rating } from './TileTexts';
import { WishlistHeart } from './WishlistHeart';

interface TileCardProps extends TileProps {
  /**
   * When true, stock, saving and deal are ignored and the trolley button is left out. The sash and
   * the quantity box depend on `qty` instead.
   */
  isOrder: boolean;
  /** Absent: the card fills its cell. */
  width?: number;
}

export function TileCard(props: TileCardProps) {
  const { item, qty, orderValue, isOrder, isPLP, intelligent, width } = props;
  // Today's stock and offers say nothing of what was bought.
  const isAvailable = isOrder || inStock(item);
  // A quantity takes the sash's place. The test is for truth, so 0 counts as no quantity.
  const sash = qty ? undefined : sashTextOf(item, intelligent);
  // Undefined too where the classic sash already names the amount: 'On Promotion' with 12.5 reads
  // 'Save R 12.50' there and gets no second line.
  const saving = isOrder ? undefined : savingOf(item);
  // May be an empty string, for a deal without a message. It is compared with undefined below so
  // that such a deal is still drawn.
  const deal = isOrder ? undefined : dealMessageOf(item, intelligent);
  const rating = ratingOf(item);
  // Order matters here: later children lie above earlier ones, so the link has to come first or it
  // would cover the heart and the trolley button. `orderValue` wins over today's price whenever it
  // is given.
  return (
    <View style={[styles.card, width ? { width } : styles.cell, !isPLP && styles.apart, !isAvailable && styles.faded]}>
      <Link
        onPress={props.onPress}
        aria-label={spokenTile(props)}
        style={({ pressed }) => [StyleSheet.absoluteFill, styles.corners, pressed && styles.pressed]}
      />
      <View style={styles.texts} aria-hidden>
        <DefaultImage source={pictureOf(item, props.newTvLicence)} style={styles.picture} contentFit="contain" />
        <View style={[styles.row, styles.controls]}>
          {qty ? <QuantityBox quantity={qty} /> : item.availableOnlineOnly && <OnlineOnly />}
          {!qty && !isAvailable && (
            <Text weight="700" style={styles.soldOut}>
              Sold Out
            </Text>
          )}
        </View>
        <Text numberOfLines={2} style={styles.name}>
          {shownName(item)}
        </Text>
        <View style={[styles.row, styles.prices]}>
          <Price amount={amountOf(orderValue ?? item.price?.formattedValue)} />
          {rating && <Rating text={rating} />}
        </View>
        {deal !== undefined && <BkwProductTileComponent message={deal} />}
        {saving && <SavingLine text={`Save R ${saving}`} intelligent={intelligent} />}
      </View>
      {sash && (
        <View style={[styles.sash, isPLP && styles.tight]} aria-hidden>
          <TileSash title={sash} colour={item.sashOverlay?.sashColour} intelligent={intelligent} isPLP={isPLP} />
        </View>
      )}
      {props.hasWishList && (
        <WishlistHeart
          item={item}
          source={props.source}
          searchTerm={props.searchTerm}
          style={[styles.heart, !isPLP && styles.heartApart]}
        />
      )}
      {!qty && !isOrder && isAvailable && (
        <Pressable
          onPress={props.onPressCart}
          role="button"
          aria-label={`Add to trolley: ${shownName(item)}`}
          style={({ pressed }) => [styles.cart, pressed && styles.pressed]}
        >
          <Icons.AddToCart />
        </Pressable>
      )}
    </View>
  );
}

/**
 * Sets both the picture's size and the trolley button's place: 7 + 148 - 8 = 147, so the button
 * starts 8 above the picture's lower edge.
 */
const PICTURE = 148;
const PADDING = 7;

/**
 * `cardHeightFor` relies on these sizes. Padding 14, picture 148, controls 38, name 24, prices 5 +
 * 20 and the outer margins 8 add up to its 257 for a plain card, so change them together. The sash
 * stops short of the heart's 20 wide icon: that one reaches 28 from the right edge against 36 for
 * the sash, or 20 against 24 with `isPLP`.
 */
const styles = StyleSheet.create({
  card: { flexGrow: 1, backgroundColor: colours.surface, borderRadius: 6 },
  corners: { borderRadius: 6 },
  cell: { width: '100%' },
  apart: { marginVertical: 4 },
  faded: { opacity: 0.6 },
  pressed: { backgroundColor: 'rgba(0, 0, 0, 0.05)' },
  texts: { padding: PADDING, alignItems: 'center', pointerEvents: 'none' },
  picture: { width: PICTURE, height: PICTURE },
  row: { width: '100%', flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  controls: { height: 38, gap: 4 },
  soldOut: { marginLeft: 'auto', fontSize: 10, lineHeight: 18, color: colours.text },
  name: { width: '100%', height: 24, fontSize: 10, lineHeight: 12, color: colours.text },
  prices: { marginTop: 5, gap: 16 },
  sash: { position: 'absolute', top: 0, left: 0, right: 36, flexDirection: 'row', pointerEvents: 'none' },
  tight: { right: 24 },
  heart: { position: 'absolute', top: 0, right: 0 },
  heartApart: { paddingTop: 4, paddingRight: 8 },
  cart: {
    position: 'absolute',
    top: PADDING + PICTURE - 8,
    right: 0,
    width: TOUCH_TARGET,
    height: TOUCH_TARGET,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: TOUCH_TARGET / 2,
  },
});
