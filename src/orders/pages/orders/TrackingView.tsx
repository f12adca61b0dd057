import { ScrollView, StyleSheet, View } from 'react-native';
import type { DeliveryGroup } from '@/orders/records';
import { useFlag } from '@/platform/useFlag';
import { ProductTile } from '@/product/ProductTile';
import { Button } from '@/ui/Button';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';
import { groupTitle, type GroupType, itemCount, orderValueOf, type PlacedGroup, progressOf } from './orderRules';
import { SheetHeading } from './SheetHeading';
import { TrackingList } from './TrackingList';

interface TrackingViewProps {
  place: PlacedGroup;
  /** The group as the tracking tells it; nothing until that has come. */
  tracked?: DeliveryGroup;
  onHelp: () => void;
  onClose: () => void;
}

/** What is in one delivery or pickup, and how far it has come. */
export function TrackingView({ place, tracked = {}, onHelp, onClose }: TrackingViewProps) {
  const hasPersonalDiscounts = useFlag('isStaffAndPensionerDiscountEnabled');
  const title = groupTitle(place);
  const goods = tracked.entries?.filter(({ orderEntry }) => orderEntry?.product);
  return (
    <>
      <SheetHeading title={title} onClose={onClose} />
      <ScrollView style={styles.scroll} contentContainerStyle={styles.content}>
        <View style={[styles.panel, styles.row]}>
          <Fact name={title} value={itemCount(place.quantity)} />
          <Fact name="Status" value={tracked.statusFriendly || 'Not Available'} />
        </View>
        <View style={styles.products}>
          {goods?.map((entry, index) => (
            <View key={index} style={styles.product}>
              <ProductTile
                item={entry.orderEntry.product}
                qty={entry.quantity}
                orderValue={orderValueOf(entry, hasPersonalDiscounts)}
                hasSetWidth={false}
                isOrder
                stopPDPNav
              />
            </View>
          ))}
        </View>
        <Text weight="700" role="heading" style={styles.progress}>
          Tracking Progress
        </Text>
        <View style={styles.panel}>
          <Steps group={tracked} type={place.type} />
        </View>
        <View style={[styles.panel, styles.row]}>
          <Text weight="700" style={[styles.text, styles.half]}>
            Need help with your order?
          </Text>
          <Button text="Help" onPress={onHelp} style={styles.help} textStyle={styles.helpLabel} />
        </View>
      </ScrollView>
    </>
  );
}

function Fact({ name, value }: { name: string; value: string }) {
  return (
    <View accessible style={styles.half}>
      <Text weight="700" style={styles.text}>
        {name}
      </Text>
      <Text style={styles.text}>{value}</Text>
    </View>
  );
}

function Steps({ group, type }: { group: DeliveryGroup; type: GroupType }) {
  if (!group.trackingAvailable || !group.trackingProgressStepsList?.length) {
    return (
      <Text weight="700" style={[styles.text, styles.centred]}>
        No tracking info available currently.
      </Text>
    );
  }
  return (
    <View role="list">
      {group.trackingProgressStepsList.map(({ key, value }, index) => (
        <TrackingList
          key={index}
          text={value}
          index={index}
          progress={progressOf(group, key)}
          active={group.trackingProgressStep}
          item={key}
          type={type}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  scroll: { maxHeight: 600 },
  content: { paddingHorizontal: spacing.l, gap: spacing.m },
  panel: { padding: spacing.m, borderRadius: radii.m, backgroundColor: colours.page },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  half: { flex: 1 },
  text: { fontSize: textSizes.body, lineHeight: 20, color: colours.text },
  centred: { textAlign: 'center' },
  products: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: spacing.m },
  product: { width: '48.5%', overflow: 'hidden', borderWidth: 1, borderColor: colours.border, borderRadius: radii.m },
  progress: { fontSize: textSizes.title, color: colours.selected },
  help: { width: 88, borderRadius: radii.round, backgroundColor: colours.text },
  helpLabel: { fontSize: textSizes.body, color: colours.surface },
});
