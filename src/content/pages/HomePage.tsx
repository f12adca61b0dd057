import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext, useEffect, useReducer, useState } from 'react';
import { BarContainerContext } from '@/navigation/BarContainerContext';
import type { PageProps } from '@/navigation/navigation';
import type { CategoryNode } from '@/catalogue/categoryNode';
import { categoryService } from '@/catalogue/categoryService';
import { OrderListServiceInstance } from '@/orders/orderListService';
import type { OrderSummary } from '@/orders/records';
import { useShopperChange } from '@/platform/api/userHooks';
import { useComponentMount } from '@/platform/appHooks';
import { firebaseInAppMessaging } from '@/platform/firebase';
import { Insider } from '@/platform/marketing/insider';
import { useSubject } from '@/platform/useSubject';
import { PageNotice } from '@/ui/shell/PageNotice';
import { Content } from '../widgets/Content';
import { HomeAnalyticsContextProvider } from './HomeAnalyticsContextProvider';
import { HomeFeed } from './homeFeed';
import { HomeHeader } from './HomeHeader';
import { HomeTopBar, isIncomplete } from './HomeTopBar';

declare module '@/navigation/routes' {
  interface RouteParams {
    /** The page is to be loaded anew, even when it opens below another one. */
    Home: { isRefreshNeeded?: boolean };
  }
}

interface HomeExtras {
  categories?: Omit<CategoryNode, 'children'>[];
  incompleteOrder?: OrderSummary;
}

type HomeAction =
  | { type: 'categories'; data: HomeExtras['categories'] }
  | { type: 'incompleteOrder'; data: HomeExtras['incompleteOrder'] };

function homeReducer(state: HomeExtras, { type, data }: HomeAction): HomeExtras {
  return { ...state, [type]: data };
}

/** The service logs its own failure; the page does without the row then. */
async function loadCategories(dispatch: (action: HomeAction) => void) {
  const tree = await categoryService.getCategories().catch(() => []);
  dispatch({ type: 'categories', data: tree.map(({ children: _, ...category }) => category) });
}

/** What the first look at the page can wait for. */
const EXTRAS_AFTER_MS = 500;

/** The app's first page: what editors put there for the shopper's store. */
export default function HomePage({ route, navigation }: PageProps<'Home'>) {
  const { setAppBar } = useContext(BarContainerContext);
  const [feed] = useState(() => new HomeFeed());
  const { page, components, quickLinks, canLoadMore } = useSubject(feed.state$);
  const [{ categories, incompleteOrder }, dispatch] = useReducer(homeReducer, {});
  const [isOrderDismissed, setOrderDismissed] = useState(false);
  /** The shopper's finger was on the page before the card: it waits for their return, or a pull, and moves nothing. */
  const [isOrderHeld, setOrderHeld] = useState(false);
  const [refreshing, setRefreshing] = useState(false);

  useComponentMount(() => {
    firebaseInAppMessaging?.setMessagesDisplaySuppressed(false).catch(() => undefined);
    feed.open(() => navigation.isFocused());
    const loadOrder = () =>
      OrderListServiceInstance.getOrders(0, 6).then(
        (orders) => orders?.length && dispatch({ type: 'incompleteOrder', data: orders.find(isIncomplete) }),
        () => undefined,
      );
    // Its card stands above everything else: where the page is seen, it should be there first.
    const isSeen = navigation.isFocused();
    if (isSeen) void loadOrder();
    const timer = setTimeout(() => {
      if (route.params?.isRefreshNeeded) feed.reload();
      void loadCategories(dispatch);
      if (!isSeen) void loadOrder();
    }, EXTRAS_AFTER_MS);
    return () => {
      clearTimeout(timer);
      feed.close();
    };
  });

  // Whenever something of the page arrives, the departments that failed may be had too.
  const lacksCategories = categories?.length === 0;
  useEffect(() => {
    if (lacksCategories && page.length > 0) void loadCategories(dispatch);
  }, [lacksCategories, page]);

  useShopperChange(() => dispatch({ type: 'incompleteOrder', data: undefined }));

  useFocusEffect(
    useCallback(() => {
      setAppBar({
        style: { paddingHorizontal: 0, paddingVertical: 0 },
        variant: 'custom',
        mode: 'light',
        hideBackButton: true,
        spacerWidth: 0,
        children: <HomeTopBar />,
      });
      Insider.visitHomePage();
      feed.reloadForNewStore();
      return () => setOrderHeld(false);
    }, [setAppBar, feed]),
  );

  const pull = () => {
    setRefreshing(true);
    setOrderHeld(false);
    void feed.pull().finally(() => setRefreshing(false));
  };

  const hasFailed = page.length === 0 && !canLoadMore && !refreshing;
  return (
    <HomeAnalyticsContextProvider>
      <Content
        components={components}
        refreshing={refreshing}
        onPullToRefresh={pull}
        canLoadMore={canLoadMore}
        onTouchStart={() => setOrderHeld(isOrderHeld || !incompleteOrder)}
        handleOnEndReached={() => feed.loadMore()}
        ListHeaderComponent={
          <>
            <HomeHeader
              page={page}
              hasFailed={hasFailed}
              quickLinks={quickLinks}
              categories={categories}
              incompleteOrder={
                isOrderDismissed || isOrderHeld ? undefined : incompleteOrder && (incompleteOrder.code ?? '')
              }
              onDismissOrder={() => setOrderDismissed(true)}
            />
            {hasFailed && (
              <PageNotice
                title="Ooops!"
                message="We could not load this page. Pull down or try again."
                actions={[{ text: 'Try again', onPress: pull }]}
              />
            )}
          </>
        }
      />
    </HomeAnalyticsContextProvider>
  );
}
