/*
 * Fetches twelve products when the page mounts and lays them out as tiles that lead to the
 * product's page. One state value carries all situations: an empty list shows the loading page,
 * 'failed' shows a notice, and a filled list is drawn. Trying again raises a counter that the
 * loading effect depends on, and so sends the request anew.
 */
import { useContext, useEffect, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { BarContainerContext } from '@/app/services/BarContainerContext';
import { pushToFullPagePDP } from '@/app/services/navigation';
import { authInstance } from '@/platform/api/clients';
import { regionService } from '@/platform/regionService';
import { formatPrice } from '@/product/formatPrice';
import type { ProductSummary } from '@/product/productSummary';
import { DefaultImage } from '@/ui/DefaultImage';
import { PageNotice } from '@/ui/shell/PageNotice';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';
import { PageLoading } from './lazyPage';

async function loadProducts(): Promise<ProductSummary[]> {
  // The store is read when the request is sent, so a retry asks for the store that is set by then.
  const { data } = await authInstance.httpClient.get<{ products?: ProductSummary[] }>(
    'telhybris/v2/telvo/products/search',
    { params: { query: ':relevance', pos: regionService.store, pageSize: 12, fields: 'DEFAULT' } },
  );
  // A reply without products becomes an empty list, so the length check in `HomePage` never meets
  // undefined.
  return data.products ?? [];
}

/** Shows what is sold until the shop window stands here. */
export function HomePage() {
  const { setAppBar } = useContext(BarContainerContext);
  const [products, setProducts] = useState<ProductSummary[] | 'failed'>([]);
  const [attempt, setAttempt] = useState(1);

  useEffect(() => setAppBar({ variant: 'search', hideBackButton: true }), [setAppBar]);
  // The effect does not read `attempt`; as a dependency it is what makes a retry load again.
  useEffect(() => {
    loadProducts().then(setProducts, () => setProducts('failed'));
  }, [attempt]);

  if (products === 'failed') {
    // Emptying the list leaves the 'failed' branch, so the loading page stands while the new
    // request runs.
    const retry = () => {
      setProducts([]);
      setAttempt(attempt + 1);
    };
    return (
      <PageNotice
        title="Ooops!"
        message="We could not load our products."
        actions={[{ text: 'Try again', onPress: retry }]}
      />
    );
  }
  if (products.length === 0) return <PageLoading />;
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <Text weight="700" style={styles.title} role="heading">
        Popular right now
      </Text>
      <View style={styles.products}>
        {products.map((product) => (
          <Tile key={product.code} {...product} />
        ))}
      </View>
    </ScrollView>
  );
}

/**
 * Shows the last of the product's images. The name is cut after two lines, and its minimum height
 * of 36 equals two lines of 18, so a short name takes as much room as a long one and the prices in
 * a row stay level.
 */
function Tile({ code, name, price, images }: ProductSummary) {
  return (
    <Pressable
      role="link"
      aria-label={name}
      onPress={() => pushToFullPagePDP({ productCode: code })}
      style={styles.tile}
    >
      <DefaultImage source={{ uri: images?.at(-1)?.url }} style={styles.picture} contentFit="contain" alt="" />
      <Text style={styles.name} numberOfLines={2}>
        {name}
      </Text>
      <Text weight="700" style={styles.price}>{`R ${formatPrice(price?.value)}`}</Text>
    </Pressable>
  );
}

/**
 * Two tiles of 48% take 96% of the row, so the gap has to fit into the remaining 4%, or the second
 * tile wraps.
 */
const styles = StyleSheet.create({
  page: { padding: spacing.l, gap: spacing.m },
  title: { fontSize: textSizes.heading, color: colours.text },
  products: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: spacing.m },
  tile: {
    width: '48%',
    padding: spacing.m,
    gap: spacing.xs,
    borderRadius: radii.m,
    borderWidth: 1,
    borderColor: colours.border,
  },
  picture: { width: 140, height: 140, alignSelf: 'center' },
  name: { minHeight: 36, fontSize: textSizes.body, lineHeight: 18, color: colours.text },
  price: { fontSize: textSizes.title, color: colours.text },
});
