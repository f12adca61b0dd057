import { StyleSheet, View } from 'react-native';
import { WAITING_COLOUR } from '@/orders/orderLooks';
import { IMAGES } from '@/platform/images';
import { DefaultImage } from '@/ui/DefaultImage';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes, TOUCH_TARGET } from '@/ui/theme';
import { OptionsButton } from '../OptionsButton';
import { ReorderButton } from '../ReorderButton';
import { itemCount } from './orderRules';

interface OrderDetailCardProps {
  price: string;
  date: string;
  quantity: number;
  status: string;
  onOptions: () => void;
  onReorder?: () => void;
  reorderEnabled?: boolean;
  isReordering?: boolean;
  isReorderDisabled?: boolean;
}

const STATUS_COLOURS = new Map([
  ['Processing', '#F2C94C'],
  ['Awaiting Payment', WAITING_COLOUR],
  ['Syncing', WAITING_COLOUR],
  ['Cancelled', colours.error],
]);

/** The whole order at a glance. */
export function OrderDetailCard(props: OrderDetailCardProps) {
  const { price, date, quantity, status, onOptions, onReorder } = props;
  return (
    <View style={styles.card}>
      <View style={styles.top}>
        <View style={styles.facts}>
          <Text weight="700" style={styles.price}>{`R ${price}`}</Text>
          <Text style={styles.text}>
            <Text style={styles.label}>Date:</Text> {date}
          </Text>
          <View style={styles.row}>
            <Text weight="700" style={[styles.text, { color: STATUS_COLOURS.get(status) ?? colours.selected }]}>
              {status}
            </Text>
            {status === 'Completed' ? (
              <Icons.CheckO width={18} height={18} color={colours.selected} />
            ) : (
              <Icons.Hourglass width={18} height={18} color={colours.text} />
            )}
          </View>
        </View>
        <OptionsButton onPress={onOptions} />
      </View>
      <View style={[styles.row, styles.bottom]}>
        <DefaultImage source={IMAGES.TELVO_LOGO_BARS} style={styles.logo} />
        <Text style={[styles.text, styles.count]}>{itemCount(quantity)}</Text>
        {props.reorderEnabled === true && onReorder && (
          <ReorderButton isLoading={props.isReordering} isDisabled={props.isReorderDisabled} onPress={onReorder} />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: spacing.l, gap: spacing.s, borderRadius: radii.l, backgroundColor: colours.surface },
  top: { flexDirection: 'row', alignItems: 'flex-start' },
  facts: { flex: 1, gap: 6 },
  price: { fontSize: textSizes.display, color: colours.text },
  text: { fontSize: textSizes.body, lineHeight: 20, color: colours.text },
  label: { color: colours.textMuted },
  row: { minHeight: 20, flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  bottom: { minHeight: TOUCH_TARGET },
  logo: { width: 20, height: 20, borderRadius: 10 },
  count: { flex: 1 },
});
