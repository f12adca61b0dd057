import type { ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { replaceWithPLP } from '@/navigation/navigation';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, textSizes, TOUCH_TARGET } from '@/ui/theme';
import { SELECTED } from '../listingFacets';
import type { ListingState } from '../listingState';
import type { SpellData } from '../listRecords';
import type { ProductListing } from '../productListing';
import { searchService } from '../searchService';
import { Chip } from './Chip';
import { openSorts } from './openSorts';
import { PromoToggle } from './PromoToggle';

// What stands above the products of a list.

interface PartProps {
  listing: ProductListing;
  state: ListingState;
}

function searchSuggestion(suggestion = '') {
  searchService.setSearchTerm(suggestion);
  firebaseAnalytics.setSuggestionTapped(true);
  replaceWithPLP({
    searchTerm: suggestion,
    typed: suggestion,
    title: 'Search results',
    isSuggestion: true,
    search_type: 'text',
    ga: { screen_name: `Search: ${suggestion}` },
  });
}

/** What the shop made of the words, where it would spell them in another way. */
export function DidYouMean({ spelling }: { spelling: SpellData }) {
  const { spellType, originalTerm, correctedTerm, suggestion } = spelling;
  if (spellType === 'SPELL_SUGGESTION') {
    return (
      <Text style={styles.spelling}>
        Showing results for<Text weight="700"> {originalTerm}.</Text> Did you mean:{' '}
        <Text weight="700" role="link" onPress={() => searchSuggestion(suggestion)} style={styles.suggestion}>
          {suggestion}
        </Text>
        ?
      </Text>
    );
  }
  if (spellType !== 'AUTOCORRECT') return null;
  return (
    <Text style={styles.spelling}>
      No results found for <Text weight="700">{originalTerm}, </Text>showing results for{' '}
      <Text weight="700">{correctedTerm} </Text>instead.
    </Text>
  );
}

/** `menu` is the side menu's button, where the list has it here. */
export function TitleBar({ listing, state, menu, slides = true }: PartProps & { menu?: ReactNode; slides?: boolean }) {
  return (
    <View style={styles.titleBar}>
      {menu}
      <Text weight="700" role="heading" numberOfLines={1} style={styles.title}>
        {state.title}
      </Text>
      {!state.hidePromoToggle && (
        <PromoToggle isActive={state.promoToggleActive} slides={slides} onPress={() => listing.onTogglePromoFilter()} />
      )}
    </View>
  );
}

/** All that narrows the list, each with a tap to take it away. */
export function SelectedFilters({ listing, state }: PartProps) {
  const { facets, priceFilterValues } = state;
  const selected = facets.find(({ code }) => code === SELECTED)?.values ?? [];
  const shown = selected.filter(({ isPrice }) => !isPrice);
  if (selected.length === 0 || (shown.length === 0 && !priceFilterValues)) return null;
  const close = <Icons.CloseChip width={10} height={10} color={colours.text} />;
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.selected}
      contentContainerStyle={styles.selectedChips}
    >
      {priceFilterValues !== '' && (
        <Chip
          text={priceFilterValues}
          label={`Remove ${priceFilterValues}`}
          icon={close}
          onPress={() => listing.clearPriceFilters()}
        />
      )}
      {shown.map(({ name, query }, place) => (
        <Chip
          key={place}
          text={name}
          label={`Remove ${name}`}
          icon={close}
          onPress={() => listing.onFilterSelect(query.query.value, true, name, 'Selected')}
        />
      ))}
    </ScrollView>
  );
}

export function SortAndFilter({ listing }: Pick<PartProps, 'listing'>) {
  return (
    <View style={styles.buttons}>
      <BarButton text="Sort" icon={<Icons.Sort width={16} height={16} />} onPress={() => openSorts(listing)} />
      <BarButton
        text="Filter"
        icon={<Icons.Filter width={16} height={16} />}
        onPress={() => listing.openFilterDrawer()}
      />
    </View>
  );
}

function BarButton({ text, icon, onPress }: { text: string; icon: ReactNode; onPress: () => void }) {
  return (
    <Pressable role="button" onPress={onPress} style={({ pressed }) => [styles.button, pressed && styles.pressed]}>
      {icon}
      <Text weight="700" style={styles.buttonText}>
        {text}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  spelling: {
    paddingHorizontal: 16,
    paddingVertical: 8,
    fontSize: textSizes.body,
    lineHeight: 20,
    color: colours.text,
  },
  suggestion: { color: colours.link, textDecorationLine: 'underline' },
  titleBar: { minHeight: TOUCH_TARGET, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  title: { flex: 1, fontSize: textSizes.title, color: colours.text },
  selected: { flexGrow: 0, height: 45 },
  selectedChips: { alignItems: 'center', gap: 8, paddingHorizontal: 16 },
  buttons: { flex: 1, flexDirection: 'row', gap: 8 },
  button: {
    flex: 1,
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: colours.border,
    backgroundColor: colours.surface,
  },
  pressed: { opacity: 0.6 },
  buttonText: { fontSize: textSizes.body, color: colours.text },
});
