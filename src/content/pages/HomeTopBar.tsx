import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { filter } from 'rxjs';
import { toggleDebugAlert } from '@/navigation/alerts';
import { navigateToSignIn } from '@/navigation/navigation';
import { eNavPages } from '@/navigation/routes';
import { Searchbar } from '@/catalogue/Searchbar';
import { searchService } from '@/catalogue/searchService';
import { OrderListServiceInstance } from '@/orders/orderListService';
import type { OrderSummary } from '@/orders/records';
import { useUser } from '@/platform/api/userHooks';
import { useSubject } from '@/platform/useSubject';
import { Icons } from '@/ui/icons/Icons';
import { Link } from '@/ui/Link';
import { IconButton } from '@/ui/shell/BarIconButton';
import { TopBar } from '@/ui/shell/TopBar';
import { Text } from '@/ui/Text';
import { colours, spacing, TOUCH_TARGET } from '@/ui/theme';
import { askForReview } from './reviewPrompt';

/** The payment failed, and the shopper can still make up for it. */
export const isIncomplete = ({ statusValue, isRetryAllowed }: OrderSummary) =>
  statusValue === 'AWAITING_PAYMENT' && isRetryAllowed === true;

/** The home page's own bar: search, and the way to the shopper's orders and profile. */
export function HomeTopBar() {
  const { isUser, isAuthenticated } = useUser();
  const openOrders = useSubject(OrderListServiceInstance.orderList$, (orders) => orders?.filter(isIncomplete).length);

  useEffect(() => {
    searchService.setSearchTerm('');
    const orders = OrderListServiceInstance.orderList$
      .pipe(filter((list) => list !== undefined))
      .subscribe((list) => void askForReview(list));
    return () => orders.unsubscribe();
  }, []);

  return (
    <TopBar variant="custom" backgroundColor={colours.surface} style={styles.bar}>
      <View style={styles.row}>
        <Searchbar mode="default" />
        {isUser && isAuthenticated ? (
          <>
            <IconButton
              icon={{ active: <Icons.Order />, inactive: <Icons.Order /> }}
              text="Orders"
              route={{ screen: eNavPages.OrderList }}
              count={openOrders || undefined}
            />
            <IconButton
              icon={{ active: <Icons.Profile />, inactive: <Icons.Profile /> }}
              text="Profile"
              route={{ screen: eNavPages.Profile, params: { keep: { top: true, bottom: true } } }}
              onLongPress={toggleDebugAlert}
            />
          </>
        ) : (
          <Link
            onPress={() => navigateToSignIn()}
            onLongPress={toggleDebugAlert}
            style={({ pressed }) => [styles.signIn, pressed && styles.pressed]}
          >
            <Text weight="700" style={styles.signInText}>
              Sign in
            </Text>
          </Link>
        )}
      </View>
    </TopBar>
  );
}

const styles = StyleSheet.create({
  bar: { flex: 1 },
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.l, paddingHorizontal: 20 },
  signIn: { minHeight: TOUCH_TARGET, justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  signInText: { fontSize: 14, color: colours.text },
});
