import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useAppSize } from '@/ui/appSize';
import { DefaultImage } from '@/ui/DefaultImage';
import { Link } from '@/ui/Link';
import { followTarget, type QuickLink } from '../followTarget';
import type { SingleBanner } from '../records';

/** The free room at both sides of the page. */
export const PAGE_INSET = 20;
const SHAPE = 330 / 158.55;

/** 1, but on a screen too narrow for a row's banner, or pair, of that width: there it shrinks to be seen whole. */
export function useBannerScale(width: number): number {
  const screen = useAppSize().width;
  return PAGE_INSET + width <= screen ? 1 : (screen - 2 * PAGE_INSET) / width;
}

interface BannerProps {
  data: Pick<SingleBanner, 'source' | 'name' | 'target'>;
  quickLinks?: readonly QuickLink[];
}

/** One banner across the page. */
export const Banner = memo(function Banner({ data, quickLinks }: BannerProps) {
  const width = useAppSize().width - 2 * PAGE_INSET;
  const { source, name, target } = data;
  return (
    <View style={styles.inset}>
      <BannerPicture
        source={source}
        name={name}
        width={width}
        height={width / SHAPE}
        onPress={target && (() => followTarget('banner', { target, name, quickLinks }))}
      />
    </View>
  );
});

interface BannerPictureProps {
  source: string;
  /** What a screen reader calls it. */
  name: string;
  width: number;
  height: number;
  /** Absent: the banner leads nowhere. */
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

export function BannerPicture({ source, name, width, height, onPress, style }: BannerPictureProps) {
  const size = { width, height };
  return (
    <Link
      onPress={onPress}
      role={onPress ? undefined : 'img'}
      aria-label={name || 'Offer'}
      style={({ pressed }) => [styles.banner, size, style, pressed && styles.pressed]}
    >
      <DefaultImage source={{ uri: source }} style={size} contentFit="cover" />
    </Link>
  );
}

const styles = StyleSheet.create({
  inset: { paddingHorizontal: PAGE_INSET },
  // The colour keeps the place of a picture that is still on its way.
  banner: { borderRadius: 8, overflow: 'hidden', backgroundColor: '#EDEFF2' },
  pressed: { opacity: 0.8 },
});
