import { memo } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useAppSize } from '@/ui/appSize';
import { followTarget, type QuickLink } from '../followTarget';
import type { BannerCollection, BannerItem } from '../records';
import { BannerPicture, PAGE_INSET, useBannerScale } from './Banner';

interface BannerCarouselProps {
  data: Pick<BannerCollection, 'banners'>;
  quickLinks?: readonly QuickLink[];
  /** Of each banner. */
  size?: { width: number; height: number };
  gap?: number;
}

const BANNER = { width: 325, height: 156 };
const SNAP = 325;

/** A row of banners; one alone takes the page's width. */
export const BannerCarousel = memo(function BannerCarousel({
  data: { banners },
  quickLinks,
  size: full = BANNER,
  gap = 10,
}: BannerCarouselProps) {
  const width = useAppSize().width - 2 * PAGE_INSET;
  const scale = useBannerScale(full.width);
  const size = { width: full.width * scale, height: full.height * scale };
  const follow = ({ target, name }: BannerItem) => followTarget('carouselBanner', { target, name, quickLinks });

  const [only] = banners;
  if (only && banners.length === 1) {
    const height = (width * size.height) / size.width;
    return (
      <View style={styles.content}>
        <BannerPicture {...only} width={width} height={height} onPress={() => follow(only)} />
      </View>
    );
  }
  return (
    <FlatList
      horizontal
      data={banners}
      keyExtractor={({ source }, index) => `${source}_${index}`}
      getItemLayout={(_, index) => ({
        index,
        length: size.width + gap,
        offset: PAGE_INSET + index * (size.width + gap),
      })}
      initialNumToRender={2}
      windowSize={3}
      showsHorizontalScrollIndicator={false}
      snapToInterval={SNAP * scale}
      snapToAlignment="center"
      decelerationRate="normal"
      style={[styles.row, { height: size.height }]}
      contentContainerStyle={styles.content}
      renderItem={({ item }) => (
        <BannerPicture {...item} {...size} onPress={() => follow(item)} style={{ marginRight: gap }} />
      )}
    />
  );
});

const styles = StyleSheet.create({ row: { flexGrow: 0 }, content: { paddingHorizontal: PAGE_INSET } });
