/*
 * Draws a list of a thousand product tiles from a single search request, so that scrolling can be
 * measured with real products. The products decide when the list appears; the fonts and the
 * wishlists load beside them and are not waited for.
 */
import { FlashList } from '@shopify/flash-list';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { authInstance } from '@/platform/api/clients';
import { regionService } from '@/platform/regionService';
import type { ProductSummary } from '@/product/productSummary';
import { ProductTile } from '@/product/ProductTile';
import { useFontsLoaded } from '@/ui/fonts';
import { wishlistService } from '@/wishlist/wishlistService';
import { PageLoading } from '../lazyPage';

const LENGTH = 1000;

async function loadProducts(): Promise<ProductSummary[]> {
  const { data } = await authInstance.httpClient.get<{ products: ProductSummary[] }>(
    'telhybris/v2/telvo/products/search',
    { params: { query: ':relevance', pos: regionService.store, pageSize: 100, fields: 'DEFAULT' } },
  );
  // Repeats the reply until the list is full: with 100 products, index 250 takes product 50. Codes
  // therefore occur several times, which is why the list's keys also carry the index.
  return Array.from({ length: LENGTH }, (_, index) => data.products[index % data.products.length]!);
}

/** A list as long as a shopper ever scrolls, for measuring: `npm run bench`. */
export default function ThousandTiles() {
  const [products, setProducts] = useState<ProductSummary[]>([]);
  useFontsLoaded();
  useEffect(() => {
    void loadProducts().then(setProducts);
    // A failed fetch ends as null, so it does not surface as an unhandled rejection.
    void wishlistService.fetchWishlists().catch(() => null);
  }, []);
  if (products.length === 0) return <PageLoading />;
  return (
    <View style={styles.page}>
      <FlashList
        data={products}
        keyExtractor={({ code }, index) => `${code}_${index}`}
        renderItem={({ item, index }) => (
          <ProductTile item={item} index={index} hasWishList isPLP isPLPRedesigned hasSetWidth={false} />
        )}
      />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, paddingHorizontal: 8, backgroundColor: '#F5F5F5' } });
