import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ProductCarousel } from '@/content/ProductCarousel';
import { CmsTypeCode, type ProductCollection } from '@/content/records';
import { Text } from '@/ui/Text';
import { colours, textSizes } from '@/ui/theme';
import type { RecommendationSource } from '@/product/productOrigin';
import { productService, type RecommendationResult } from '@/product/productService';
import type { ProductSummary } from '@/product/productSummary';
import { ProductTile } from '@/product/ProductTile';

interface RowProps {
  productCode: string;
}

export const ViewedAlsoViewedProducts = ({ productCode }: RowProps) => (
  <RecommendationRow
    source="viewedAlsoViewed"
    load={() => productService.getViewAlsoViewedProduct(productCode)}
    isAsked={productCode !== ''}
  />
);

export const SimilarItemsProducts = ({ productCode }: RowProps) => (
  <RecommendationRow
    source="similarItems"
    load={() => productService.getSimilarItemsProduct(productCode)}
    isAsked={productCode !== ''}
  />
);

interface RecommendationRowProps {
  source: Extract<RecommendationSource, 'viewedAlsoViewed' | 'similarItems'>;
  load: () => Promise<RecommendationResult>;
  isAsked: boolean;
}

const TILE = { width: 162 };

/** Asks once, for the product that it is first shown with. */
function RecommendationRow({ source, load, isAsked }: RecommendationRowProps) {
  const [row, setRow] = useState<ProductCollection>();
  useEffect(() => {
    let isShown = true;
    if (isAsked) {
      void load().then((result) => {
        if (isShown && result.products.length > 0) setRow(collectionOf(source, result));
      });
    }
    return () => {
      isShown = false;
    };
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, []);
  if (!row) return null;
  return (
    <ProductCarousel
      data={row}
      gap={6}
      size={TILE}
      titlePaddingHorizontal={0}
      contentPaddingLeft={10}
      source={source}
    />
  );
}

/** The list's id tells the pages that its tiles open where the shopper came from. */
function collectionOf(
  source: RecommendationRowProps['source'],
  { products, title, placementId, strategyId }: RecommendationResult,
): ProductCollection {
  return {
    uid: `${source}Carousel_${products.map(({ code }, index) => `${code}-${index}`).join('&')}`,
    name: title ?? '',
    title,
    type: 'Carousel',
    typeCode: CmsTypeCode.productCarousel,
    products,
    hasSeeAll: false,
    placementId,
    strategyId,
  };
}

/** What the commerce platform itself calls similar. */
export function RecommendedProducts({ productCode }: RowProps) {
  const [products, setProducts] = useState<ProductSummary[]>([]);
  useEffect(() => {
    let isWanted = true;
    productService.getProductReferences(productCode).then(
      ({ references = [] }) => {
        if (isWanted && references.length > 0) setProducts(references.flatMap(({ target }) => target ?? []));
      },
      // The row stays as it was.
      () => undefined,
    );
    return () => {
      isWanted = false;
    };
  }, [productCode]);
  if (products.length === 0) return null;
  return (
    <View>
      <Text weight="700" role="heading" style={styles.title}>
        You might also like
      </Text>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
        {products.map((item, position) => (
          <ProductTile key={`suggested-${position}`} item={item} index={position} />
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  title: { marginBottom: 10, fontSize: textSizes.heading, color: colours.text },
  row: { gap: 6 },
});
