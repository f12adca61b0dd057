import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { isTvLicenceFee } from '@/product/tvLicenceProducts';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes, TOUCH_TARGET } from '@/ui/theme';
import { formatAmount, statusColour } from '../orderLooks';
import type { OrderRow } from '../records';
import { OptionsButton } from './OptionsButton';
import { OrderImage } from './OrderImage';
import { ReorderButton } from './ReorderButton';

interface OrderEntryProps {
  order: OrderRow;
  styles?: StyleProp<ViewStyle>;
  onOptions?: (code: string) => void;
  /** Opens the order. */
  onLoad?: (code: string) => void;
  onReorder?: (code: string) => void;
  images?: string[];
  /** In the order of `images`. */
  productCodes?: string[];
  reorderEnabled?: boolean;
  isReordering?: boolean;
  isReorderDisabled?: boolean;
}

const TILES = 4;

/** One order in a list of orders or of returns. */
export function OrderEntry(props: OrderEntryProps) {
  const { order, onOptions, onLoad, onReorder, images, productCodes = [] } = props;
  const { code, date, status, statusValue, amount } = order;
  return (
    <View role="group" aria-label={`Order #${code}`} style={[styles.card, props.styles]}>
      <View style={styles.heading}>
        <View style={styles.grow}>
          <Text weight="700" style={styles.code}>{`#${code}`}</Text>
          <Text style={styles.date}>{`Date: ${date}`}</Text>
        </View>
        {onOptions && <OptionsButton onPress={() => onOptions(code)} />}
      </View>
      <Pressable
        role="button"
        aria-label={`${status}, open order #${code}`}
        onPress={() => onLoad?.(code)}
        style={({ pressed }) => pressed && styles.pressed}
      >
        <View style={[styles.row, styles.statusRow]}>
          <Text weight="700" style={[styles.status, { color: statusColour(statusValue) }]}>
            {status}
          </Text>
          <Icons.ArrowRightO width={24} height={24} />
        </View>
        {images && <Pictures images={images} productCodes={productCodes} />}
      </Pressable>
      <View style={styles.row}>
        <Text weight="700" style={styles.amount}>{`R ${formatAmount(amount)}`}</Text>
        {props.reorderEnabled === true && onReorder && (
          <ReorderButton
            isLoading={props.isReordering}
            isDisabled={props.isReorderDisabled}
            onPress={() => onReorder(code)}
          />
        )}
      </View>
    </View>
  );
}

/** Up to four; of more, the last tile counts those that are not shown. */
function Pictures({ images, productCodes }: { images: string[]; productCodes: string[] }) {
  const shown = images.length > TILES ? images.slice(0, TILES - 1) : images;
  return (
    <View style={styles.pictures}>
      {shown.map((url, index) => (
        <View key={index} style={styles.place}>
          <View style={styles.tile}>
            <OrderImage url={url} showTVLicenseImage={isTvLicenceFee(productCodes[index])} style={styles.picture} />
          </View>
        </View>
      ))}
      {shown.length < images.length && (
        <View style={styles.place}>
          <View style={styles.tile}>
            <Text weight="700" style={styles.more}>{`+${images.length - shown.length}`}</Text>
          </View>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: 10, gap: 5, borderRadius: radii.l, backgroundColor: colours.surface },
  heading: { flexDirection: 'row', alignItems: 'flex-start' },
  grow: { flex: 1, gap: spacing.xs },
  code: { fontSize: textSizes.body, color: colours.textMuted },
  date: { fontSize: textSizes.small, color: colours.textMuted },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  statusRow: { minHeight: TOUCH_TARGET },
  status: { flex: 1, fontSize: textSizes.title },
  pressed: { opacity: 0.6 },
  pictures: { flexDirection: 'row', marginRight: -10, marginVertical: 5, paddingBottom: 5 },
  place: { width: '25%', paddingRight: 10 },
  tile: {
    height: 74,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: '#E5F1FF',
    borderRadius: radii.m,
  },
  picture: { width: 71, height: 66, maxWidth: '100%' },
  more: { fontSize: textSizes.title, color: colours.text },
  amount: { fontSize: textSizes.heading, color: colours.text },
});
