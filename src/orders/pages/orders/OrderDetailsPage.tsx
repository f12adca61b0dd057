import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext, useEffect, useEffectEvent, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { PaymentOptionsService } from '@/checkout/paymentSelectionService';
import { purchaseOf, useRetryPayment } from '@/checkout/retryPayment';
import { BarContainerContext } from '@/navigation/BarContainerContext';
import { navigateToReturnsEntry, type PageProps } from '@/navigation/navigation';
import { useParametersCount } from '@/navigation/useParametersCount';
import { NotificationDialog } from '@/notifications/NotificationDialog';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { useComponentMount } from '@/platform/appHooks';
import { colours, spacing } from '@/ui/theme';
import { useCloseOnShopperChange } from '../useCloseOnShopperChange';
import { DeliveryCard } from './DeliveryCard';
import { LoadFooter } from './LoadFooter';
import { OrderDetailCard } from './OrderDetailCard';
import { OrderOptions } from './OrderOptions';
import { formatDate, formatPrice, formatStatus, getEstimate, groupPicture, placeGroups, unitsOf } from './orderRules';
import { OrderSheet } from './OrderSheet';
import { PaymentReminder } from './PaymentReminder';
import { ReorderErrorPopup } from './ReorderErrorPopup';
import { CancelOrder, OrderHelp } from './supportViews';
import { TotalsBar } from './TotalsBar';
import { TrackingView } from './TrackingView';
import { useOrder } from './useOrder';
import { useReorder } from './useReorder';

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    display_options: undefined;
    viewed_help: undefined;
    select_returns: undefined;
  }
}

/** What the sheet shows: a number is the position of the group that is tracked. */
type SheetView = 'options' | 'cancel' | 'help' | number;

export default function OrderDetailsPage(props: PageProps<'OrderDetails'>) {
  useCloseOnShopperChange(props.navigation);
  return <OrderDetails key={useParametersCount(props.route.params)} {...props} />;
}

function OrderDetails({ route, navigation }: PageProps<'OrderDetails'>) {
  const { code, consignment, canShowNotificationSetup = false } = route.params ?? {};
  const { order, tracking, isLoading, hasFailed, reload } = useOrder(code);
  const reorder = useReorder(navigation, true);
  const retry = useRetryPayment();
  useComponentMount(() => void PaymentOptionsService.loadPaymentOptions().catch(() => undefined));
  const [sheet, setSheet] = useState<SheetView>();

  const { setAppBar } = useContext(BarContainerContext);
  const title = order?.code ? `#${order.code}` : '';
  useFocusEffect(useCallback(() => setAppBar({ variant: 'text', title, mode: 'light' }), [setAppBar, title]));

  const [linked, setLinked] = useState(consignment);
  if (linked && order) {
    setLinked(undefined);
    setSheet(placeGroups(order.deliveryGroups).find(({ group }) => group.consignmentCode === linked)?.position);
  }

  // The sheet lies over the whole app, also over a page that a notification opens.
  useEffect(() => navigation.addListener('blur', () => setSheet(undefined)), [navigation]);

  const mayBePaid = useRef(false);
  const onFocus = useEffectEvent(() => {
    if (mayBePaid.current) reload();
    mayBePaid.current = false;
  });
  useEffect(() => navigation.addListener('focus', () => onFocus()), [navigation]);

  const closeSheet = () => {
    if (sheet === 'help') firebaseAnalytics.logEvent('viewed_help');
    setSheet(undefined);
  };
  const showOptions = () => {
    firebaseAnalytics.logEvent('display_options');
    setSheet('options');
  };
  const handleCancelOrder = () => setSheet('cancel');
  const handleHelp = () => setSheet('help');
  const handleRetry = () => {
    if (!order) return;
    firebaseAnalytics.logEvent('payment_retry');
    closeSheet();
    retry.begin({
      code: order.code,
      purchase: (choice) => purchaseOf(order, choice),
      onAccepted: () => (mayBePaid.current = true),
    });
  };
  const handleLogReturn = () => {
    if (!order) return;
    firebaseAnalytics.logEventWithFacebook('select_returns');
    closeSheet();
    navigateToReturnsEntry({ code: order.code });
  };

  // Until the tracking has come, the order's own groups give a linked one its title.
  const tracked = placeGroups((tracking ?? order)?.deliveryGroups).find(({ position }) => position === sheet);
  return (
    <View style={styles.page}>
      <ScrollView contentContainerStyle={styles.cards}>
        {order?.status === 'AWAITING_PAYMENT' && order.isRetryAllowed && (
          <PaymentReminder
            lastDay={formatDate(order.paymentCutoffDate)}
            isRetrying={retry.isRunning}
            onRetry={handleRetry}
          />
        )}
        <OrderDetailCard
          price={formatPrice(order?.totalPrice?.formattedValue)}
          date={formatDate(order?.created)}
          status={formatStatus(order?.statusFriendly)}
          quantity={unitsOf(order?.consignments)}
          onOptions={showOptions}
          onReorder={() => code && void reorder.handleReorder(code)}
          reorderEnabled={reorder.enableReorder}
          isReordering={!!reorder.orderToReorder}
          isReorderDisabled={!!reorder.orderToReorder || reorder.hasFailed}
        />
        {placeGroups(tracking?.deliveryGroups).map(({ group, position, ...place }) => (
          <DeliveryCard
            key={position}
            {...place}
            {...groupPicture(group)}
            date={getEstimate(group, order)}
            onTracker={() => setSheet(position)}
          />
        ))}
        <LoadFooter isLoading={isLoading} hasFailed={hasFailed} onRetry={reload} />
      </ScrollView>
      <TotalsBar totalPrice={order?.totalPrice} totalSavings={order?.totalSavings} />
      {(typeof sheet === 'string' || tracked) && (
        <OrderSheet view={typeof sheet === 'string' ? sheet : 'tracking'} onClose={closeSheet}>
          {sheet === 'options' && (
            <OrderOptions
              status={order?.status}
              isRetryAllowed={order?.isRetryAllowed && !retry.isRunning}
              onRetry={handleRetry}
              onLogReturn={handleLogReturn}
              onCancel={handleCancelOrder}
              onClose={closeSheet}
            />
          )}
          {sheet === 'cancel' && <CancelOrder onClose={closeSheet} />}
          {sheet === 'help' && <OrderHelp onClose={closeSheet} />}
          {tracked && (
            <TrackingView
              place={tracked}
              tracked={tracking && tracked.group}
              onHelp={handleHelp}
              onClose={closeSheet}
            />
          )}
        </OrderSheet>
      )}
      {reorder.showReorderError && <ReorderErrorPopup onDismiss={reorder.dismissError} />}
      <NotificationDialog canShow={canShowNotificationSetup} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.page },
  cards: { padding: spacing.l, paddingBottom: 88, gap: spacing.m },
});
