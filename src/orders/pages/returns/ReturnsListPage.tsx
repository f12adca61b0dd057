import { useIsFocused } from '@react-navigation/native';
import { useContext, useEffect, useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { navigateToReturnPolicy, navigateToReturnsEntry, type PageProps } from '@/navigation/navigation';
import { AuthContext } from '@/platform/api/AuthContext';
import { useShopperChange } from '@/platform/api/userHooks';
import { Logger } from '@/platform/log/logger';
import { useSubject } from '@/platform/useSubject';
import { Button } from '@/ui/Button';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';
import { OrderEntry } from '../OrderEntry';
import { useSignInWhenSessionEnds } from '../useSignInWhenSessionEnds';
import { NotLoaded } from './NotLoaded';
import { ReturnPolicyButton } from './ReturnPolicyButton';
import { ReturnsList } from './returnsList';
import { returnStyles } from './returnStyles';
import { ReturnTitleBtn } from './ReturnTitleBtn';

/** Orders of which something can be returned, and those of which something was. */
export default function ReturnsListPage({ navigation }: PageProps<'ReturnsList'>) {
  const [showReturns, setShowReturns] = useState(true);
  const [list, setList] = useState<ReturnsList>();
  const { isUser } = useContext(AuthContext);
  const isFocused = useIsFocused();

  // Each shopper gets a list of their own, once the page is on top.
  useShopperChange(() => setList(undefined));
  if (!list && isUser && isFocused) setList(new ReturnsList());
  useSignInWhenSessionEnds(navigation);

  return (
    <View style={returnStyles.page}>
      <View style={returnStyles.top}>
        <View role="tablist" style={styles.tabs}>
          <ReturnTitleBtn title="Return items" active={showReturns} onPress={() => setShowReturns(true)} />
          <ReturnTitleBtn title="Track returns" active={!showReturns} onPress={() => setShowReturns(false)} />
        </View>
        <ReturnPolicyButton onPress={navigateToReturnPolicy} />
      </View>
      {list && isUser ? <Rows list={list} showReturns={showReturns} /> : <Nothing showReturns={showReturns} />}
    </View>
  );
}

function openOrder(code: string) {
  Logger.info(`Load clicked: ${code}`);
  navigateToReturnsEntry({ code });
}

function Rows({ list, showReturns }: { list: ReturnsList; showReturns: boolean }) {
  const { returnList, loadingPage, hasFailed, enableLoadBtn, isLoadingMore } = useSubject(list.view$);
  useEffect(() => list.open(), [list]);

  if (loadingPage) {
    return (
      <View style={styles.middle}>
        <ActivityIndicator aria-hidden color={colours.link} />
        <Text style={styles.notice}>Loading returnable orders</Text>
      </View>
    );
  }
  if (hasFailed) return <NotLoaded what="your orders" onRetry={() => list.load()} />;
  const rows = returnList.filter(({ returnable = false }) => returnable === showReturns);
  if (rows.length === 0) return <Nothing showReturns={showReturns} />;
  return (
    <ScrollView key={String(showReturns)} contentContainerStyle={returnStyles.content}>
      {rows.map((row) => (
        <OrderEntry key={row.code} order={row} styles={styles.row} onLoad={openOrder} />
      ))}
      {enableLoadBtn && (
        <Button look="text" text="Load more orders" busy={isLoadingMore} onPress={() => void list.loadMore()} />
      )}
    </ScrollView>
  );
}

function Nothing({ showReturns }: { showReturns: boolean }) {
  return (
    <View style={styles.middle}>
      <Text style={styles.notice}>
        {showReturns ? "You don't have any items that qualify for a return." : 'You have no returned orders'}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  tabs: { flexDirection: 'row', borderRadius: radii.round, backgroundColor: '#EDEFF2' },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: spacing.m, padding: spacing.xxl },
  notice: { fontSize: textSizes.body, lineHeight: 21, textAlign: 'center', color: colours.text },
  row: { borderWidth: 1, borderColor: '#CFD4E3' },
});
