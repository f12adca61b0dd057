import type { ReactElement } from 'react';
import { eNavPages, type RouteName } from '@/navigation/routes';
import { cartService } from '@/cart/cartService';
import { notificationsService } from '@/notifications/notificationsService';
import { SETTINGS } from '@/platform/settings';
import { useSubject } from '@/platform/useSubject';
import { Badge } from '@/ui/Badge';
import type { Icon } from '@/ui/icons/icon';
import { Icons } from '@/ui/icons/Icons';
import { colours } from '@/ui/theme';
import { wishlistService } from '@/wishlist/wishlistService';
import { badgeText } from '../bars/badgeText';
import { firstCategory } from '../bars/menuItems';

export interface NavigationDrawerItem {
  label: string;
  /** Without one there is no page yet. */
  route?: RouteName;
  /** Asked when the item is pressed. */
  getParams?: () => object;
  icon: () => ReactElement;
}

const drawn = (Drawing: Icon) => <Drawing color={colours.surface} width={17} height={17} />;

function Counted({ icon, count }: { icon: Icon; count: number | null | undefined }) {
  return (
    <Badge value={badgeText(count)} alignment={{ top: -10, right: -10 }}>
      {drawn(icon)}
    </Badge>
  );
}

function WishlistIcon() {
  return (
    <Counted
      icon={Icons.Wishlist}
      count={useSubject(wishlistService.currentWishlist$, (wishlist) => wishlist?.visibleCount)}
    />
  );
}

function TrolleyIcon() {
  return <Counted icon={Icons.Cart} count={useSubject(cartService.cartBadge$)} />;
}

function InboxIcon() {
  return <Counted icon={Icons.Bell} count={useSubject(notificationsService.count$)} />;
}

export const NavigationDrawerDefaultItems: readonly NavigationDrawerItem[] = [
  { label: 'Home', route: eNavPages.Home, icon: () => drawn(Icons.Home) },
  { label: 'Shop', route: eNavPages.Category, getParams: firstCategory, icon: () => drawn(Icons.Browse) },
  { label: 'Wishlist', route: eNavPages.Wishlist, icon: () => <WishlistIcon /> },
  { label: 'Trolley', route: eNavPages.CartPage, icon: () => <TrolleyIcon /> },
  { label: 'My profile', route: eNavPages.Profile, icon: () => drawn(Icons.Profile) },
  { label: 'My notifications', route: eNavPages.Notifications, icon: () => <InboxIcon /> },
  { label: 'Orders', route: eNavPages.OrderList, icon: () => drawn(Icons.Order) },
  { label: 'Help', route: eNavPages.FAQ, icon: () => drawn(Icons.Help) },
  { label: 'Ts & Cs', route: eNavPages.TandCs, icon: () => drawn(Icons.Terms) },
  {
    label: 'Privacy Policy',
    route: eNavPages.ContactUs,
    getParams: () => ({ url: `${SETTINGS.groupSiteUrl}/privacy-policy-2/`, padding: 0 }),
    icon: () => drawn(Icons.InfoShield),
  },
];
