import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ProductCarousel } from '@/content/ProductCarousel';
import { CmsTypeCode, type ProductCollection } from '@/content/records';
import { productService, type RecommendationResult } from '@/product/productService';

const ANALYTICS = { page: 'Cart', screen_name: 'Cart' };

/** Products that go with those in the trolley, a row for each way to choose them. */
export function CartRecommendations({ cartProducts }: { cartProducts: readonly string[] }) {
  const [collections, setCollections] = useState<ProductCollection[]>([]);
  // A change of quantities makes a new list of the same codes, which asks for nothing.
  const asked = JSON.stringify(cartProducts);

  useEffect(() => {
    const codes = JSON.parse(asked) as string[];
    if (codes.length === 0) return undefined;
    let isWanted = true;
    void productService.getCartRecommendationProduct(codes).then((results) => {
      if (isWanted && results.length > 0) setCollections(results.map(collectionOf));
    });
    return () => {
      isWanted = false;
    };
  }, [asked]);

  return collections
    .filter(({ products }) => products.length > 0)
    .map((collection, index) => (
      <View key={collection.placementId ?? collection.uid} style={styles.row}>
        <ProductCarousel
          data={collection}
          gap={6}
          size={{ width: 162 }}
          titlePaddingHorizontal={0}
          contentPaddingLeft={10}
          analyticsData={ANALYTICS}
          source="cartRecommendation"
          carousalPosition={index + 1}
        />
      </View>
    ));
}

const collectionOf = ({ title, products, placementId, strategyId }: RecommendationResult): ProductCollection => ({
  name: title ?? '',
  title,
  type: 'Carousel',
  typeCode: CmsTypeCode.productCarousel,
  products,
  uid: `P13NCartRecommendationCarousel_${products.map(({ code }, index) => `${code}-${index}`).join('&')}`,
  placementId,
  strategyId,
  hasSeeAll: false,
});

const styles = StyleSheet.create({
  // Tiles slide out at the page's edge.
  row: { marginBottom: 20, marginRight: -20 },
});
