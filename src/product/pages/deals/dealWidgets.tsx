import { useRef } from 'react';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes, TOUCH_TARGET } from '@/ui/theme';
import { isFixedBundle } from '@/product/bundle/dealArithmetic';
import type { BulkwiseDeal } from '@/product/bundle/records';

const GREEN = colours.deal;
const NOTHING = 'R 0.00';

interface DealTabsProps {
  deals: readonly BulkwiseDeal[];
  selected: number;
  onSelect: (index: number) => void;
}

export function DealTabs({ deals, selected, onSelect }: DealTabsProps) {
  const strip = useRef<ScrollView>(null);
  const places = useRef<number[]>([]);

  const select = (index: number) => {
    onSelect(index);
    strip.current?.scrollTo({ x: (places.current[index] ?? 0) - spacing.l });
  };

  return (
    <ScrollView
      ref={strip}
      horizontal
      showsHorizontalScrollIndicator={false}
      role="tablist"
      style={styles.tabStrip}
      contentContainerStyle={styles.tabs}
    >
      {deals.map(({ code, title, dealCount }, index) => {
        const isSelected = index === selected;
        const colour = isSelected ? colours.surface : colours.text;
        return (
          <View
            key={code}
            onLayout={({ nativeEvent }) => {
              places.current[index] = nativeEvent.layout.x;
            }}
            style={styles.tabWithCount}
          >
            <Pressable
              onPress={() => select(index)}
              role="tab"
              aria-label={title}
              aria-selected={isSelected}
              style={[styles.tab, isSelected && styles.selectedTab]}
            >
              <Icons.ShoppingBag width={20} height={20} color={colour} />
              <Text weight="700" numberOfLines={1} style={[styles.tabTitle, { color: colour }]}>
                {title}
              </Text>
            </Pressable>
            {isSelected && !!dealCount && (
              <Text weight="700" style={styles.dealCount}>
                X{dealCount}
              </Text>
            )}
          </View>
        );
      })}
    </ScrollView>
  );
}

const isSet = (count: number | undefined): count is number => !!count;

function neededText(needed: number | undefined): string {
  if (!isSet(needed)) return ' more items ';
  return `${needed} more ${needed === 1 ? 'item' : 'items'} `;
}

/** What the deal saves, what it lacks and how much of it is chosen. */
export function DealProgress({ deal }: { deal: BulkwiseDeal | undefined }) {
  const count = deal?.promoCountInCart || 0;
  return (
    <View style={styles.progress}>
      <View style={styles.row}>
        <Text weight="700" style={styles.savingsTitle}>
          Savings on this deal
        </Text>
        <Text weight="700" style={styles.savings}>
          {deal?.save ?? NOTHING}
        </Text>
      </View>
      <View style={styles.divider} />
      <View style={styles.row} aria-live="polite">
        <Text style={styles.needed}>
          {!(deal && isFixedBundle(deal)) && (
            <>
              Add <Text weight="700">{neededText(deal?.needed)}</Text>to get the deal
            </>
          )}
        </Text>
        <View style={styles.bubble}>
          <Icons.ShoppingBag width={16} height={16} color={colours.surface} />
          <Text weight="700" style={styles.bubbleText}>
            {` ${count} ${count === 1 ? 'item' : 'items'} `}
          </Text>
        </View>
      </View>
    </View>
  );
}

interface DealButtonProps {
  /** The deal lies in the trolley already. */
  isUpdate: boolean;
  value: string | undefined;
  isReady: boolean;
  isBusy: boolean;
  onPress: () => void;
}

export function DealButton({ isUpdate, value = NOTHING, isReady, isBusy, onPress }: DealButtonProps) {
  const label = isUpdate ? 'Update trolley' : 'Add to trolley';
  const price = (
    <Text weight="700" numberOfLines={1} style={styles.value}>
      {value}
    </Text>
  );
  if (isBusy) {
    return (
      <View style={styles.button} role="status">
        <ActivityIndicator size="small" color={colours.text} />
        <Text weight="700" numberOfLines={1} style={styles.label}>
          {isUpdate ? 'Updating trolley' : 'Adding to trolley'}
        </Text>
        {price}
      </View>
    );
  }
  return (
    <Pressable
      onPress={onPress}
      disabled={!isReady}
      role="button"
      aria-label={`${label}, ${value}`}
      aria-disabled={!isReady}
      style={({ pressed }) => [styles.button, isReady && styles.readyButton, pressed && styles.pressed]}
    >
      <Text weight="700" numberOfLines={1} style={styles.label}>
        {label}
      </Text>
      {price}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tabStrip: { flexGrow: 0, flexShrink: 0, backgroundColor: colours.surface },
  tabs: { gap: spacing.s, paddingHorizontal: spacing.l, paddingVertical: spacing.m },
  tabWithCount: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  tab: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    maxWidth: 220,
    height: TOUCH_TARGET,
    paddingHorizontal: spacing.l,
    borderRadius: radii.round,
    backgroundColor: '#E8EAEE',
  },
  selectedTab: { backgroundColor: GREEN },
  tabTitle: { flexShrink: 1, fontSize: textSizes.body, lineHeight: 20 },
  dealCount: { fontSize: textSizes.title, lineHeight: 20, color: colours.text },
  progress: { paddingHorizontal: spacing.l, paddingBottom: spacing.m, backgroundColor: colours.surface },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.s },
  savingsTitle: { fontSize: textSizes.title, lineHeight: 24, color: colours.text },
  savings: { fontSize: textSizes.title, lineHeight: 24, color: GREEN },
  divider: { marginVertical: spacing.s, borderBottomWidth: 1, borderColor: colours.border },
  needed: { flexShrink: 1, fontSize: textSizes.body, lineHeight: 20, color: colours.text },
  bubble: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: spacing.m,
    paddingVertical: 6,
    borderRadius: radii.round,
    backgroundColor: GREEN,
  },
  bubbleText: { fontSize: textSizes.body, lineHeight: 18, color: colours.surface },
  button: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.s,
    minHeight: 48,
    paddingHorizontal: 20,
    borderRadius: 30,
    backgroundColor: '#F2F2F2',
  },
  readyButton: { backgroundColor: colours.primary },
  pressed: { opacity: 0.6 },
  label: { flexShrink: 1, fontSize: textSizes.title, lineHeight: 20, color: colours.text },
  value: { fontSize: 18, lineHeight: 22, color: colours.text },
});
