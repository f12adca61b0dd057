import { useRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { Link } from '@/ui/Link';
import { Text } from '@/ui/Text';
import { colours, TOUCH_TARGET } from '@/ui/theme';
import { followTarget } from '../followTarget';
import type { NavigationCollection } from '../records';
import { PAGE_INSET } from './Banner';

/** Chips that stay in sight before the one of the page that is open. */
const SHOWN_BEFORE = 2;

interface ChipBarProps {
  data: Pick<NavigationCollection, 'links' | 'uid'>;
  /** The page that the bar stands on. */
  pageLabel: string;
}

/** Links to related pages. */
export function ChipBar({ data: { links, uid }, pageLabel }: ChipBarProps) {
  const bar = useRef<ScrollView>(null);
  const current = links.findLastIndex(({ target }) => target.value === pageLabel);
  const firstShown = current > 1 ? current - SHOWN_BEFORE : Math.max(current, 0);
  return (
    <ScrollView
      ref={bar}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.bar}
      contentContainerStyle={styles.chips}
    >
      {links.map(({ target, text }, index) => {
        const isActive = current < 0 ? index === 0 : target.value === pageLabel;
        return (
          <Link
            key={`${uid}_${index}`}
            aria-current={isActive ? 'page' : undefined}
            onPress={() => followTarget('chip', { target, title: text })}
            onLayout={({ nativeEvent: { layout } }) => {
              if (index === firstShown) bar.current?.scrollTo({ x: layout.x - PAGE_INSET, animated: false });
            }}
            style={({ pressed }) => [styles.chip, isActive && styles.active, pressed && styles.pressed]}
          >
            <Text weight="700" style={styles.text}>
              {text.trim()}
            </Text>
          </Link>
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  bar: { flexGrow: 0 },
  chips: { paddingHorizontal: PAGE_INSET, gap: 4 },
  chip: {
    height: TOUCH_TARGET,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: TOUCH_TARGET / 2,
  },
  active: { backgroundColor: colours.primary },
  pressed: { opacity: 0.6 },
  text: { fontSize: 14, color: colours.text },
});
