import { CommonActions } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { eNavPages, navigationRef } from '@/navigation/navigation';
import { offerRetry } from '@/navigation/retryPopup';
import { useShopperVisit } from '@/auth/useShopperVisit';
import { PaymentOptionsService } from '@/checkout/paymentSelectionService';
import { OrderDetailService } from '@/orders/orderDetailsService';
import { OrderListServiceInstance } from '@/orders/orderListService';
import type { OrderSummary } from '@/orders/records';
import { useShopperChange } from '@/platform/api/userHooks';
import { keyValueStorage } from '@/platform/device/keyValueStorage';
import { Identity } from '@/platform/identity';
import { Insider } from '@/platform/marketing/insider';
import { currentOrders, incompleteOrder, orderPictures } from '../profileOrders';
import { ProfilePageService } from '../profileService';
import { signOutShopper } from '../signOut';
import type { UserInfo } from '../userRecords';
import { normaliseUserDates } from '../userService';

/** The newest order that was looked at for a failed payment. */
const EXAMINED = 'Incomplete-code';
const ORDERS_LOADED = 6;

function tellConsole(error: unknown): null {
  console.error(`"${EXAMINED}" is out of reach:`, error);
  return null;
}

const orderDetails = new OrderDetailService();
const identity = new Identity();

/** The shopper's record and newest orders, loaded anew each time the page is shown. A guest signs in first. */
export function useProfile() {
  const [profilePage, setProfilePage] = useState<UserInfo>();
  const [loading, setLoading] = useState(true);
  const [orderList, setOrderList] = useState<OrderSummary[]>([]);
  const [loadingOrders, setLoadingOrders] = useState(true);
  const [incomplete, setIncomplete] = useState<{ code: string; pictures: { uri?: string }[] }>();
  const [signingOut, setSigningOut] = useState(false);
  const retries = useRef(3);
  const isLeaving = useRef(false);

  const loadUser = async (loadAgain: () => void) => {
    const isWanted = identity.remember();
    try {
      const { data } = await ProfilePageService.getProfile();
      if (!isWanted()) return;
      Insider.loginCurrentUser(data);
      PaymentOptionsService.loadPaymentOptions().catch(() => undefined);
      setProfilePage(normaliseUserDates(data));
    } catch {
      if (!isWanted()) return;
      if (retries.current > 0) {
        retries.current -= 1;
        if (!isLeaving.current) loadAgain();
        return;
      }
    }
    setLoading(false);
  };

  const loadOrders = async () => {
    const examined = await keyValueStorage.getItem(EXAMINED).catch(tellConsole);
    const newest = await OrderListServiceInstance.getOrders(0, ORDERS_LOADED).catch(() => undefined);
    setLoadingOrders(false);
    if (!newest?.[0]) return;
    setOrderList(currentOrders(newest));
    keyValueStorage.setItem(EXAMINED, newest[0].code).catch(tellConsole);
    const code = incompleteOrder(newest, examined)?.code;
    if (!code) return;
    setIncomplete({ code, pictures: [] });
    const details = await orderDetails.getOrderDetails(code).catch(() => undefined);
    if (details) setIncomplete((shown) => shown && { code, pictures: orderPictures(details.data) });
  };

  const loadAll = () => {
    void loadUser(loadAll);
    void loadOrders();
  };
  const load = useShopperVisit(loadAll, () => isLeaving.current);

  const signOut = async () => {
    if (isLeaving.current) return;
    isLeaving.current = true;
    setSigningOut(true);
    const isDone = await signOutShopper();
    setSigningOut(false);
    isLeaving.current = isDone;
    if (!isDone) offerRetry({ message: 'We could not sign you out.', retry: () => void signOut() });
    else navigationRef.dispatch(CommonActions.reset({ index: 0, routes: [{ name: eNavPages.Home }] }));
  };

  useShopperChange(() => {
    setProfilePage(undefined);
    setLoading(true);
    setOrderList([]);
    setLoadingOrders(true);
    setIncomplete(undefined);
  });

  return {
    profilePage,
    loading,
    orderList,
    loadingOrders,
    incomplete,
    signingOut,
    signOut,
    closeIncomplete: () => setIncomplete(undefined),
    reload: () => {
      setLoading(true);
      load();
    },
  };
}
