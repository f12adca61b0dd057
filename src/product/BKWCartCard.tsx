/*
 * Draws a deal of the trolley as a single card. The first consumed entry gives a product code, by
 * which the helpers of trolleyDeal find the picture, name, sash and fulfilment among the cart
 * entries. The cart's modifications then decide between three outcomes: no card at all, a blocked
 * card with a warning, or a normal card with the pictures of the deal's products. The card changes
 * nothing in the trolley itself; deleting, viewing and editing are left to the caller's callbacks.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { drawerStackService } from '@/navigation/drawerStack';
import type { AppliedProductPromotion, CartEntry, ConsumedEntry, InvalidCartModification } from '@/cart/records';
import { useFlag } from '@/platform/useFlag';
import { DefaultImage } from '@/ui/DefaultImage';
import { Icons } from '@/ui/icons/Icons';
import { ProductTileSashView } from '@/ui/ProductTileSashView';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';
import BkwProductTileComponent from './BkwProductTileComponent';
import {
  checkBundleDeal,
  checkInvalidEntries,
  checkTVLicenceRequired,
  getFulfilmentDetails,
  getImages,
  getPrice,
  getProductImage,
  getProductName,
  getSashInfo,
  setQuantity,
} from './bundle/trolleyDeal';
import { FulfilmentLine } from './FulfilmentLine';
import { LineMessages } from './LineMessages';
import { getSashMessage } from './sashes';

/**
 * Passed on, so that getPrice can be imported from here as well as from trolleyDeal.
 */
export { getPrice };

export interface BKWCartCardProps {
  promo?: AppliedProductPromotion;
  /** The deal's place among the trolley's deals. */
  entry?: number;
  /**
   * Searched by product code for the name, picture, sash and fulfilment details.
   */
  entries?: readonly CartEntry[];
  /**
   * These decide whether the card is hidden or blocked. `invalidEntries` below has no part in that
   * and only supplies messages.
   */
  invalidCartEntries?: readonly InvalidCartModification[];
  /**
   * Drawn as the heading only while the intelligent sash is off. It also labels the card for
   * screen readers when the product has no name.
   */
  sashTitle?: string;
  /**
   * Stops deleting and editing; "View Deal" still works.
   */
  disabled?: boolean;
  /**
   * Receives the deal's consumed entries and the cart entries the card was given, with an empty
   * list for whichever is missing.
   */
  onDelete?: (consumed: readonly ConsumedEntry[], entries: readonly CartEntry[]) => void;
  onView?: (entry: number) => void;
  onDealEdit?: () => void;
  /** What is wrong with the deal, told below the card. */
  invalidEntries?: readonly { statusMessage?: string }[];
}

/** A bundle can't be bought without one of its products; a missing licence can still be added. */
export const isBrokenBundle = (
  promo: AppliedProductPromotion | undefined,
  modifications: readonly InvalidCartModification[] = [],
): boolean => {
  // A refused licence outweighs a missing product. In a bundle of A and B, A refused as "noStock"
  // makes it broken; if B is refused as "noTvLicence" as well, it is not, and the card stays to
  // show the licence warning.
  const consumed = promo?.consumedEntries ?? [];
  return (
    checkBundleDeal(promo) &&
    checkInvalidEntries(consumed, modifications) &&
    !checkTVLicenceRequired(consumed, modifications)
  );
};

/** A deal in the trolley, as one card for all of its products. */
export function BKWCartCard({
  promo,
  entry,
  entries = [],
  invalidCartEntries = [],
  sashTitle = '',
  disabled = false,
  onDelete,
  onView,
  onDealEdit,
  invalidEntries = [],
}: BKWCartCardProps) {
  // Both flags are read through a hook, so they stand above the early return: React needs the same
  // hooks in the same order at every draw.
  const intelligent = useFlag('isIntelligentSashEnabled');
  const showsFulfilment = useFlag('isNewCartMod');

  const consumed = promo?.consumedEntries ?? [];
  const isMissingItems = checkInvalidEntries(consumed, invalidCartEntries);
  const needsLicence = checkTVLicenceRequired(consumed, invalidCartEntries);
  // The trolley lists its products one by one.
  if (isBrokenBundle(promo, invalidCartEntries)) return null;

  // Broken bundles have already returned, so a blocked card means either a refused licence or
  // missing products in a deal that is not a bundle.
  const isBlocked = isMissingItems || needsLicence;
  const hasMessages = invalidEntries.length > 0;
  // One product stands for the whole deal. With no consumed entries the code is undefined and is
  // passed to the lookups as such.
  const code = consumed[0]?.productCode;
  const sash = getSashInfo(entries, code);
  const dealMessage = getSashMessage(sash, intelligent);
  const name = getProductName(entries, code);
  const count = setQuantity(consumed);

  // Made once because it has two possible places: in the header above the whole card when the
  // intelligent sash is on, otherwise beside the title in the right column. Only one of them is
  // drawn at a time.
  const viewDeal = (
    <Pressable
      onPress={() => {
        // Place 0 is the first deal, hence the comparison with undefined. Without a place the
        // press does nothing.
        if (entry !== undefined) onView?.(entry);
      }}
      role="button"
      aria-label="View Deal"
      hitSlop={12}
      style={({ pressed }) => [styles.view, pressed && styles.pressed]}
    >
      <Text weight="700" style={styles.viewText}>
        View Deal
      </Text>
      <Icons.ChevronRight width={18} />
    </Pressable>
  );

  // The frame gets its border for a blocked deal as well as for messages, but the raised look is
  // for messages alone. The warning takes the place of the other pictures, and when products are
  // missing and a licence is needed too, only the licence is told. getPrice is asked with 1 for
  // the price; 2 would give the saving.
  return (
    <View role="group" aria-label={name || sashTitle}>
      <View style={[styles.frame, (isBlocked || hasMessages) && styles.warned]}>
        {intelligent && (
          <View style={[styles.header, styles.headerAbove]}>
            <View style={styles.sash}>
              {!!sash?.title && <ProductTileSashView sashTitle={sash.title} sashColor={sash.colour} />}
            </View>
            {viewDeal}
          </View>
        )}
        <View style={[isBlocked && styles.blocked, !isBlocked && hasMessages && styles.raised]}>
          <View style={styles.row}>
            <View style={styles.left}>
              <Stack picture={getProductImage(entries, code)} />
              <Text style={styles.count}>
                {count} {count === 1 ? 'Item' : 'Items'} in deal
              </Text>
            </View>
            <View style={styles.right}>
              {!intelligent && (
                <View style={styles.header}>
                  <Text weight="700" numberOfLines={1} style={styles.title}>
                    {sashTitle}
                  </Text>
                  {viewDeal}
                </View>
              )}
              {!!name && (
                <Text numberOfLines={2} style={styles.name}>
                  {name}
                </Text>
              )}
              {showsFulfilment && <FulfilmentLine {...getFulfilmentDetails(entries, code)} />}
              <Text weight="700" style={styles.price}>
                R {getPrice(promo, 1)}
              </Text>
              {!!dealMessage && <BkwProductTileComponent message={dealMessage} />}
              <View style={styles.footer}>
                <Pressable
                  onPress={() => onDelete?.(consumed, entries)}
                  disabled={disabled}
                  role="button"
                  aria-label="Remove this deal"
                  hitSlop={5}
                  style={({ pressed }) => [styles.delete, pressed && styles.pressed]}
                >
                  <Icons.Delete width={16} height={16} />
                </Pressable>
                <Pressable
                  onPress={() => {
                    // The drawer closes before the caller is told, so a drawer that the caller
                    // opens in answer is not the one being closed.
                    drawerStackService.closeDrawer();
                    onDealEdit?.();
                  }}
                  disabled={disabled}
                  role="button"
                  aria-label="Edit this deal"
                  hitSlop={5}
                  style={({ pressed }) => [styles.edit, pressed && styles.pressed]}
                >
                  <Text weight="700" style={styles.editText}>
                    Edit this deal
                  </Text>
                </Pressable>
              </View>
            </View>
          </View>
          {isBlocked ? (
            <Text style={styles.warning}>
              {needsLicence ? 'TV licence required' : 'Some of the items in this deal are no longer available'}
            </Text>
          ) : (
            <OtherPictures pictures={getImages(consumed, entries)} />
          )}
        </View>
      </View>
      <LineMessages notes={invalidEntries} style={styles.messages} />
    </View>
  );
}

export default BKWCartCard;

/** The first product in front of two more cards. */
function Stack({ picture }: { picture: string | undefined }) {
  // Later children cover earlier ones, so the order runs from the farthest card to the veil, which
  // tints the picture and must stay last.
  return (
    <View style={styles.stack}>
      <View style={[styles.layer, styles.farLayer]} />
      <View style={[styles.layer, styles.nearLayer]} />
      <DefaultImage source={{ uri: picture }} contentFit="contain" style={styles.picture} />
      <View style={[styles.picture, styles.veil]} />
    </View>
  );
}

/**
 * Nothing is drawn for an empty list, since the row would still add its bottom padding. The place
 * serves as key because the same picture may occur twice.
 */
function OtherPictures({ pictures }: { pictures: readonly string[] }) {
  if (pictures.length === 0) return null;
  return (
    <View style={styles.pictures}>
      {pictures.map((uri, index) => (
        <View key={index}>
          <DefaultImage source={{ uri }} contentFit="contain" style={styles.smallPicture} />
          <View style={[styles.smallPicture, styles.veil]} />
        </View>
      ))}
    </View>
  );
}

/**
 * Shared by the border of a warned card and the ground behind the warning text.
 */
const DARK = '#323232';
/**
 * The frame, the panels inside it and the message strip share this radius so that their corners
 * line up.
 */
const CORNER = 6;
/**
 * Side of the main picture and height of the cards behind it.
 */
const SIDE = 88;
/** How far each card of the stack shows above the one in front of it. */
const SHOWING = 8;

/**
 * The stack is 88 + 2 * 8 = 104 high. The far card starts at 0 and is 88 - 32 = 56 wide, the near
 * one starts at 8 and is 72 wide, and the picture fills the lowest 88. The message strip slides 12
 * up behind the card, with zIndex -1, and adds the same 12 to its top padding so that its text
 * stays clear; change both together. The row has its own light ground, so a blocked card shows
 * dark only around the warning.
 */
const styles = StyleSheet.create({
  frame: { borderRadius: CORNER, backgroundColor: colours.surface, overflow: 'hidden' },
  warned: { borderWidth: 1, borderColor: DARK },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.s },
  headerAbove: { paddingHorizontal: spacing.m, paddingTop: spacing.m },
  sash: { flexShrink: 1, alignItems: 'flex-start' },
  view: { flexDirection: 'row', alignItems: 'center' },
  viewText: { fontSize: textSizes.small, lineHeight: 18, color: colours.text },
  blocked: { borderRadius: CORNER, backgroundColor: DARK },
  raised: {
    borderRadius: CORNER,
    backgroundColor: colours.surface,
    boxShadow: '0 2px 6px rgba(0, 0, 0, 0.15)',
  },
  row: {
    flexDirection: 'row',
    gap: spacing.m,
    padding: spacing.m,
    borderRadius: CORNER,
    backgroundColor: colours.surface,
  },
  left: { alignItems: 'center', gap: spacing.s },
  stack: { width: SIDE, height: SIDE + 2 * SHOWING, justifyContent: 'flex-end' },
  layer: { position: 'absolute', height: SIDE, borderRadius: 12 },
  farLayer: { top: 0, left: SHOWING * 2, right: SHOWING * 2, backgroundColor: '#B7DB7F' },
  nearLayer: { top: SHOWING, left: SHOWING, right: SHOWING, backgroundColor: colours.deal },
  picture: { width: SIDE, height: SIDE, borderRadius: 12, backgroundColor: colours.surface },
  veil: { position: 'absolute', bottom: 0, backgroundColor: 'rgba(0, 0, 0, 0.07)' },
  count: { fontSize: textSizes.caption, lineHeight: 16, color: colours.text },
  right: { flex: 1, gap: spacing.xs },
  title: { flexShrink: 1, fontSize: textSizes.body, lineHeight: 18, color: colours.text },
  name: { fontSize: textSizes.body, lineHeight: 18, color: colours.text },
  price: { fontSize: 18, lineHeight: 24, color: colours.text },
  footer: {
    height: 35,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: spacing.xs,
  },
  delete: {
    width: 35,
    height: 35,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.round,
    backgroundColor: '#F2F2F2',
  },
  edit: {
    height: 35,
    justifyContent: 'center',
    paddingHorizontal: spacing.l,
    borderRadius: radii.round,
    backgroundColor: colours.text,
  },
  editText: { fontSize: textSizes.small, lineHeight: 16, color: colours.surface },
  pressed: { opacity: 0.5 },
  pictures: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 15,
    paddingHorizontal: spacing.m,
    paddingBottom: spacing.m,
  },
  smallPicture: { width: 60, height: 60, borderRadius: 12 },
  warning: {
    paddingHorizontal: spacing.m,
    paddingVertical: spacing.s,
    fontSize: textSizes.small,
    lineHeight: 16,
    color: colours.surface,
  },
  messages: {
    marginTop: -12,
    zIndex: -1,
    paddingTop: 12 + spacing.s,
    borderBottomLeftRadius: CORNER,
    borderBottomRightRadius: CORNER,
  },
});
