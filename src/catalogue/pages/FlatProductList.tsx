import { FlashList } from '@shopify/flash-list';
import { memo, type ReactElement, useState } from 'react';
import {
  ActivityIndicator,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Pressable,
  StyleSheet,
  View,
} from 'react-native';
import { useFlag } from '@/platform/useFlag';
import { useSubject } from '@/platform/useSubject';
import type { ProductSummary } from '@/product/productSummary';
import { ProductTile } from '@/product/ProductTile';
import { cardHeightFor } from '@/product/tileHeight';
import { Text } from '@/ui/Text';
import { colours, spacing, textSizes, TOUCH_TARGET } from '@/ui/theme';
import { type AvailabilityData, GA_SEARCH } from '../listingAnalytics';
import { ProductPages } from '../productPages';

interface FlatProductListProps {
  /** The first page. Its records may be replaced by others of the same products, with their ratings. */
  initialData: ProductSummary[];
  loadMore: (page: number) => Promise<ProductSummary[]>;
  totalPages?: number;
  /** The back end has said that there is nothing more. */
  isComplete: boolean;
  /** Two columns of cards in place of rows. */
  isGrid?: boolean;
  ListHeaderComponent?: ReactElement | null;
  categoryName?: string;
  categoryLevel?: string;
  availabilityDataForAnalytics: AvailabilityData;
}

/** The products of a list, however many there are: only those near the shopper's eyes are drawn. */
export function FlatProductList({
  initialData,
  loadMore,
  totalPages,
  isComplete,
  isGrid = false,
  ListHeaderComponent,
  ...place
}: FlatProductListProps) {
  const [pages] = useState(() => new ProductPages(initialData, loadMore, totalPages));
  const { products: further, moreToCome, isLoading, hasFailed } = useSubject(pages.state$);
  const intelligent = useFlag('isIntelligentSashEnabled');
  const products = [...initialData, ...further];
  /** Cards beside each other are equally high. */
  const heightAt = (index: number) => {
    const first = index - (index % 2);
    return isGrid ? cardHeightFor(products.slice(first, first + 2), intelligent) : undefined;
  };

  const endReached = () => {
    if (!isComplete) void pages.endReached();
  };
  const tryAgain = () => void pages.endReached(true);
  // The list tells only once that its end is near; a page that failed is asked for again by scrolling on.
  const followScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentSize, contentOffset, layoutMeasurement } = nativeEvent;
    if (contentSize.height - contentOffset.y - layoutMeasurement.height < layoutMeasurement.height) endReached();
  };

  return (
    <FlashList
      // With other columns it is another list.
      key={isGrid ? 'grid' : 'rows'}
      data={products}
      numColumns={isGrid ? 2 : 1}
      keyExtractor={({ code = '' }, index) => `${code}_${index}`}
      renderItem={({ item, index }) => (
        <ProductTileRender item={item} index={index} height={heightAt(index)} isGrid={isGrid} {...place} />
      )}
      ListHeaderComponent={ListHeaderComponent}
      ListFooterComponent={
        <View style={styles.foot}>
          {moreToCome && !isComplete && (hasFailed ? <LoadAgain onPress={tryAgain} /> : <Spinner turns={isLoading} />)}
        </View>
      }
      onEndReached={endReached}
      onEndReachedThreshold={1}
      onScroll={followScroll}
      scrollEventThrottle={100}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={isGrid ? styles.grid : styles.rows}
    />
  );
}

/** Until the next page is asked for it lies far below the screen, where turning would only cost work in every frame. */
function Spinner({ turns }: { turns: boolean }) {
  return <ActivityIndicator animating={turns} size={24} color={colours.text} aria-label="Loading more" />;
}

function LoadAgain({ onPress }: { onPress: () => void }) {
  return (
    <Pressable role="button" onPress={onPress} style={styles.again}>
      <Text weight="700" style={styles.link}>
        Show more products
      </Text>
    </Pressable>
  );
}

interface ProductTileRenderProps extends Pick<
  FlatProductListProps,
  'categoryName' | 'categoryLevel' | 'availabilityDataForAnalytics'
> {
  item: ProductSummary;
  index: number;
  isGrid: boolean;
  /** Of a card. */
  height: number | undefined;
}

const ProductTileRender = memo(function ProductTileRender({
  item,
  index,
  isGrid,
  height,
  categoryName,
  categoryLevel,
  availabilityDataForAnalytics,
}: ProductTileRenderProps) {
  const { query, searchTerm, page_type, ...origin } = GA_SEARCH;
  return (
    <View style={[isGrid && styles.cell, isGrid && index % 2 === 1 && styles.second]}>
      <View style={{ height }}>
        <ProductTile
          item={item}
          index={index}
          hasWishList
          isPLP
          isPLPRedesigned={!isGrid}
          hasSetWidth={false}
          list_name="PLP"
          item_list_name="PLP"
          category_name={categoryName}
          category_level={categoryLevel}
          availabilityDataForAnalytics={availabilityDataForAnalytics}
          {...origin}
          searchTerm={query}
          overlayClickValue={searchTerm}
          page_type={query ? page_type : 'PLP'}
        />
      </View>
      <View style={styles.divider} />
    </View>
  );
});

const styles = StyleSheet.create({
  rows: { paddingLeft: spacing.s, paddingRight: 11 },
  grid: { paddingHorizontal: 11 },
  cell: { paddingRight: 6 },
  second: { paddingLeft: 6, paddingRight: 0 },
  divider: { height: 4, marginVertical: 9, borderRadius: 2, backgroundColor: colours.page },
  foot: { minHeight: 40, alignItems: 'center', paddingVertical: spacing.s },
  again: { minHeight: TOUCH_TARGET, justifyContent: 'center' },
  link: { fontSize: textSizes.body, color: colours.link },
});
