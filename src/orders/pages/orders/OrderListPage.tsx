import { useFocusEffect } from '@react-navigation/native';
import { type ReactElement, useCallback, useContext, useState } from 'react';
import { type NativeScrollEvent, ScrollView, StyleSheet } from 'react-native';
import { PaymentOptionsService } from '@/checkout/paymentSelectionService';
import { useRetryPayment } from '@/checkout/retryPayment';
import { BarContainerContext } from '@/navigation/BarContainerContext';
import { drawerStackService } from '@/navigation/drawerStack';
import { navigateToOrderDetails, navigateToReturnsEntry, type PageProps } from '@/navigation/navigation';
import type { OrderSummary } from '@/orders/records';
import { useShopperChange } from '@/platform/api/userHooks';
import { useComponentMount } from '@/platform/appHooks';
import { useSubject } from '@/platform/useSubject';
import { useAppSize } from '@/ui/appSize';
import { Text } from '@/ui/Text';
import { colours, spacing, textSizes } from '@/ui/theme';
import { OrderEntry } from '../OrderEntry';
import { useSignInWhenSessionEnds } from '../useSignInWhenSessionEnds';
import { LoadFooter } from './LoadFooter';
import { NoOrders } from './NoOrders';
import { OrderHistory } from './orderHistory';
import { OrderOptions } from './OrderOptions';
import { ReorderErrorPopup } from './ReorderErrorPopup';
import { CancelOrder } from './supportViews';
import { useReorder } from './useReorder';

const isCloseToBottom = ({ layoutMeasurement: { height }, contentOffset, contentSize }: NativeScrollEvent) =>
  height + contentOffset.y >= contentSize.height - height;

const openDrawer = (drawerContent: ReactElement) => drawerStackService.openDrawer('CustomDrawer', { drawerContent });
const closeDrawer = () => drawerStackService.closeDrawer();

export default function OrderListPage({ navigation }: PageProps<'OrderList'>) {
  const [history] = useState(() => new OrderHistory());
  const { orders, load } = useSubject(history.history$);
  const reorder = useReorder(navigation, false);
  const retry = useRetryPayment();
  useComponentMount(() => void PaymentOptionsService.loadPaymentOptions().catch(() => undefined));
  const { height } = useAppSize();

  const { setAppBar } = useContext(BarContainerContext);
  useFocusEffect(
    useCallback(() => {
      setAppBar({ variant: 'text', title: 'My Orders', mode: 'light' });
      void history.loadAnew();
    }, [history, setAppBar]),
  );

  useShopperChange(() => {
    history.forget();
    if (navigation.isFocused()) closeDrawer();
  });
  useSignInWhenSessionEnds(navigation);

  const showOptions = ({ code, statusValue, isRetryAllowed }: OrderSummary) =>
    openDrawer(
      <OrderOptions
        status={statusValue}
        isRetryAllowed={isRetryAllowed && !retry.isRunning}
        onRetry={() => {
          closeDrawer();
          retry.begin({ code });
        }}
        onLogReturn={() => {
          closeDrawer();
          navigateToReturnsEntry({ code });
        }}
        onCancel={() => openDrawer(<CancelOrder onClose={closeDrawer} />)}
        onClose={closeDrawer}
      />,
    );

  return (
    <>
      <ScrollView
        style={styles.page}
        contentContainerStyle={styles.cards}
        scrollEventThrottle={100}
        onScroll={({ nativeEvent }) => history.scrolled(isCloseToBottom(nativeEvent))}
        // A screen so high that it holds a whole page is never scrolled.
        onContentSizeChange={(_, cardsHeight) => cardsHeight < height && history.scrolled(true)}
      >
        {orders.map((order) => (
          <OrderEntry
            key={order.code}
            order={order}
            images={order.images}
            productCodes={order.productCodes}
            reorderEnabled={reorder.enableReorder}
            isReordering={order.code === reorder.orderToReorder}
            isReorderDisabled={!!reorder.orderToReorder}
            onLoad={(code) => navigateToOrderDetails({ code })}
            onOptions={() => showOptions(order)}
            onReorder={(code) => void reorder.handleReorder(code)}
          />
        ))}
        {orders.length === 0 && load === 'done' && <NoOrders />}
        {load === 'failed' && (
          <Text role="alert" style={styles.failure}>
            {orders.length === 0 ? 'We could not load your orders.' : 'We could not load more orders.'}
          </Text>
        )}
        <LoadFooter
          isLoading={load === 'running'}
          hasFailed={load === 'failed'}
          onRetry={() => void history.updateOrderList()}
        />
      </ScrollView>
      {reorder.showReorderError && <ReorderErrorPopup onDismiss={reorder.dismissError} />}
    </>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.page },
  cards: { padding: spacing.l, gap: spacing.m },
  failure: { marginTop: spacing.l, fontSize: textSizes.body, textAlign: 'center', color: colours.text },
});
