import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { drawerStackService } from '@/navigation/drawerStack';
import type { PageProps } from '@/navigation/navigation';
import { useParametersCount } from '@/navigation/useParametersCount';
import { ContentService } from '@/content/contentService';
import type { ContentSlot } from '@/content/records';
import { renderSlots } from '@/content/renderSlots';
import { extractComponentsForPage, sortComponents } from '@/content/slotParsing';
import { failureOf } from '@/platform/api/failure';
import { Behind } from '@/ui/Behind';
import { colours } from '@/ui/theme';
import { NavigationDrawerButton } from '@/ui/shell/NavigationDrawerButton';
import { FilterPanel } from './FilterPanel';
import { ListingBody } from './ListingBody';
import { DidYouMean, SelectedFilters, SortAndFilter, TitleBar } from './ListingHead';
import { QuickLinks } from './QuickLinks';
import { TrolleyButton } from './TrolleyButton';
import { useProductListing } from './useProductListing';

/** The products of a category, below what editors have put there. */
export default function PCPPage(props: PageProps<'PCP'>) {
  return <CategoryProducts key={useParametersCount(props.route.params)} {...props} />;
}

/** What stands above a category's products; nothing when there is none or it can't be had. */
async function loadSlots(category: string): Promise<ContentSlot[]> {
  try {
    const reply = await new ContentService().getContentPage({ pageLabelOrId: category, pageType: 'CategoryPage' });
    return extractComponentsForPage(sortComponents(reply));
  } catch (error) {
    console.log('Category page', failureOf(error));
    return [];
  }
}

function CategoryProducts({ route, navigation }: PageProps<'PCP'>) {
  const [page, setPage] = useState<ContentSlot[]>([]);
  const { listing, state } = useProductListing(
    { route, navigation },
    {
      followsSearchesOnly: true,
      prepare: async () => setPage(await loadSlots(route.params?.category ?? '')),
    },
  );
  const { quicklinks, activeQuicklink, isFilterDrawerOpen } = state;
  const hasQuickLinks = quicklinks.length > 0;

  const titleBar = (
    <TitleBar
      listing={listing}
      state={state}
      slides={false}
      menu={!hasQuickLinks && <NavigationDrawerButton size={24} />}
    />
  );
  // The bar scrolls with the products. Where its switch may be why there are none, it has to stay within reach.
  const standsAlone = state.products.length === 0 && (state.promoToggleActive || state.hasFailed);

  const header = (
    <View style={styles.header}>
      {page.map((slot, index) => {
        const widgets = renderSlots(slot, '');
        return (
          widgets && (
            <View key={`content_slot_${index}`} style={styles.slot}>
              {widgets}
            </View>
          )
        );
      })}
      <DidYouMean spelling={state.didYouMean} />
      {titleBar}
    </View>
  );

  return (
    <View style={styles.page}>
      <Behind isCovered={isFilterDrawerOpen}>
        {standsAlone && titleBar}
        <View style={styles.list}>
          <ListingBody listing={listing} state={state} params={route.params} isGrid header={header} />
        </View>
        <SelectedFilters listing={listing} state={state} />
        {/* Only out of sight: "Filter" gets the focus back. */}
        <View style={[styles.bar, isFilterDrawerOpen && styles.hidden]}>
          <TrolleyButton onPress={() => openTrolley(navigation)} />
          <SortAndFilter listing={listing} />
        </View>
        {hasQuickLinks && (
          <View style={styles.links}>
            <NavigationDrawerButton size={24} />
            <QuickLinks
              quicklinks={quicklinks}
              active={activeQuicklink}
              onPress={(index) => void listing.onQuicklinkPress(index)}
            />
          </View>
        )}
      </Behind>
      {isFilterDrawerOpen && <FilterPanel listing={listing} state={state} snapHeight="99%" />}
    </View>
  );
}

function openTrolley(navigation: PageProps<'PCP'>['navigation']) {
  const close = () => drawerStackService.closeDrawer();
  drawerStackService.openDrawer('CartDrawer', {
    navigation,
    embedded: true,
    bkw: false,
    onAddressRequestClose: close,
    onNav: close,
    onCloseTrolley: close,
  });
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.surface },
  list: { flex: 1 },
  header: { marginHorizontal: -11 },
  slot: { marginTop: 14, gap: 16 },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderTopWidth: 1,
    borderTopColor: colours.border,
  },
  hidden: { display: 'none' },
  links: { flexDirection: 'row', alignItems: 'center', paddingLeft: 16 },
});
