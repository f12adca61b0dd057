import type { ReactElement } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { PageNotice } from '@/ui/shell/PageNotice';
import { Text } from '@/ui/Text';
import { colours, spacing, textSizes } from '@/ui/theme';
import type { ProductListRouteParams } from '../listingRoute';
import type { ListingState } from '../listingState';
import type { ProductListing } from '../productListing';
import { FlatProductList } from './FlatProductList';

interface ListingBodyProps {
  listing: ProductListing;
  state: ListingState;
  params: ProductListRouteParams | undefined;
  isGrid?: boolean;
  header: ReactElement | null;
}

/** The products, or what there is in their place. */
export function ListingBody({ listing, state, params, isGrid, header }: ListingBodyProps) {
  if (state.products.length > 0) {
    return (
      <FlatProductList
        initialData={state.products}
        loadMore={listing.loadMore}
        totalPages={state.pagination.totalPages}
        isComplete={state.stopLoadingMoreProducts || state.products.length === state.pagination.totalResults}
        isGrid={isGrid}
        ListHeaderComponent={header}
        categoryName={state.title}
        categoryLevel={params?.category_level}
        availabilityDataForAnalytics={state.availabilityDataForAnalytics}
      />
    );
  }
  if (state.isLoadingInitialProducts) {
    return (
      <View style={styles.centred}>
        <ActivityIndicator size="large" color={colours.text} aria-label="Loading products" />
      </View>
    );
  }
  if (state.hasFailed) {
    return (
      <PageNotice
        title="Ooops!"
        message="We could not load these products. Please check your connection and try again."
        actions={[{ text: 'Try again', onPress: () => listing.reload() }]}
      />
    );
  }
  const [title, advice] = nothingFound(state.promoToggleActive, params?.searchTerm);
  return (
    <View style={styles.centred}>
      <Text weight="700" role="heading" style={styles.title}>
        {title}
      </Text>
      <Text style={styles.advice}>{advice}</Text>
    </View>
  );
}

function nothingFound(isPromosOnly: boolean, searchTerm: string | undefined): [title: string, advice: string] {
  if (isPromosOnly) {
    return [
      'We have loads of promotions for you,',
      'Just not in this category. Go back to the home screen and you can find our promotions in the Browse screen',
    ];
  }
  if (searchTerm) {
    return [`Sorry, no results found for "${searchTerm}"`, 'Please check your spelling or use different keywords.'];
  }
  return ['Sorry, no results found for this category', 'Please try another category'];
}

const styles = StyleSheet.create({
  centred: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: spacing.xxl, gap: spacing.m },
  title: { fontSize: textSizes.title, lineHeight: 22, color: colours.text, textAlign: 'center' },
  advice: { fontSize: textSizes.body, lineHeight: 20, color: colours.text, textAlign: 'center' },
});
