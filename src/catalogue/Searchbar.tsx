import { type RefObject, useContext, useRef, useState } from 'react';
import { Pressable, StyleSheet, type StyleProp, type View, type ViewStyle } from 'react-native';
import { useComponentMount } from '@/platform/appHooks';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { radii, textSizes } from '@/ui/theme';
import { SearchModal, type SearchModalProps } from './pages/SearchModal';
import { SearchContext } from './SearchContext';
import { searchService } from './searchService';

interface SearchbarProps {
  mode?: 'default' | 'compact';
  /** Laid over the pill's own style. */
  styles?: StyleProp<ViewStyle>;
  onPress?: () => void;
  navigation?: unknown;
}

type Place = Pick<SearchModalProps, 'layout' | 'minLayout'>;

/** The pill with what was last searched for. It opens the search over the page, with the text field in its own place. */
export function Searchbar({ mode = 'default', styles: style, onPress }: SearchbarProps) {
  const { searchTerm } = useContext(SearchContext);
  const bar = useRef<View>(null);
  const [place, setPlace] = useState<Place>({});
  /** Once it has been opened, the overlay keeps what was typed for as long as the bar lives. */
  const [overlay, setOverlay] = useState<'never opened' | 'open' | 'closed'>('never opened');
  const isCompact = mode === 'compact';
  const shown = searchTerm || 'Start your search';

  useComponentMount(() => void searchService.oneShotHttpClient());

  const look = [isCompact ? styles.button : styles.pill, style];
  return (
    <>
      <Pressable
        ref={bar}
        role="button"
        aria-label={isCompact && !searchTerm ? 'Search' : `Search: ${shown}`}
        onLayout={() => measure(bar, isCompact, setPlace)}
        onPress={() => {
          onPress?.();
          // An alert above the page moves the bar without laying it out anew.
          measure(bar, isCompact, setPlace);
          setOverlay('open');
        }}
        style={look}
      >
        <Icons.Search width={16} height={16} color="#4d4d4d" />
        {!isCompact && (
          <Text style={styles.term} numberOfLines={1}>
            {shown}
          </Text>
        )}
      </Pressable>
      {overlay !== 'never opened' && (
        <SearchModal
          open={overlay === 'open'}
          onRequestClose={() => setOverlay('closed')}
          {...place}
          searchStyle={look}
        />
      )}
    </>
  );
}

function measure(bar: RefObject<View | null>, isCompact: boolean, setPlace: (place: Place) => void) {
  // Bars may lie deep in their page, but the overlay covers all of the screen: `top` is counted from there.
  bar.current?.measure((x, _y, width, height, _left, top) =>
    setPlace(isCompact ? { minLayout: { top, left: x, right: x } } : { layout: { x, y: top, width, height } }),
  );
}

const styles = StyleSheet.create({
  pill: {
    flex: 1,
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: radii.round,
    backgroundColor: '#EDEFF2',
  },
  button: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: '#EDEFF2',
  },
  term: { flexShrink: 1, fontSize: textSizes.body, color: '#4d4d4d' },
});
