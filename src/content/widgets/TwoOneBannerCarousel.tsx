import { memo, useEffect, useRef } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { followTarget, type QuickLink, type TappableElement } from '../followTarget';
import type { BannerItem, TwoByOneBannerCollection } from '../records';
import { BannerPicture, PAGE_INSET, useBannerScale } from './Banner';

interface TwoOneBannerCarouselProps {
  data: Pick<TwoByOneBannerCollection, 'banners'>;
  /** Shows the next pair by itself. */
  autoRotate?: boolean;
  /** Milliseconds between two pairs. */
  rotationInterval?: number;
  /** Of each square banner. */
  size?: { width: number };
  gap?: number;
  quickLinks?: readonly QuickLink[];
}

const BANNER = { width: 162 };

/** A row of pairs of square banners. */
export const TwoOneBannerCarousel = memo(function TwoOneBannerCarousel({
  data: { banners: pairs },
  autoRotate = false,
  rotationInterval = 5000,
  size = BANNER,
  gap = 10,
  quickLinks,
}: TwoOneBannerCarouselProps) {
  const list = useRef<FlatList>(null);
  const count = useRef(pairs.length);
  useEffect(() => {
    count.current = pairs.length;
  });

  useEffect(() => {
    if (!autoRotate) return undefined;
    let position = 0;
    const timer = setInterval(() => {
      position = position + 1 < count.current ? position + 1 : 0;
      if (count.current > 0) list.current?.scrollToIndex({ index: position, animated: true, viewPosition: 0.5 });
    }, rotationInterval);
    return () => clearInterval(timer);
    // The carousel turns, or does not, from its first showing on.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, []);

  const width = size.width * useBannerScale(2 * size.width + gap);
  const pitch = 2 * width + 2 * gap;
  const banner = (element: TappableElement, item: BannerItem) => (
    <BannerPicture
      {...item}
      width={width}
      height={width}
      onPress={() => followTarget(element, { target: item.target, name: item.name, quickLinks })}
    />
  );
  return (
    <FlatList
      ref={list}
      horizontal
      data={pairs}
      keyExtractor={([first], index) => `${first.source}_${index}`}
      getItemLayout={(_, index) => ({ index, length: pitch, offset: PAGE_INSET + index * pitch })}
      initialNumToRender={1}
      windowSize={3}
      showsHorizontalScrollIndicator={false}
      snapToInterval={pitch}
      snapToAlignment="center"
      style={[styles.row, { height: width }]}
      contentContainerStyle={styles.content}
      renderItem={({ item: [first, second] }) => (
        <View style={[styles.pair, { width: pitch, gap }]}>
          {banner('firstOfPair', first)}
          {second && banner('secondOfPair', second)}
        </View>
      )}
    />
  );
});

const styles = StyleSheet.create({
  row: { flexGrow: 0 },
  content: { paddingHorizontal: PAGE_INSET },
  pair: { flexDirection: 'row' },
});
