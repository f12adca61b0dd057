import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { useContext, useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { drawerStackService } from '@/navigation/drawerStack';
import { eNavPages, navigate, navigateToBKW, navigateToSignIn, replaceWithBKW } from '@/navigation/navigation';
import { authInstance } from '@/platform/api/clients';
import { useShopperChange } from '@/platform/api/userHooks';
import { useAppState } from '@/platform/appHooks';
import { watchComingBack } from '@/platform/device/comingBack';
import { FeatureFlagStore } from '@/platform/featureFlags';
import { useFlag } from '@/platform/useFlag';
import { useSubject } from '@/platform/useSubject';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import { CartContext } from '../CartContext';
import { cartConfig } from '../cartConfig';
import { cartService } from '../cartService';
import type { AppliedProductPromotion, CartResponse } from '../records';
import { TrolleyUpdate } from '../trolleyRefresh';
import { AddressSection } from './AddressSection';
import { canCheckOut, CartFooter } from './CartFooter';
import { CartItems } from './CartItems';
import { CouponReplaceDrawer } from './CouponReplaceDrawer';
import { DealDrawer } from './DealDrawer';
import { EmptyCart } from './EmptyCart';
import { MergeDrawer } from './MergeDrawer';
import { OpenTrolley } from './openTrolley';

/** What the trolley needs of the page that it is, or lies on. */
interface HostNavigation {
  isFocused: () => boolean;
  addListener: (event: 'focus' | 'blur', listener: () => void) => () => void;
}

export interface CartProps {
  navigation: HostNavigation;
  /** In the bottom sheet. */
  embedded?: boolean;
  /** The sheet lies on a deal's page, which gives way when a deal is edited. */
  bkw?: boolean;
  /** Before the trolley leads to another page. */
  onNav?: () => void;
  /** Before it opens a product or a deal. */
  onCloseTrolley?: () => void;
  onAddressRequestClose?: () => void;
}

declare module '@/navigation/drawerStack' {
  interface DrawerProps {
    CartDrawer: CartProps;
  }
}

/** The trolley, as a page and as a sheet. */
export function Cart({
  navigation,
  embedded = false,
  bkw = false,
  onNav,
  onCloseTrolley,
  onAddressRequestClose,
}: CartProps) {
  const trolley = useOpenTrolley(navigation, embedded);
  const view = useSubject(trolley.view$);
  const response = useContext(CartContext);
  const isNewCartMod = useFlag('isNewCartMod');
  const [isDealOpen, setDealOpen] = useState(false);
  const [selected, setSelected] = useState(0);

  const cart = response?.cart;
  // Its links lead to other pages, which it must not cover.
  const merge = <MergeDrawer visible={view.hasMergedCart && view.isOnScreen} onClose={() => trolley.closeMerge()} />;
  if (!response || !cart?.entries?.length) {
    return (
      <>
        <EmptyCart
          embedded={embedded}
          loading={view.loading || view.isCartDisabled || view.isOutdated}
          isUnreachable={view.isUnreachable}
        />
        {merge}
      </>
    );
  }

  const leave = (lead: () => void) => () => {
    onNav?.();
    lead();
  };
  const editDeal = ({ promotion, consumedEntries, bundle = 1 }: AppliedProductPromotion) => {
    onCloseTrolley?.();
    if (!consumedEntries) return;
    const open = bkw ? replaceWithBKW : navigateToBKW;
    open({
      entries: consumedEntries,
      dealCode: promotion?.code,
      dealCount: bundle,
      flag: true,
      ga: { screen_name: `Bulkwise: Promo ${promotion?.title}` },
    });
  };
  const checkOut = async () => {
    if (!(await trolley.readyForCheckout())) return;
    // The last taps may have changed what can be ordered.
    const latest = cartService.cartValue;
    if (!canCheckOut(trolley.view, !!latest?.cartValid, amountOf(latest, isNewCartMod))) return;
    if (embedded) {
      cartConfig.cartNavigate = true;
      if (authInstance.isGuest) cartConfig.mergeLoad = true;
      drawerStackService.closeDrawer();
    }
    trolley.leaveForSignIn();
    const needsLicence =
      FeatureFlagStore.getInstance().isFlagEnabled('isNewTvLicenseEnabled') && latest?.cart?.tvLicenseNotAdded;
    leave(() => navigate(needsLicence ? eNavPages.NewTVLicence : eNavPages.CheckoutReview))();
  };

  const deal = cart.appliedProductPromotions?.[selected];
  const closeDeal = () => setDealOpen(false);
  const Scroll = embedded ? BottomSheetScrollView : ScrollView;
  return (
    <View style={styles.body}>
      {embedded && (
        <Text weight="700" role="heading" style={styles.title}>
          Trolley
        </Text>
      )}
      <Scroll showsVerticalScrollIndicator={false} keyboardShouldPersistTaps="handled" style={styles.scroll}>
        <AddressSection
          embedded={embedded}
          isValidAddress={view.isValidAddress}
          onAddressRequestClose={onAddressRequestClose}
        />
        <CartItems
          response={response}
          cart={cart}
          trolley={trolley}
          view={view}
          embedded={embedded}
          onNav={onNav}
          onCloseTrolley={onCloseTrolley}
          signIn={leave(() => navigateToSignIn())}
          onViewDeal={(place) => {
            setSelected(place);
            setDealOpen(true);
          }}
          onEditDeal={editDeal}
        />
      </Scroll>
      <CartFooter
        view={view}
        cartValid={!!response.cartValid}
        amount={amountOf(response, isNewCartMod)}
        embedded={embedded}
        onCheckout={() => void checkOut()}
      />
      <DealDrawer
        visible={isDealOpen}
        deal={deal}
        cart={cart}
        disabled={view.isCartDisabled}
        onClose={closeDeal}
        onEdit={() => {
          closeDeal();
          drawerStackService.closeDrawer();
          if (deal) editDeal(deal);
        }}
      />
      {merge}
      <CouponReplaceDrawer
        visible={!!view.replaceCoupon}
        onReplace={() => void trolley.replaceCoupon()}
        onKeep={() => trolley.keepCoupon()}
      />
    </View>
  );
}

function amountOf(response: CartResponse | null, isNewCartMod: boolean): string {
  const { estimatedTotal, subTotal } = response?.cart ?? {};
  return ((isNewCartMod ? estimatedTotal : subTotal)?.value ?? 0).toFixed(2);
}

/** A page's trolley begins anew at each focus; a sheet's lives as long as the sheet. */
function useOpenTrolley(navigation: HostNavigation, embedded: boolean): OpenTrolley {
  const [trolley] = useState(() => new OpenTrolley());
  // Who puts the phone away may not come back to the app.
  useAppState({ onBackground: () => trolley.sendTapped() });
  useEffect(() => watchComingBack(trolley.catchUp), [trolley]);
  useShopperChange(() => trolley.forgetCoupons());
  useEffect(() => {
    const signal = TrolleyUpdate.getInstance();
    // What was changed before is in the first load.
    signal.shouldRefresh(false);
    const refresh = signal.getRefresh().subscribe((isAsked) => {
      if (!isAsked) return;
      trolley.refresh();
      signal.shouldRefresh(false);
    });
    // The code of the page may come after its focus.
    if (embedded || navigation.isFocused()) trolley.open();
    const stops = embedded
      ? []
      : [navigation.addListener('focus', trolley.open), navigation.addListener('blur', trolley.close)];
    return () => {
      stops.forEach((stop) => stop());
      refresh.unsubscribe();
      trolley.close();
    };
  }, [trolley, navigation, embedded]);
  return trolley;
}

const styles = StyleSheet.create({
  body: { flex: 1, backgroundColor: colours.page },
  title: {
    paddingBottom: 12,
    fontSize: 20,
    lineHeight: 26,
    textAlign: 'center',
    color: colours.text,
    backgroundColor: colours.surface,
  },
  scroll: { flex: 1 },
});
