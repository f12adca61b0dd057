import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { navigateToSignIn } from '@/app/services/navigation';
import { PaymentOptionsService } from '@/checkout/paymentSelectionService';
import { OrderDetailService } from '@/orders/orderDetailsService';
import { OrderListServiceInstance } from '@/orders/orderListService';
import type { OrderSummary } from '@/orders/records';
import { authInstance } from '@/platform/api/clients';
import { keyValueStorage } from '@/platform/device/keyValueStorage';
import { Insider } from '@/platform/insider';
import { currentOrders, incompleteOrder, orderPictures } from '../profileOrders';
import { ProfilePageService } from '../profileService';
import type { UserInfo } from '../userRecords';
import { normaliseUserDates } from '../userService';

/** The newest order that was looked at for a failed payment. */
const EXAMINED = 'Incomplete-code';
const ORDERS_LOADED = 6;

const orderDetails = new OrderDetailService();

/** The shopper's record and newest orders, loaded anew each time the page is shown. A guest signs in first. */
export function useProfile() {
  const isFocused = useIsFocused();
  const [user, setUser] = useState<UserInfo>();
  const [isLoading, setLoading] = useState(true);
  const [orders, setOrders] = useState<OrderSummary[]>([]);
  const [areOrdersLoading, setOrdersLoading] = useState(true);
  const [incomplete, setIncomplete] = useState<{ code: string; pictures: { uri?: string }[] }>();
  const retries = useRef(3);

  const load = () => {
    if (authInstance.isGuest) {
      navigateToSignIn({ isPage: true });
      return;
    }
    void loadUser();
    void loadOrders();
  };

  const loadUser = async () => {
    try {
      const { data } = await ProfilePageService.getProfile();
      Insider.loginCurrentUser(data);
      PaymentOptionsService.loadPaymentOptions().catch(() => undefined);
      setUser(normaliseUserDates(data));
    } catch {
      if (retries.current > 0) {
        retries.current -= 1;
        load();
        return;
      }
    }
    setLoading(false);
  };

  const loadOrders = async () => {
    const examined = await keyValueStorage.getItem(EXAMINED).catch(() => null);
    const newest = await OrderListServiceInstance.getOrders(0, ORDERS_LOADED).catch(() => undefined);
    setOrdersLoading(false);
    if (!newest?.[0]) return;
    setOrders(currentOrders(newest));
    keyValueStorage.setItem(EXAMINED, newest[0].code).catch(() => undefined);
    const code = incompleteOrder(newest, examined)?.code;
    if (!code) return;
    setIncomplete({ code, pictures: [] });
    const details = await orderDetails.getOrderDetails(code).catch(() => undefined);
    if (details) setIncomplete((shown) => shown && { code, pictures: orderPictures(details.data) });
  };

  const onFocus = useEffectEvent(load);
  useEffect(() => {
    if (isFocused) onFocus();
  }, [isFocused]);

  return {
    user,
    isLoading,
    orders,
    areOrdersLoading,
    incomplete,
    closeIncomplete: () => setIncomplete(undefined),
    reload: () => {
      setLoading(true);
      load();
    },
  };
}
