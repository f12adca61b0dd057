import type { DrawerKey } from '@/navigation/drawerStack';

/** What a screen reader calls each drawer. */
export const DRAWER_NAMES: Record<DrawerKey, string> = {
  Product: 'Product',
  CartDrawer: 'Trolley',
  OnboardingAddress: 'Delivery address',
  Filters: 'Filter',
  Sorts: 'Sort',
  CustomBottomSheet: 'Please confirm',
  AddressDrawer: 'Addresses',
  QuickAddToTrolley: 'Add to trolley',
  WishlistDrawer: 'Wishlists',
  CustomDrawer: 'Details',
  CheckoutConsignmentDeliver: 'Delivery',
  CheckoutConsignmentCollection: 'Collect-in-store',
  CatDrawer: 'Categories',
  NotificationSetupDrawer: 'Notifications',
  PaymentSelection: 'Payment method',
};
