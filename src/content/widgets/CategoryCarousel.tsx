import { type ImageSourcePropType, ScrollView, StyleSheet } from 'react-native';
import { navigateToCategories } from '@/navigation/navigation';
import type { CategoryNode } from '@/catalogue/categoryNode';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { DefaultImage, type Picture } from '@/ui/DefaultImage';
import { Link } from '@/ui/Link';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import { followTarget } from '../followTarget';
import type { CategoryTile } from '../records';
import { PAGE_INSET } from './Banner';

/** A department of the shop on the home page, or what editors have put on a content page. */
type Tile = Pick<CategoryNode, 'image' | 'fallBackImage' | 'isPromotion' | 'link'> &
  Partial<Pick<CategoryTile, 'title' | 'target'>>;

interface CategoryCarouselProps {
  data: readonly Tile[];
  /** On a content page a tile leads where its editors say; on the home page, to the category browser. */
  isNavigatedFromCCP: boolean;
}

/** An address, or a picture that comes with the app. */
const pictureOf = (image: string | ImageSourcePropType | undefined): Picture =>
  typeof image === 'number' || typeof image === 'object' ? image : { uri: image || undefined };

export function CategoryCarousel({ data, isNavigatedFromCCP }: CategoryCarouselProps) {
  const press = (tile: Tile) => {
    const { title = '', link, isPromotion, target } = tile;
    if (isNavigatedFromCCP) return followTarget('categoryTile', { target, title });
    const category_level = isPromotion ? 'P1' : 'C1';
    firebaseAnalytics.logEvent('select_category', { code: link, category_name: title, category_level });
    const index = data.findIndex((other) => other.link === link);
    navigateToCategories({ index, title: data[index]?.title ?? title });
  };
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.row}
      contentContainerStyle={styles.content}
    >
      {data.map((tile, index) => (
        <Link
          key={`${tile.title}_${index}`}
          onPress={() => press(tile)}
          aria-label={tile.title}
          style={({ pressed }) => [styles.tile, pressed && styles.pressed]}
        >
          <DefaultImage
            source={pictureOf(tile.image)}
            fallbackImage={pictureOf(tile.fallBackImage)}
            contentFit="contain"
            style={styles.picture}
          />
          <Text weight="700" numberOfLines={3} style={styles.title}>
            {tile.title}
          </Text>
        </Link>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  row: { flexGrow: 0 },
  content: { paddingHorizontal: PAGE_INSET, gap: 10 },
  tile: { width: 70, minHeight: 100, alignItems: 'center', gap: 6 },
  pressed: { opacity: 0.6 },
  picture: { width: 55, height: 50 },
  title: { fontSize: 10, lineHeight: 13, textAlign: 'center', color: colours.text },
});
