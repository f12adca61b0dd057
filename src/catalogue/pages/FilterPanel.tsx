import type { ReactElement, ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, spacing, textSizes, TOUCH_TARGET } from '@/ui/theme';
import { SELECTED } from '../listingFacets';
import type { ListingState } from '../listingState';
import type { Facet, FacetValue } from '../listRecords';
import type { ProductListing } from '../productListing';
import { Chip } from './Chip';
import { FilterDrawer } from './FilterDrawer';
import { Filters } from './Filters';
import { PriceSlider } from './PriceSlider';

interface FilterPanelProps {
  listing: ProductListing;
  state: ListingState;
  snapHeight: string;
}

/** All by which a list can be narrowed. The list behind it follows each tap. */
export function FilterPanel({ listing, state, snapHeight }: FilterPanelProps) {
  return (
    <FilterDrawer
      index={0}
      snapHeight={snapHeight}
      onClose={() => listing.applyFilter()}
      onCancel={() => listing.cancelFilter()}
    >
      <Filters
        renderFilters={state.facets.map((facet) => groupOf(facet, listing, state))}
        isLoadingInitialProducts={state.isLoadingInitialProducts}
        totalResults={state.pagination.totalResults}
        applyFilter={() => listing.applyFilter()}
        cancelFilter={() => listing.cancelFilter()}
      />
    </FilterDrawer>
  );
}

function groupOf(facet: Facet, listing: ProductListing, state: ListingState): ReactElement {
  const { code, name } = facet;
  return (
    <View key={code} style={styles.group}>
      <Text weight="700" role="heading" aria-level={2} style={styles.name}>
        {name}
      </Text>
      {code === 'price' ? (
        <PriceSlider
          data={state.initialPriceFilters}
          minSliderIndex={state.minIndex ?? 0}
          maxSliderIndex={state.maxIndex ?? state.initialPriceFilters.length}
          handlePriceFilter={(pairs, label, min, max) => listing.handlePriceFilter(pairs, label, min, max)}
          resetSliderHandles={state.resetSliderHandles}
          setResetSliderHandles={listing.setResetSliderHandles}
        />
      ) : (
        <Values facet={facet} listing={listing} priceFilterValues={state.priceFilterValues} />
      )}
    </View>
  );
}

interface ValuesProps {
  facet: Facet;
  listing: ProductListing;
  priceFilterValues: string;
}

function Values({
  facet: { code, name, values, topValues = [], seeAllActive },
  listing,
  priceFilterValues,
}: ValuesProps) {
  const isSelected = code === SELECTED;
  const showsSome = topValues.length > 0 && !seeAllActive;
  const shown = (showsSome ? topValues : values).filter(({ isPrice }) => !isPrice);
  const price = isSelected && priceFilterValues;
  const chip = ({ name: text, selected, query: { query } }: FacetValue, place: number) => (
    <Chip
      key={place}
      text={text}
      isSelected={isSelected}
      onPress={() => listing.onFilterSelect(query.value, selected, text, name)}
    />
  );
  return (
    <>
      <View style={styles.chips}>
        {!!price && <Chip text={price} isSelected onPress={() => listing.clearPriceFilters()} />}
        {shown.map(chip)}
        {values.length === 0 && !price && <Text style={styles.none}>No results</Text>}
        {isSelected && values.length > 0 && (
          <Chip
            text="Clear all"
            icon={<Icons.CloseX width={14} height={14} color={colours.text} />}
            onPress={() => listing.onClearFilters()}
          />
        )}
      </View>
      {topValues.length > 0 && (
        <SeeMore onPress={() => listing.seeAllClicked(code)}>{showsSome ? 'See more...' : 'See less...'}</SeeMore>
      )}
    </>
  );
}

function SeeMore({ onPress, children }: { onPress: () => void; children: ReactNode }) {
  return (
    <Pressable role="button" onPress={onPress} style={styles.more}>
      <Text weight="700" style={styles.moreText}>
        {children}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  group: { gap: spacing.m },
  name: { fontSize: textSizes.title, color: colours.text },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s },
  none: { fontSize: textSizes.body, color: '#4d4d4d' },
  more: { alignSelf: 'flex-start', minHeight: TOUCH_TARGET, justifyContent: 'center', marginVertical: -spacing.s },
  moreText: { fontSize: textSizes.body, color: colours.text },
});
