import { Image, Pressable, StyleSheet, View } from 'react-native';
import { IMAGES } from '@/platform/images';
import { useFlag } from '@/platform/useFlag';
import BkwProductTileComponent from '@/product/BkwProductTileComponent';
import { FulfilmentLine } from '@/product/FulfilmentLine';
import { LineMessages } from '@/product/LineMessages';
import { DefaultImage } from '@/ui/DefaultImage';
import { Icons } from '@/ui/icons/Icons';
import { Link } from '@/ui/Link';
import { ProductTileSashView } from '@/ui/ProductTileSashView';
import { QuantitySelector } from '@/ui/form/QuantitySelector';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import { useHeart } from '@/wishlist/useHeart';
import type { EntryNote } from '../records';
import type { Sash } from './trolleyRows';

export interface CartCardProps {
  productCode: string;
  formattedProductName: string;
  productImage: string;
  productPrice: number;
  quantity: number;
  sash: Sash;
  invalidEntries?: readonly EntryNote[];
  /** The quantity can't be changed now, nor the line removed. */
  disabled: boolean;
  /** A TV-licence fee, which is the platform's to add and remove. */
  isAdminArticle: boolean;
  showTVLicenseImage: boolean;
  isOnlineOnly: boolean;
  bkwMessage: string;
  forCollection?: boolean;
  forDelivery?: boolean;
  fulfilmentDurationDescription?: string;
  openPDP: () => void;
  removeItemFromCart: () => void;
  /** On each tap. */
  onQuantity: (quantity: number) => void;
  /** False when the lists stay as they are. */
  moveToWishList: (isWished: boolean) => Promise<boolean>;
}

/** One product in the trolley. */
export function CartCard(props: CartCardProps) {
  const { formattedProductName, invalidEntries = [], disabled, isAdminArticle, bkwMessage } = props;
  const isNewCartMod = useFlag('isNewCartMod');
  const isIntelligent = useFlag('isIntelligentSashEnabled');
  const isInvalid = invalidEntries.length > 0;
  return (
    <View role="group" aria-label={formattedProductName} style={[styles.card, isInvalid && styles.invalid]}>
      <View style={[styles.product, isIntelligent ? styles.growing : styles.fixed, isInvalid && styles.dimmed]}>
        <Link
          onPress={props.openPDP}
          aria-label={[formattedProductName, props.sash.title].filter(Boolean).join(', ')}
          style={styles.pictureColumn}
        >
          <SashLine sash={props.sash} isIntelligent={isIntelligent} />
          {props.showTVLicenseImage ? (
            <Image source={IMAGES.LINK_TV_LICENCE.TVLicenseImage} resizeMode="contain" style={styles.picture} />
          ) : (
            <DefaultImage source={{ uri: props.productImage }} contentFit="contain" style={styles.picture} />
          )}
        </Link>
        <View style={styles.details}>
          <Text numberOfLines={2} style={styles.name}>
            {formattedProductName}
          </Text>
          {isNewCartMod && (
            <FulfilmentLine
              forDelivery={props.forDelivery}
              forCollection={props.forCollection}
              fulfilmentDurationDescription={props.fulfilmentDurationDescription}
            />
          )}
          <Text style={styles.small}>{props.isOnlineOnly ? 'Available online only' : ''}</Text>
          <Text weight="700" style={styles.price}>
            R {props.productPrice.toFixed(2)}
          </Text>
          {!!bkwMessage && <BkwProductTileComponent message={bkwMessage} />}
        </View>
      </View>
      {isInvalid && <View style={styles.rule} />}
      <View style={styles.footer}>
        {!isAdminArticle && (
          <>
            <Pressable
              onPress={props.removeItemFromCart}
              disabled={disabled}
              hitSlop={4}
              role="button"
              aria-label={`Remove from trolley: ${formattedProductName}`}
              style={({ pressed }) => [styles.round, pressed && styles.pressed]}
            >
              <Icons.Delete width={20} height={20} color={disabled ? '#d7dbe2' : colours.text} />
            </Pressable>
            <Heart {...props} />
            <View style={styles.quantity}>
              <QuantitySelector
                min={0}
                initialQuantity={props.quantity}
                disabled={disabled}
                onChange={props.onQuantity}
              />
            </View>
          </>
        )}
      </View>
      <LineMessages notes={invalidEntries} style={styles.messages} />
    </View>
  );
}

function SashLine({ sash: { title, colour }, isIntelligent }: { sash: Sash; isIntelligent: boolean }) {
  if (isIntelligent) {
    return title ? (
      <View style={styles.badge}>
        <ProductTileSashView sashTitle={title} sashColor={colour} />
      </View>
    ) : null;
  }
  return (
    <View style={[styles.strip, { backgroundColor: title ? colour : colours.surface }]}>
      <Text weight="700" numberOfLines={1} style={styles.stripText}>
        {title}
      </Text>
    </View>
  );
}

function Heart({
  productCode,
  formattedProductName,
  moveToWishList,
}: Pick<CartCardProps, 'productCode' | 'formattedProductName' | 'moveToWishList'>) {
  const [isFilled, show] = useHeart(productCode);
  const press = async () => {
    show(!isFilled);
    if (!(await moveToWishList(!isFilled))) show();
  };
  return (
    <Pressable
      onPress={() => void press()}
      hitSlop={4}
      role="button"
      aria-label={`${isFilled ? 'Remove from wishlist' : 'Add to wishlist'}: ${formattedProductName}`}
      style={({ pressed }) => [styles.round, pressed && styles.pressed]}
    >
      {isFilled ? (
        <Icons.WishlistActive width={20} height={20} color={colours.error} />
      ) : (
        <Icons.Wishlist width={20} height={20} color="#737373" />
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 6, backgroundColor: colours.surface, overflow: 'hidden' },
  invalid: { borderWidth: 1, borderColor: '#323232' },
  product: { flexDirection: 'row', gap: 12, paddingTop: 8, paddingHorizontal: 10 },
  growing: { minHeight: 108 },
  fixed: { height: 108 },
  dimmed: { opacity: 0.6 },
  pictureColumn: { width: 88, alignItems: 'center' },
  picture: { width: 88, height: 88 },
  badge: { marginBottom: 4, alignSelf: 'flex-start' },
  strip: { width: '100%', height: 18, paddingHorizontal: 4, borderRadius: 4, justifyContent: 'center' },
  stripText: { fontSize: 10, textAlign: 'center', color: colours.surface },
  details: { flex: 1, minWidth: 0 },
  name: { fontSize: 14, lineHeight: 19, color: colours.text },
  small: { minHeight: 16, fontSize: 12, lineHeight: 16, color: '#666' },
  price: { fontSize: 20, lineHeight: 26, color: colours.text, fontVariant: ['tabular-nums'] },
  rule: { height: 1, marginTop: 8, backgroundColor: '#323232' },
  footer: { height: 55, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 10 },
  round: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: '#F2F2F2',
  },
  pressed: { opacity: 0.4 },
  quantity: { marginLeft: 'auto' },
  messages: { gap: 8 },
});
