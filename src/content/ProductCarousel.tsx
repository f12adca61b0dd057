import { memo, useContext, useDeferredValue, useEffect } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import type { AnalyticsItem } from '@/platform/analytics/events';
import { useFlag } from '@/platform/useFlag';
import { getItemListIdParam } from '@/product/productAnalytics';
import { type HostPage, isRecommendationSource, type RecommendationSource } from '@/product/productOrigin';
import type { ProductSummary } from '@/product/productSummary';
import { ProductTile } from '@/product/ProductTile';
import { cardHeightFor } from '@/product/tileHeight';
import { followTarget, type QuickLink } from './followTarget';
import { type HomeAnalytics, HomeAnalyticsContext } from './HomeAnalyticsContext';
import { ListHeading } from './ListHeading';
import type { ProductCollection } from './records';
import { useRatedProducts } from './useRatedProducts';

interface RecommendationEvent {
  page_type: 'Cart' | 'PDP';
  list_name: string | undefined;
  p13n_strategy: string | undefined;
  placement_id: string | undefined;
  list_item_count: number;
  carousal_position: number | undefined;
}

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    view_item_list: RecommendationEvent & { items: AnalyticsItem[] };
    /** The price of the one item is a text here. */
    select_item: RecommendationEvent & { items: Omit<AnalyticsItem, 'price'> & { price: string } };
  }
}

export interface ProductCarouselProps {
  data: ProductCollection;
  /** Handed on to the product list that "See all" opens. */
  quickLinks?: readonly QuickLink[];
  /** Between the tiles. */
  gap?: number;
  /** Of each tile. */
  size?: { width: number };
  analyticsData?: HostPage;
  titlePaddingHorizontal?: number;
  contentPaddingLeft?: number;
  /** Marks a row of personalised recommendations. */
  source?: RecommendationSource;
  /** Among the trolley's rows that have products, from 1. */
  carousalPosition?: number;
  /** The row comes while the shopper scrolls: its tiles follow in steps that leave the page free to move. */
  canWait?: boolean;
}

const TILE = { width: 162 };

/** A titled row of products. */
export const ProductCarousel = memo(function ProductCarousel({
  data,
  quickLinks,
  gap = 10,
  size = TILE,
  analyticsData,
  titlePaddingHorizontal = 20,
  contentPaddingLeft = 20,
  source,
  carousalPosition,
  canWait = false,
}: ProductCarouselProps) {
  const products = useRatedProducts(data.products);
  const intelligent = useFlag('isIntelligentSashEnabled');
  const height = products.length > 0 ? cardHeightFor(products, intelligent) : 0;
  const hasTiles = useDeferredValue(true, !canWait);
  const homeAnalytics = useContext(HomeAnalyticsContext);
  const isPersonal = isRecommendationSource(source);

  // The row is told of once for each list of products, whatever else changes with it.
  useEffect(() => {
    if (isPersonal) tellOfRecommendations(data, source, carousalPosition);
    else tellOfList(data, homeAnalytics);
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [data.products]);

  const productSelected = (position: number) => {
    const product = data.products[position];
    if (isPersonal && product) tellOfSelection(data, product);
  };

  const recommendation = isPersonal && {
    strategy_id: data.strategyId,
    placement_id: data.placementId,
    list_item_count: products.length,
    list_name: data.title,
  };

  return (
    <View>
      <ListHeading
        text={data.title}
        paddingHorizontal={titlePaddingHorizontal}
        onSeeAll={
          data.hasSeeAll
            ? () => followTarget('carouselSeeAll', { ...data, target: data.seeAllTarget, quickLinks, analyticsData })
            : undefined
        }
      />
      {!hasTiles ? (
        <View style={{ height }} />
      ) : (
        <FlatList
          horizontal
          data={products}
          keyExtractor={keyOf}
          getItemLayout={(_, index) => ({
            index,
            length: size.width + gap,
            offset: contentPaddingLeft + index * (size.width + gap),
          })}
          initialNumToRender={3}
          maxToRenderPerBatch={2}
          windowSize={2}
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={{ paddingLeft: contentPaddingLeft, paddingRight: 10 }}
          style={[styles.row, { height }]}
          renderItem={({ item, index }) => (
            <View style={{ width: size.width + gap, height }}>
              <ProductTile
                item={item}
                index={index}
                hasSetWidth
                setWidth={size.width}
                hasWishList
                fromCart={source === 'cartRecommendation'}
                item_list_id={data.uid}
                item_list_name={data.title}
                analyticsData={analyticsData}
                source={source}
                onSelectProduct={productSelected}
                {...recommendation}
                {...(isPersonal && { item_index: index + 1 })}
                {...(source === 'cartRecommendation' && { carousal_position: carousalPosition })}
              />
            </View>
          )}
        />
      )}
    </View>
  );
});

export default ProductCarousel;

const keyOf = ({ code }: ProductSummary, index: number) => `${code}_${index}`;

function tellOfRecommendations(
  data: ProductCollection,
  source: RecommendationSource,
  carousalPosition: number | undefined,
) {
  const isInTrolley = source === 'cartRecommendation';
  if (isInTrolley) firebaseAnalytics.setPage('Cart', 'Cart');
  firebaseAnalytics.logEvent('view_item_list', {
    page_type: isInTrolley ? 'Cart' : 'PDP',
    ...recommendationOf(data),
    carousal_position: isInTrolley ? carousalPosition : 1,
    items: data.products.map((product) => itemOf(product, recommendedList(data))),
  });
}

function tellOfSelection(data: ProductCollection, product: ProductSummary) {
  firebaseAnalytics.logEvent('select_item', {
    page_type: 'PDP',
    ...recommendationOf(data),
    carousal_position: 1,
    items: { ...itemOf(product, recommendedList(data)), price: String(product.price?.value ?? '') },
  });
}

const recommendationOf = ({ title, strategyId, placementId, products }: ProductCollection) => ({
  list_name: title,
  p13n_strategy: strategyId,
  placement_id: placementId,
  list_item_count: products.length,
});

const recommendedList = ({ strategyId, placementId, title }: ProductCollection) => ({
  item_list_id: getItemListIdParam(strategyId, placementId),
  item_list_name: title,
});

/** On the home page only once for each title. */
function tellOfList({ title, uid, products }: ProductCollection, home: HomeAnalytics | null) {
  if (home?.checkIfAnalyticsTriggeredFor(title)) return;
  const list = { item_list_name: title, item_list_id: uid };
  const items = products.filter(({ code }) => code).map((product) => itemOf(product, list));
  void firebaseAnalytics
    .logViewItemListWithPromice({ ...list, items })
    .then(() => home?.addKeyForAnalyticsTriggered(title));
}

export function itemOf(
  { code, name, price }: ProductSummary,
  list: { item_list_id: string; item_list_name: string | undefined },
): AnalyticsItem {
  return { item_id: code, item_name: name, price: price?.value, ...list };
}

const styles = StyleSheet.create({ row: { flexGrow: 0 } });
