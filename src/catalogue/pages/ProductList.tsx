import { useContext, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { BarContainerContext } from '@/navigation/BarContainerContext';
import { drawerStackService } from '@/navigation/drawerStack';
import type { PageProps } from '@/navigation/navigation';
import { useParametersCount } from '@/navigation/useParametersCount';
import { Behind } from '@/ui/Behind';
import { DefaultImage } from '@/ui/DefaultImage';
import { colours } from '@/ui/theme';
import { FilterPanel } from './FilterPanel';
import { ListingBody } from './ListingBody';
import { DidYouMean, SelectedFilters, SortAndFilter, TitleBar } from './ListingHead';
import { QuickLinks } from './QuickLinks';
import { useProductListing } from './useProductListing';

/** What a search found, what a category holds, or what a banner led to. */
export default function ProductList(props: PageProps<'PLP'>) {
  // Opened again with something else to list, the page begins anew.
  return <Listing key={useParametersCount(props.route.params)} {...props} />;
}

function Listing(props: PageProps<'PLP'>) {
  const { listing, state } = useProductListing(props, { reportsAvailability: true });
  const { showBottomBar } = useContext(BarContainerContext);
  const { quicklinks, activeQuicklink, products, isFilterDrawerOpen } = state;

  useEffect(() => {
    // An open drawer has hidden the bar for itself.
    if (!isFilterDrawerOpen && drawerStackService.getIndex() === -1) showBottomBar();
  }, [state, isFilterDrawerOpen, showBottomBar]);

  const { bannerImage, isTwoByOne } = quicklinks[activeQuicklink] ?? {};
  const hasTitleBar =
    products.length > 0 || state.promoToggleActive || state.isLoadingInitialProducts || state.hasFailed;
  return (
    <View style={styles.page}>
      <Behind isCovered={isFilterDrawerOpen}>
        <DidYouMean spelling={state.didYouMean} />
        {quicklinks.length > 0 && (
          <QuickLinks
            quicklinks={quicklinks}
            active={activeQuicklink}
            onPress={(index) => void listing.onQuicklinkPress(index)}
          />
        )}
        {hasTitleBar && <TitleBar listing={listing} state={state} />}
        <SelectedFilters listing={listing} state={state} />
        <View style={styles.buttons}>
          <SortAndFilter listing={listing} />
        </View>
        <View style={styles.list}>
          <ListingBody
            listing={listing}
            state={state}
            params={props.route.params}
            header={
              bannerImage && !isTwoByOne ? <DefaultImage source={{ uri: bannerImage }} style={styles.banner} /> : null
            }
          />
        </View>
      </Behind>
      {isFilterDrawerOpen && <FilterPanel listing={listing} state={state} snapHeight="90%" />}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.surface },
  buttons: { flexDirection: 'row', paddingHorizontal: 16, paddingVertical: 8 },
  list: { flex: 1 },
  banner: { width: '100%', aspectRatio: 2, borderRadius: 8, marginBottom: 12 },
});
