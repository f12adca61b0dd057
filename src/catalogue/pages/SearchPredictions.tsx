import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { CommerceProduct } from '@/product/records';
import { DefaultImage } from '@/ui/DefaultImage';
import { Icons } from '@/ui/icons/Icons';
import { Link } from '@/ui/Link';
import { Text } from '@/ui/Text';
import { colours, textSizes, TOUCH_TARGET } from '@/ui/theme';
import { getHighlightedText } from '../highlight';
import type { CategorySuggestion, SearchSuggestions } from '../searchService';

interface SearchPredictionsProps {
  suggestions: SearchSuggestions;
  highlight: string;
  onCategory: (category: CategorySuggestion) => void;
  onProduct: (product: CommerceProduct, index: number) => void;
  onTerm: (term: string, index: number) => void;
  /** Takes the term over into the field. */
  onArrow: (term: string, index: number) => void;
}

const isWhole = ({ name, parentCategoryName }: CategorySuggestion) => !!name?.trim() && !!parentCategoryName?.trim();

/** What the shop suggests while the shopper types: categories and products, or terms. */
export function SearchPredictions({
  suggestions,
  highlight,
  onCategory,
  onProduct,
  onTerm,
  onArrow,
}: SearchPredictionsProps) {
  const categories = (suggestions.categoryItems ?? []).filter(isWhole);
  const { products = [], suggestions: terms = [], isKSV } = suggestions;
  return (
    <>
      {categories.length > 0 && (
        <SearchPredictionSection label="Category suggestions" highlight={highlight}>
          {categories.map((category, index) => (
            <SearchTextItem
              key={`${category.code}_${index}`}
              text={category.name ?? ''}
              highlight={highlight}
              parent={category.parentCategoryName}
              onPress={() => onCategory(category)}
            />
          ))}
        </SearchPredictionSection>
      )}
      {categories.length > 0 && products.length > 0 && <View style={styles.divider} />}
      {products.length > 0 && (
        <SearchPredictionSection label="Products" highlight={highlight}>
          {products.map((product, index) => (
            <SearchImageItem key={product.code} product={product} onPress={() => onProduct(product, index)} />
          ))}
        </SearchPredictionSection>
      )}
      {isKSV &&
        terms.map(({ term }, index) => (
          <SearchTextItem
            key={`${term}_${index}`}
            text={term}
            highlight={highlight}
            onPress={() => onTerm(term, index)}
            onArrow={() => onArrow(term, index)}
          />
        ))}
    </>
  );
}

function SearchPredictionSection({
  label,
  highlight,
  children,
}: {
  label: string;
  highlight: string;
  children: ReactNode;
}) {
  return (
    <View>
      <Text weight="700" role="heading" numberOfLines={1} style={styles.label}>
        {label}
        {highlight !== '' && <Text style={styles.typed}>{` "${highlight}"`}</Text>}
      </Text>
      {children}
    </View>
  );
}

interface SearchTextItemProps {
  text: string;
  highlight: string;
  /** The category above a suggested one. */
  parent?: string;
  onPress: () => void;
  onArrow?: () => void;
}

function SearchTextItem({ text, highlight, parent, onPress, onArrow }: SearchTextItemProps) {
  const { before, match, after } = getHighlightedText(text, highlight);
  return (
    <View style={styles.item}>
      <Link onPress={onPress} style={({ pressed }) => [styles.words, pressed && styles.pressed]}>
        <Text style={styles.text}>
          <Text weight="700">{before}</Text>
          {match}
          <Text weight="700">{after}</Text>
        </Text>
        {parent && (
          <Text numberOfLines={1} style={styles.chip}>
            in <Text style={styles.blue}>{parent}</Text>
          </Text>
        )}
      </Link>
      {onArrow && (
        <Pressable role="button" aria-label={`Use "${text}"`} onPress={onArrow} style={styles.arrow}>
          <Icons.ArrowUpLeft width={14} height={14} color="#4d4d4d" />
        </Pressable>
      )}
    </View>
  );
}

function SearchImageItem({ product, onPress }: { product: CommerceProduct; onPress: () => void }) {
  const { name, formattedProductName, images, price } = product;
  return (
    <Link onPress={onPress} style={({ pressed }) => [styles.item, pressed && styles.pressed]}>
      <DefaultImage source={{ uri: images?.find(({ url }) => url)?.url }} style={styles.picture} contentFit="contain" />
      <Text numberOfLines={2} style={styles.product}>
        {name || formattedProductName}
      </Text>
      <Text style={[styles.chip, styles.blue]}>{price?.formattedValue ?? `R ${price?.value?.toFixed(2)}`}</Text>
    </Link>
  );
}

const styles = StyleSheet.create({
  divider: { height: 1, backgroundColor: colours.link },
  label: { paddingHorizontal: 12, paddingTop: 12, paddingBottom: 4, fontSize: textSizes.body, color: colours.text },
  typed: { color: '#808080' },
  item: {
    minHeight: TOUCH_TARGET,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingLeft: 12,
    borderBottomWidth: 1,
    borderBottomColor: colours.border,
  },
  pressed: { opacity: 0.6 },
  words: { flex: 1, minHeight: TOUCH_TARGET, flexDirection: 'row', alignItems: 'center', gap: 8, paddingRight: 12 },
  text: { flexShrink: 1, fontSize: textSizes.body, lineHeight: 20, color: colours.text },
  chip: {
    marginLeft: 'auto',
    marginRight: 12,
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: 10,
    overflow: 'hidden',
    fontSize: 12,
    backgroundColor: colours.page,
  },
  blue: { color: colours.link },
  arrow: {
    width: TOUCH_TARGET,
    alignSelf: 'stretch',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.page,
  },
  picture: { width: 48, height: 48, marginVertical: 6 },
  product: { flex: 1, fontSize: 13, lineHeight: 18, color: colours.text },
});
