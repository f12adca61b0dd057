import { memo } from 'react';
import { drawerStackService } from '@/navigation/drawerStack';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { useFlag } from '@/platform/useFlag';
import {
  type HostPage,
  isRecommendationSource,
  openProduct,
  type ProductOrigin,
  productPageParameters,
  quickAddParameters,
} from './productOrigin';
import type { ProductSummary } from './productSummary';
import { TileCard } from './tile/TileCard';
import { TileRow } from './tile/TileRow';
import { hasUnitsToChoose } from './tileRules';

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    view_product: { id: string; name: string | undefined };
  }
}

/** A product inside a collection. What it is told of its place there goes on to the pages that it opens. */
export interface ProductTileProps extends ProductOrigin {
  item: ProductSummary;
  /** How many were ordered. */
  qty?: number;
  /** The amount that was paid, in place of the price. */
  orderValue?: string;
  isOrder?: boolean;
  /** The tighter form of a grid. */
  isPLP?: boolean;
  /** A row across the page, with a wide button. */
  isPLPRedesigned?: boolean;
  /** False: the card fills its cell. */
  hasSetWidth?: boolean;
  setWidth?: number;
  hasWishList?: boolean;
  stopPDPNav?: boolean;
  /** Told before the product opens, by tiles of personalised recommendations only. */
  onSelectProduct?: (position: number) => void;
  analyticsData?: HostPage;
}

/** Draws again only when one of its props is another one: callers hand over the records and functions they hold. */
export const ProductTile = memo(function ProductTile({
  item,
  qty,
  orderValue,
  isOrder = false,
  isPLP = false,
  isPLPRedesigned = false,
  hasSetWidth = true,
  setWidth = 162,
  hasWishList = false,
  stopPDPNav = false,
  onSelectProduct,
  analyticsData,
  ...origin
}: ProductTileProps) {
  const isRow = useFlag('isPlpRedesignEnabled') && isPLPRedesigned;

  const productTileDidPress = () => {
    if (isRecommendationSource(origin.source)) onSelectProduct?.(Number(origin.index ?? -1));
    firebaseAnalytics.logEventWithFacebook('view_product', { id: item.code, name: item.name });
    openProduct(productPageParameters(item, origin, analyticsData));
  };
  const cartButtonPressed = () => {
    if (isRow && hasUnitsToChoose(item)) return productTileDidPress();
    drawerStackService.openDrawer('QuickAddToTrolley', {
      route: { params: quickAddParameters(item, origin, analyticsData) },
    });
  };

  const shared = {
    item,
    qty,
    orderValue,
    isPLP,
    hasWishList,
    source: origin.source,
    searchTerm: origin.searchTerm,
    intelligent: useFlag('isIntelligentSashEnabled'),
    newTvLicence: useFlag('isNewTvLicenseEnabled'),
    onPress: stopPDPNav ? undefined : productTileDidPress,
    onPressCart: cartButtonPressed,
  };
  return isRow ? (
    <TileRow {...shared} />
  ) : (
    <TileCard {...shared} isOrder={isOrder} width={hasSetWidth ? setWidth : undefined} />
  );
});

export default ProductTile;
