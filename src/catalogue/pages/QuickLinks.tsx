import { useEffect, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet } from 'react-native';
import { useAppSize } from '@/ui/appSize';
import { Text } from '@/ui/Text';
import { colours, TOUCH_TARGET } from '@/ui/theme';
import type { QuickLink } from '../listingRoute';

interface QuickLinksProps {
  quicklinks: readonly QuickLink[];
  /** -1 when none is lit. */
  active: number;
  onPress: (index: number) => void;
}

/** The page that opens has to stand still before the row moves. */
const OPENING_MS = 500;

/** Chips that lead to the lists beside this one. The active one stands in the middle. */
export function QuickLinks({ quicklinks, active, onPress }: QuickLinksProps) {
  const { width } = useAppSize();
  const row = useRef<ScrollView>(null);
  const places = useRef(new Map<number, { x: number; width: number }>());
  const isOpening = useRef(true);
  const [contentWidth, setContentWidth] = useState(0);

  useEffect(() => {
    const centre = () => {
      isOpening.current = false;
      const place = places.current.get(Math.max(0, active));
      if (place) row.current?.scrollTo({ x: Math.max(0, place.x + place.width / 2 - width / 2), animated: true });
    };
    const timer = setTimeout(centre, isOpening.current ? OPENING_MS : 0);
    return () => clearTimeout(timer);
  }, [active, width]);

  return (
    <ScrollView
      ref={row}
      horizontal
      scrollEnabled={contentWidth > width - 72}
      onContentSizeChange={setContentWidth}
      showsHorizontalScrollIndicator={false}
      style={styles.row}
      contentContainerStyle={styles.chips}
    >
      {quicklinks.map(({ title }, index) => (
        <Pressable
          key={`${title}_${index}`}
          role="button"
          aria-pressed={index === active}
          onPress={() => onPress(index)}
          onLayout={({ nativeEvent: { layout } }) => places.current.set(index, layout)}
          style={({ pressed }) => [styles.chip, pressed && styles.pressed]}
        >
          <Text weight="700" style={[styles.text, index === active && styles.active]}>
            {title}
          </Text>
        </Pressable>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  row: { flexGrow: 0 },
  chips: { paddingHorizontal: 11, gap: 4 },
  chip: { height: TOUCH_TARGET, justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  text: {
    paddingHorizontal: 12,
    paddingVertical: 7,
    borderRadius: 16,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 18,
    color: colours.text,
  },
  active: { backgroundColor: colours.primary },
});
