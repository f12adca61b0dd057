/*
 * Lists the five entries of the navigation bar, each with a route, an optional source of route
 * parameters and a function that draws its icon as selected or not. Three of the icons carry a
 * count: their components subscribe to the cart, notification or wishlist subject through
 * useSubject and pass the number to CountedIcon, which turns it into badge text. A new number thus
 * redraws the button while the list, built once at load, stays the same.
 */
import type { ReactElement } from 'react';
import { eNavPages, type ParamsOf, type RouteName } from '@/navigation/routes';
import { cartService } from '@/cart/cartService';
import { categoryService } from '@/catalogue/categoryService';
import { notificationsService } from '@/notifications/notificationsService';
import { useSubject } from '@/platform/useSubject';
import { Badge } from '@/ui/Badge';
import type { Icon } from '@/ui/icons/icon';
import { Icons } from '@/ui/icons/Icons';
import { colours } from '@/ui/theme';
import type { WishlistsResponse } from '@/wishlist/records';
import { wishlistService } from '@/wishlist/wishlistService';
import { badgeText } from './badgeText';

export interface NavigationBarItem {
  name: string;
  route: RouteName;
  /** Asked at each press. */
  getParams?: () => object;
  onSelectionChanged: (isSelected: boolean) => ReactElement;
}

interface CountedIconProps {
  icon: Icon;
  count: number | null | undefined;
}

/**
 * The icon is renamed because JSX takes a lower-case tag for a built-in element. A null or
 * undefined count goes to badgeText as it is.
 */
function CountedIcon({ icon: Drawing, count }: CountedIconProps) {
  return (
    <Badge value={badgeText(count)} alignment={{ top: -7, right: -8 }}>
      <Drawing color={colours.text} />
    </Badge>
  );
}

function CartMenuButton({ icon }: { icon: Icon }) {
  return <CountedIcon icon={icon} count={useSubject(cartService.cartBadge$)} />;
}

function NotificationMenuButton({ icon }: { icon: Icon }) {
  return <CountedIcon icon={icon} count={useSubject(notificationsService.count$)} />;
}

/**
 * Two lists with 2 and 3 visible items give 5. An empty array gives 0 through the starting value,
 * while a missing response or allWishLists gives undefined.
 */
const visibleItems = (lists: WishlistsResponse | null) =>
  lists?.allWishLists?.reduce((sum, { visibleCount }) => sum + visibleCount, 0);

function WishListButton({ icon }: { icon: Icon }) {
  return <CountedIcon icon={icon} count={useSubject(wishlistService.wishlist$, visibleItems)} />;
}

/** The first department, with its name in analytics. */
export function firstCategory(): NonNullable<ParamsOf<'Category'>> {
  // A default title of Food gives the screen name C1 > Food.
  const title = categoryService.getDefaultCategoryTitle();
  return { title, ga: { screen_name: `C1 > ${title}` } };
}

export const NavigationBarDefaultItems: readonly NavigationBarItem[] = [
  {
    name: 'Home',
    route: eNavPages.Home,
    onSelectionChanged: (isSelected) =>
      isSelected ? <Icons.HomeActive color={colours.text} /> : <Icons.Home color={colours.text} />,
  },
  {
    name: 'Categories',
    route: eNavPages.Category,
    getParams: firstCategory,
    onSelectionChanged: (isSelected) =>
      isSelected ? <Icons.BrowseActive color={colours.text} /> : <Icons.Browse color={colours.text} />,
  },
  {
    name: 'Notifications',
    route: eNavPages.Notifications,
    // Both states return the same component type, so React can keep the button mounted, with its
    // subscription, when the selection changes.
    onSelectionChanged: (isSelected) => <NotificationMenuButton icon={isSelected ? Icons.BellActive : Icons.Bell} />,
  },
  {
    name: 'Wishlist',
    route: eNavPages.Wishlist,
    onSelectionChanged: (isSelected) => <WishListButton icon={isSelected ? Icons.WishlistActive : Icons.Wishlist} />,
  },
  {
    name: 'Trolley',
    route: eNavPages.CartPage,
    onSelectionChanged: (isSelected) => <CartMenuButton icon={isSelected ? Icons.CartActive : Icons.Cart} />,
  },
];
