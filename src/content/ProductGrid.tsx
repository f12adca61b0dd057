import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import type { HostPage } from '@/product/productOrigin';
import { ProductTile } from '@/product/ProductTile';
import { colours } from '@/ui/theme';
import { followTarget } from './followTarget';
import { ListHeading } from './ListHeading';
import { itemOf } from './ProductCarousel';
import type { ProductCollection } from './records';
import { useRatedProducts } from './useRatedProducts';

interface ProductGridProps {
  data: ProductCollection;
  /** Those pages have a heading of their own above each grid. */
  isOnContentPage?: boolean;
  analyticsData?: HostPage;
}

/** Products in two columns, all drawn at once: the page around them scrolls. */
export function ProductGrid({ data, isOnContentPage = false, analyticsData }: ProductGridProps) {
  const products = useRatedProducts(data.products);

  useEffect(() => {
    const list = { item_list_name: data.title, item_list_id: data.uid };
    firebaseAnalytics.logViewItemList({ ...list, items: data.products.map((product) => itemOf(product, list)) });
  }, [data]);

  return (
    <View>
      <ListHeading
        text={isOnContentPage ? undefined : data.name}
        onSeeAll={
          data.hasSeeAll
            ? () => followTarget('gridSeeAll', { ...data, target: data.seeAllTarget, analyticsData })
            : undefined
        }
      />
      <View style={styles.grid}>
        {products.map((product, index) => (
          <View key={`${product.code}_${index}`} style={styles.cell}>
            <ProductTile
              item={product}
              hasSetWidth={false}
              hasWishList
              isPLP
              item_list_id={data.uid}
              item_list_name={data.title}
              analyticsData={analyticsData}
            />
            <View style={styles.bar} />
          </View>
        ))}
      </View>
    </View>
  );
}

export default ProductGrid;

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 14 },
  cell: { width: '48.3%' },
  bar: { height: 4, backgroundColor: colours.page },
});
