import { useContext, useEffect, useRef, useState } from 'react';
import {
  ActivityIndicator,
  Keyboard,
  Pressable,
  ScrollView,
  type StyleProp,
  StyleSheet,
  TextInput,
  View,
  type ViewStyle,
} from 'react-native';
import { eNavPages, push } from '@/navigation/navigation';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { Insider } from '@/platform/marketing/insider';
import { useFlag } from '@/platform/useFlag';
import { openProduct } from '@/product/productOrigin';
import type { CommerceProduct } from '@/product/records';
import { useAppSize } from '@/ui/appSize';
import { Icons } from '@/ui/icons/Icons';
import { Modal } from '@/ui/Modal';
import { faceOf } from '@/ui/Text';
import { colours, radii, textSizes, TOUCH_TARGET } from '@/ui/theme';
import type { ProductListRouteParams } from '../listingRoute';
import { RecentSearches } from '../recentSearches';
import { listFor, logSuggestionTap } from '../searchChoice';
import { SearchContext } from '../SearchContext';
import { type CategorySuggestion, searchService } from '../searchService';
import { RecentSearch } from './RecentSearch';
import { SearchPredictions } from './SearchPredictions';
import { useKeyboard } from './useKeyboard';

export interface SearchModalProps {
  open: boolean;
  onRequestClose: () => void;
  /** The place of a search pill within its bar. */
  layout?: { x: number; y: number; width: number; height: number };
  /** That of a round search button. */
  minLayout?: { top: number; left: number; right: number };
  /** The bar's look, for the text field that takes its place. */
  searchStyle: StyleProp<ViewStyle>;
}

const recentSearches = new RecentSearches();

/** Space below all that the overlay shows. */
const FOOT = 40;

/** Takes the text of a search over the page, with the text field in the place of the bar that opened it. */
export function SearchModal({ open, onRequestClose, layout, minLayout, searchStyle }: SearchModalProps) {
  const { searchSuggestions, searchTerm } = useContext(SearchContext);
  const isRecentSearchEnabled = useFlag('isRecentSearchEnabled');
  const { width, height } = useAppSize();
  const keyboardHeight = useKeyboard();
  const input = useRef<TextInput>(null);
  /** Counts what was chosen or closed, so that a submitted text waiting for its answer never opens a page over it. */
  const choices = useRef(0);

  const [inputText, setInputText] = useState<string>();
  const [typed, setTyped] = useState<string>();
  const [usedArrow, setUsedArrow] = useState(false);
  const [suggestionIndex, setSuggestionIndex] = useState<number>();
  const [isSubmitting, setSubmitting] = useState(false);
  const [recent, setRecent] = useState<string[]>([]);

  const text = inputText ?? '';
  const highlight = inputText ?? searchTerm;
  const ga = { screen_name: `Search: ${highlight}` };

  useEffect(() => {
    if (open) Insider.tagEvent('search_tab_clicked')?.build();
  }, [open]);
  useEffect(() => {
    if (!open) return;
    let isWanted = true;
    void recentSearches.getSearches(text).then((searches) => isWanted && setRecent(searches));
    return () => {
      isWanted = false;
    };
  }, [open, text]);

  const forgetArrow = () => {
    setUsedArrow(false);
    setSuggestionIndex(undefined);
  };
  const close = () => {
    choices.current += 1;
    setSubmitting(false);
    onRequestClose();
  };
  const onBackButton = () => {
    Keyboard.dismiss();
    close();
    searchService.clearSearch();
  };
  const type = (next: string) => {
    setInputText(next);
    if (!usedArrow) setTyped(next);
    searchService.setSearchTerm(next);
  };
  const clear = () => {
    searchService.clearSearch();
    setInputText('');
    forgetArrow();
    input.current?.focus();
  };
  const openList = (params: ProductListRouteParams) => push(eNavPages.PLP, params);

  const submit = async (submitted: string) => {
    const words = submitted.trim();
    if (words && !isSubmitting) {
      setSubmitting(true);
      const choice = choices.current;
      const list = await listFor(words, searchSuggestions, { typed, usedArrow, suggestionIndex });
      if (choice === choices.current) {
        close();
        searchService.setSearchTerm(words);
        void recentSearches.setSearch(words);
        openList({ ...list, ga: { screen_name: `Search: ${searchTerm}` } });
      }
    }
    forgetArrow();
  };

  const chooseRecent = (chosen: string) => {
    void recentSearches.setSearch(chosen);
    close();
    const search = { searchTerm: chosen, typed: chosen, suggested: true, search_type: 'suggested' };
    openList({ ...search, title: 'Search results', ga: { screen_name: `Search: ${chosen}` } });
  };
  const chooseCategory = ({ name, code, parentCategoryName }: CategorySuggestion) => {
    close();
    logSuggestionTap('category', parentCategoryName, highlight);
    void recentSearches.setSearch(highlight);
    const category = { searchTerm: name, title: name, category: code, categoryFull: parentCategoryName };
    openList({ ...category, isSearch: true, typed, search_type: 'overlay_category', ga });
  };
  const chooseTerm = (term: string, index: number) => {
    close();
    logSuggestionTap('overlay', term, highlight);
    searchService.setSearchTerm(term);
    void recentSearches.setSearch(term);
    const suggestionServiceType = searchSuggestions?.isKSV ? 'KSV' : undefined;
    const search = { searchTerm: term, typed, suggestionIndex: index, suggestionServiceType, search_type: 'Suggested' };
    openList({ ...search, title: 'Search results', ga });
  };
  const takeTerm = (term: string, index: number) => {
    const taken = term.charAt(0).toUpperCase() + term.slice(1);
    setUsedArrow(true);
    setInputText(taken);
    searchService.setSearchTerm(taken);
    setSuggestionIndex(index + 1);
    firebaseAnalytics.logArrowClick({
      search_type: 'Suggested',
      search_dropdown_position: index + 1,
      search_dropdown_selected: taken,
      search_term: highlight,
    });
    input.current?.focus();
  };
  const chooseProduct = ({ code }: CommerceProduct, index: number) => {
    close();
    logSuggestionTap('product', code, highlight);
    const search_type = 'overlay_product';
    const search = { search_term: highlight, search_results_total: 1, search_type, search_dropdown_selected: code };
    firebaseAnalytics.logSearch(search);
    const place = { searchTerm: highlight, index: `overlay_${index}`, search_type, overlayClickValue: code };
    openProduct({ productCode: code, ...place });
  };

  const { categoryItems = [], products = [], suggestions = [] } = searchSuggestions ?? {};
  const hasSuggestions =
    text.trim() !== '' && searchTerm.trim() !== '' && categoryItems.length + products.length + suggestions.length > 0;

  const top = layout?.y ?? minLayout?.top ?? 0;
  const place = isRecentSearchEnabled
    ? { top, left: 0, right: 20 }
    : { top, left: layout?.x ?? minLayout?.left, right: minLayout?.right, width: layout?.width };
  const rowHeight = layout?.height ?? TOUCH_TARGET;
  return (
    <Modal transparent visible={open} animationType="fade" onRequestClose={close} aria-label="Search">
      <Pressable
        role="button"
        aria-label="Close the search"
        onPress={() => (keyboardHeight > 0 ? Keyboard.dismiss() : close())}
        style={styles.backdrop}
      />
      <View
        style={[
          styles.content,
          { width, height: height - keyboardHeight, paddingTop: top + rowHeight },
          isRecentSearchEnabled && styles.white,
        ]}
      >
        {/* The region of the page's own bar. */}
        <Pressable aria-hidden tabIndex={-1} onPress={onBackButton} style={[styles.bar, { height: top + rowHeight }]} />
        <View style={[styles.row, place, { height: rowHeight }]}>
          {isRecentSearchEnabled && (
            <Pressable role="button" aria-label="Back" onPress={onBackButton} hitSlop={6} style={styles.back}>
              <Icons.ChevronLeft width={24} height={24} color={colours.text} />
            </Pressable>
          )}
          <View style={[searchStyle, styles.field]}>
            {isSubmitting ? (
              <ActivityIndicator size={16} color="#4d4d4d" aria-label="Searching" />
            ) : (
              <Icons.Search width={16} height={16} color="#4d4d4d" />
            )}
            <TextInput
              ref={input}
              allowFontScaling={false}
              autoFocus
              autoCorrect={false}
              keyboardType="visible-password"
              value={text}
              onChangeText={type}
              onSubmitEditing={({ nativeEvent }) => void submit(nativeEvent.text)}
              submitBehavior="submit"
              placeholder="Start your search"
              placeholderTextColor="#4d4d4d"
              aria-label="Search"
              enterKeyHint="search"
              style={styles.input}
            />
            {(text !== '' || searchTerm !== '') && (
              <Pressable role="button" aria-label="Clear" onPress={clear} hitSlop={12}>
                <Icons.CloseSearch width={20} height={20} />
              </Pressable>
            )}
          </View>
        </View>
        <View style={styles.below}>
          {isRecentSearchEnabled && recent.length > 0 && (
            <RecentSearch
              searches={recent}
              typedLength={text.length}
              onPress={chooseRecent}
              onDelete={(search) => void recentSearches.delete(search, text).then(setRecent, () => undefined)}
            />
          )}
          {hasSuggestions && searchSuggestions && (
            <ScrollView
              keyboardShouldPersistTaps="always"
              style={[
                styles.suggestions,
                { maxHeight: Math.max(height / 2, keyboardHeight && height - keyboardHeight) },
              ]}
            >
              <SearchPredictions
                suggestions={searchSuggestions}
                highlight={highlight}
                onCategory={chooseCategory}
                onProduct={chooseProduct}
                onTerm={chooseTerm}
                onArrow={takeTerm}
              />
            </ScrollView>
          )}
        </View>
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.2)' },
  content: { alignSelf: 'center', paddingBottom: FOOT, pointerEvents: 'box-none' },
  white: { backgroundColor: colours.surface, pointerEvents: 'auto' },
  bar: { position: 'absolute', top: 0, left: 0, right: 0 },
  row: { position: 'absolute', flexDirection: 'row', alignItems: 'center' },
  back: { width: TOUCH_TARGET, height: '100%', alignItems: 'center', justifyContent: 'center' },
  field: { flex: 1, marginVertical: 0, marginLeft: 0 },
  input: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    padding: 0,
    fontFamily: faceOf(),
    fontSize: textSizes.title,
    color: colours.text,
    // The bar around the field shows that it has the focus; a browser's own frame would draw over it.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  below: { flexShrink: 1, marginHorizontal: 20, pointerEvents: 'box-none' },
  suggestions: { flexGrow: 0, marginTop: 8, borderRadius: radii.m, backgroundColor: colours.surface },
});
