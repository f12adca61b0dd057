import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { navigateToReturnPolicy, navigateToReturnsDetails, type PageProps } from '@/navigation/navigation';
import { useParametersCount } from '@/navigation/useParametersCount';
import { useSubject } from '@/platform/useSubject';
import { RadioButton } from '@/ui/form/RadioButton';
import { useTouchPress } from '@/ui/gestures/touchPress';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes, TOUCH_TARGET } from '@/ui/theme';
import { useCloseOnShopperChange } from '../useCloseOnShopperChange';
import { FooterButton } from './FooterButton';
import { NotLoaded } from './NotLoaded';
import { ReturnItem } from './ReturnItem';
import { ReturnPolicyButton } from './ReturnPolicyButton';
import { ReturnSelection } from './returnSelection';
import { returnStyles } from './returnStyles';

/** The first step of a return: which lines of the order go back. */
export default function ReturnEntryPage(props: PageProps<'ReturnsEntry'>) {
  useCloseOnShopperChange(props.navigation);
  return <OrderItems key={useParametersCount(props.route.params)} {...props} />;
}

function OrderItems({ route, navigation }: PageProps<'ReturnsEntry'>) {
  const [selection] = useState(() => new ReturnSelection(route.params?.code ?? ''));
  const { code, date, price, status, items, loading, hasFailed, enableBtn } = useSubject(selection.view$);
  const isInDetails = useRef(false);

  useEffect(() => selection.open(), [selection]);
  useEffect(
    () =>
      navigation.addListener('focus', () => {
        if (isInDetails.current) void selection.load();
        isInDetails.current = false;
      }),
    [navigation, selection],
  );

  const amountSelected = items.filter(({ state, nonReturnable }) => state && !nonReturnable).length;
  const showSelectAll = items.some(({ nonReturnable }) => !nonReturnable);
  const isReady = enableBtn && amountSelected > 0;
  const handleReturnItems = useTouchPress(() => {
    isInDetails.current = true;
    navigateToReturnsDetails({ order: code });
  });

  if (hasFailed) return <NotLoaded what={`order #${code}`} onRetry={() => selection.load()} />;
  return (
    <View style={returnStyles.page}>
      <View style={returnStyles.top}>
        <Text weight="700" role="heading" style={returnStyles.label}>
          Returns & exchange
        </Text>
        <ReturnPolicyButton onPress={navigateToReturnPolicy} />
      </View>
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.order}>
          <View style={styles.row}>
            <Text weight="700" style={returnStyles.label}>{`# ${code}`}</Text>
            <Text weight="700" style={returnStyles.label}>
              {price}
            </Text>
          </View>
          <View style={styles.row}>
            <Text style={styles.small}>{`Date: ${date}`}</Text>
            <Text style={styles.small}>{status}</Text>
          </View>
        </View>
        {loading ? (
          <ActivityIndicator size="large" color={colours.link} aria-label="Loading" style={styles.loading} />
        ) : (
          <View style={[styles.row, styles.itemsHead]}>
            <Text weight="700" role="heading" style={returnStyles.label}>
              Order items
            </Text>
            {showSelectAll && (
              <RadioButton
                active={amountSelected === items.length}
                onPress={(state) => void selection.handleSelectAll(state)}
                style={styles.selectAll}
              >
                <Text weight="700" style={styles.selectAllText}>
                  Select all
                </Text>
              </RadioButton>
            )}
          </View>
        )}
        {items.map((item) => (
          <ReturnItem
            key={`${item.entry}/${!item.nonReturnable}`}
            {...item}
            onStateChange={(state) => void selection.handleStateChange(item, state)}
          />
        ))}
      </ScrollView>
      <View style={returnStyles.footer}>
        <FooterButton
          {...handleReturnItems}
          text={amountSelected === 1 ? 'Return selected item' : 'Return selected items'}
          isReady={isReady}
          disabled={!isReady}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { padding: 20, paddingTop: 10 },
  order: {
    height: 83,
    justifyContent: 'center',
    gap: spacing.s,
    paddingHorizontal: spacing.l,
    borderRadius: radii.m,
    backgroundColor: '#F3F3F4',
  },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  small: { fontSize: textSizes.small, color: colours.text },
  loading: { marginTop: 60 },
  itemsHead: { minHeight: TOUCH_TARGET, marginTop: spacing.m },
  selectAll: { minHeight: TOUCH_TARGET, alignItems: 'center', gap: spacing.s },
  selectAllText: { fontSize: textSizes.body, color: colours.text },
});
