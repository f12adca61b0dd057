import { Pressable, StyleSheet, View } from 'react-native';
import type { OrderSummary } from '@/orders/records';
import { formatAmount, statusColour } from '@/orders/orderLooks';
import { useAppSize } from '@/ui/appSize';
import { SectionedPager } from '@/ui/SectionedPager';
import { Text } from '@/ui/Text';
import { colours, NARROW, radii, spacing, textSizes } from '@/ui/theme';

interface CurrentOrdersProps {
  orders: readonly OrderSummary[];
  height: number;
  onOpen: (code: string) => void;
}

const DOTS = {
  size: 6,
  activeSize: 12,
  borderRadius: 3,
  inactiveColor: '#E8EAEE',
  activeColor: '#BCBCBC',
};

/** Orders that are on their way, one at a time. */
export function CurrentOrders({ orders, height: given, onOpen }: CurrentOrdersProps) {
  // On a narrow phone the number and the status get lines of their own.
  const height = useAppSize().width < NARROW ? given + 18 : given;
  return (
    <View style={[styles.box, { height }]}>
      <SectionedPager key={orders.length} swipeDirection="BOTH" paginator={DOTS}>
        {orders.map(
          (order) =>
            function section() {
              return <CurrentOrder order={order} height={height - 14} onOpen={onOpen} />;
            },
        )}
      </SectionedPager>
    </View>
  );
}

interface CurrentOrderProps extends Pick<CurrentOrdersProps, 'height' | 'onOpen'> {
  order: OrderSummary;
}

function CurrentOrder({ order, height, onOpen }: CurrentOrderProps) {
  return (
    <Pressable role="button" onPress={() => onOpen(order.code)} style={[styles.order, { height }]}>
      <View style={styles.line}>
        <Text weight="700" style={styles.title}>
          My current order
        </Text>
        <Text style={styles.text}>{`#${order.code}`}</Text>
      </View>
      <Text style={styles.text}>{`Date: ${order.date}`}</Text>
      <View style={styles.line}>
        <Text weight="700" style={styles.title}>{`R ${formatAmount(order.amount)}`}</Text>
        <Text weight="700" style={[styles.text, { color: statusColour(order.statusValue) }]}>
          {order.status}
        </Text>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  box: { width: '66%' },
  order: {
    justifyContent: 'space-between',
    paddingVertical: spacing.s,
    paddingHorizontal: spacing.m,
    borderRadius: radii.m,
    backgroundColor: colours.page,
  },
  line: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: spacing.s },
  title: { fontSize: textSizes.body, color: colours.text },
  text: { fontSize: textSizes.small, color: colours.text },
});
