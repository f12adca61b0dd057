import { StyleSheet, View } from 'react-native';
import { OnboardingAddressBar } from '@/account/OnboardingAddressBar';
import type { CategoryNode } from '@/catalogue/categoryNode';
import type { ProductSummary } from '@/product/productSummary';
import { cardHeightFor } from '@/product/tileHeight';
import { useRecentlyViewed } from '@/product/useRecentlyViewed';
import type { GestureNotificationProps } from '@/ui/gestures/GestureNotification';
import { loadedLate } from '@/ui/loadedLate';
import { HEADING_HEIGHT } from '../ListHeading';
import { ProductCarousel } from '../ProductCarousel';
import { CmsTypeCode, type ContentSlot, type ProductCollection } from '../records';
import { PAGE_INSET, useBannerScale } from '../widgets/Banner';
import { CategoryCarousel } from '../widgets/CategoryCarousel';
import { getComponentType, HOME_BANNER, type HomeQuickLinks } from '../widgets/ComponentRender';
import { isMainCarousel } from './contentList';
import { SaveTheSale } from './SaveTheSale';

/** The card keeps its place at once, and shows with its gesture: drawn anew under a finger, it would lose the press. */
const Dismissible = loadedLate<GestureNotificationProps>(
  () => import('@/ui/gestures/GestureNotification').then((code) => ({ default: code.GestureNotification })),
  {
    Waiting: ({ children }) => (
      <View aria-hidden style={[styles.unseen, noTabStop]}>
        {children}
      </View>
    ),
  },
);

interface HomeHeaderProps {
  page: ContentSlot[];
  /** No page came: its banners need no place. */
  hasFailed: boolean;
  quickLinks: HomeQuickLinks;
  /** Absent while they are on their way. */
  categories?: Omit<CategoryNode, 'children'>[];
  /** The code of an order whose payment failed. */
  incompleteOrder?: string;
  onDismissOrder: () => void;
}

const TILE = { width: 162 };

/** What stands above everything that editors put on the home page. */
export function HomeHeader({
  page,
  hasFailed,
  quickLinks,
  categories,
  incompleteOrder,
  onDismissOrder,
}: HomeHeaderProps) {
  return (
    <View>
      {incompleteOrder !== undefined && (
        <Dismissible onDismiss={onDismissOrder}>
          <SaveTheSale orderCode={incompleteOrder} />
        </Dismissible>
      )}
      <View style={styles.address}>
        <OnboardingAddressBar />
      </View>
      {!hasFailed && <MainBannerCarousel slots={page} quickLinks={quickLinks} />}
      {categories?.length !== 0 && (
        <View style={[styles.block, styles.categories]}>
          {categories && <CategoryCarousel data={categories} isNavigatedFromCCP={false} />}
        </View>
      )}
      <RecentlyViewedRow quickLinks={quickLinks} />
    </View>
  );
}

interface MainBannerCarouselProps {
  slots: ContentSlot[];
  quickLinks: HomeQuickLinks;
}

export function MainBannerCarousel({ slots, quickLinks }: MainBannerCarouselProps) {
  const height = HOME_BANNER.height * useBannerScale(HOME_BANNER.width);
  for (const { slotId, components } of slots) {
    const index = components?.findIndex(isMainCarousel) ?? -1;
    const carousel = components?.[index];
    if (!carousel) continue;
    return (
      <View style={styles.block}>{getComponentType(index, `${slotId}_${carousel.uid}`, carousel, quickLinks)}</View>
    );
  }
  // Keeps the place while the first page is on its way.
  return <View style={styles.block}>{slots.length === 0 && <View style={[styles.comingBanner, { height }]} />}</View>;
}

function RecentlyViewedRow({ quickLinks }: { quickLinks: HomeQuickLinks }) {
  const { products, isComing } = useRecentlyViewed();
  const data = getRecentlyViewedComponent(products);
  if (!data) return isComing && <View style={[styles.block, styles.comingProducts]} />;
  return (
    <View style={styles.block}>
      <ProductCarousel data={data} gap={6} size={TILE} quickLinks={quickLinks.products} />
    </View>
  );
}

/** Nothing for a shopper who has not looked at anything yet. */
export function getRecentlyViewedComponent(products: ProductSummary[] | undefined): ProductCollection | undefined {
  if (!products?.length) return undefined;
  return {
    name: 'recentlyViewedCarousel',
    title: 'Recently Viewed',
    type: 'Carousel',
    typeCode: CmsTypeCode.productCarousel,
    products,
    uid: `recentlyViewedCarousel_${products.map(({ code }, index) => `${code}-${index}`).join('&')}`,
    hasSeeAll: false,
  };
}

/** Known to browsers only. */
const noTabStop: object = { visibility: 'hidden' };

const styles = StyleSheet.create({
  unseen: { opacity: 0, pointerEvents: 'none' },
  // The tip below the bar lies over the banner.
  address: { marginHorizontal: PAGE_INSET, marginBottom: 12, zIndex: 1 },
  block: { marginBottom: 20 },
  // Rows that come later find their place free: what is below them must not move away from a finger.
  categories: { minHeight: 100 },
  comingProducts: { height: HEADING_HEIGHT + cardHeightFor([], false) },
  comingBanner: { marginHorizontal: PAGE_INSET, borderRadius: 8, backgroundColor: '#EDEFF2' },
});
