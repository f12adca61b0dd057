import type { ComponentType, ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import type { DrawerKey, DrawerPropsOf } from '@/navigation/drawerStack';
import { afterStart, whenOpened } from '../lazyPage';

interface DrawerPage<Key extends DrawerKey> {
  page: ComponentType<DrawerPropsOf<Key>>;
  /** Opened again while it is open, the page begins anew. */
  beginsAnew?: boolean;
}

function CustomDrawer({ drawerContent }: { drawerContent: ReactElement }) {
  return <View style={styles.fill}>{drawerContent}</View>;
}

const DeliveryDrawer = whenOpened(() => import('@/checkout/pages/review/DeliveryDrawer'));

/** The page of each bottom drawer. "Filters" has none: product lists show theirs in a sheet of their own. */
export const DRAWER_PAGES: { readonly [Key in Exclude<DrawerKey, 'Filters'>]: DrawerPage<Key> } = {
  Product: {
    page: afterStart(() => import('@/product/pages/product/Product')),
    beginsAnew: true,
  },
  CartDrawer: {
    page: whenOpened(() => import('@/cart/pages/Cart').then(({ Cart: page }) => ({ default: page }))),
  },
  OnboardingAddress: {
    page: whenOpened(() => import('@/account/pages/OnboardingAddress')),
  },
  Sorts: {
    page: whenOpened(() => import('@/catalogue/pages/Sorts')),
  },
  CustomBottomSheet: {
    page: whenOpened(() =>
      import('@/ui/drawers/CustomBottomSheet').then(({ CustomBottomSheet: page }) => ({ default: page })),
    ),
  },
  AddressDrawer: {
    page: whenOpened(() => import('@/account/pages/AddressDrawer')),
  },
  QuickAddToTrolley: {
    page: afterStart(() => import('@/cart/pages/QuickAddToTrolley')),
  },
  WishlistDrawer: {
    page: whenOpened(() =>
      import('@/wishlist/pages/WishlistDrawer').then(({ WishlistDrawer: page }) => ({ default: page })),
    ),
  },
  CustomDrawer: {
    page: CustomDrawer,
  },
  CheckoutConsignmentCollection: {
    page: DeliveryDrawer,
  },
  CheckoutConsignmentDeliver: {
    page: DeliveryDrawer,
  },
  CatDrawer: {
    page: whenOpened(() => import('@/catalogue/pages/CatDrawer')),
    beginsAnew: true,
  },
  NotificationSetupDrawer: {
    page: whenOpened(() => import('@/notifications/pages/NotificationSetupDrawer')),
  },
  PaymentSelection: {
    page: whenOpened(() =>
      import('@/checkout/pages/payment/PaymentSelection').then(({ PaymentSelection: page }) => ({ default: page })),
    ),
  },
};

const styles = StyleSheet.create({ fill: { width: '100%', height: '100%' } });
