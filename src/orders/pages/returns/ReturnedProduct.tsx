import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { DefaultImage } from '@/ui/DefaultImage';
import { Text } from '@/ui/Text';
import { colours, spacing, textSizes } from '@/ui/theme';

interface ReturnedProductProps {
  product: { image: string; name: string; price: string; quantity?: number };
  nameLines: number;
  above?: ReactNode;
  below?: ReactNode;
  /** Picture and texts are pale; what stands above and below them is not. */
  isPale?: boolean;
}

/** A line of an order: its picture, and what was bought. */
export function ReturnedProduct({ product, nameLines, above, below, isPale }: ReturnedProductProps) {
  const pale = isPale ? styles.pale : undefined;
  return (
    <View style={styles.row}>
      <DefaultImage source={{ uri: product.image }} contentFit="contain" style={[styles.picture, pale]} />
      <View style={styles.texts}>
        {above}
        {product.quantity !== undefined && (
          <Text style={[styles.quantity, pale ?? styles.muted]}>{`Ordered quantity: ${product.quantity}`}</Text>
        )}
        <Text numberOfLines={nameLines} style={[styles.text, pale]}>
          {product.name}
        </Text>
        <Text weight="700" style={[styles.text, pale]}>
          {product.price}
        </Text>
        {below}
      </View>
    </View>
  );
}

/** A remark on a product, in white on its colour. */
export function Chip({ text, color }: { text: string; color: string }) {
  return (
    <View style={[styles.chip, { backgroundColor: color }]}>
      <Text style={styles.chipText}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  picture: { width: 87, height: 87 },
  texts: { flex: 1, gap: spacing.xs },
  quantity: { fontSize: textSizes.small, color: colours.text },
  muted: { color: colours.textMuted },
  text: { fontSize: textSizes.body, lineHeight: 19, color: colours.text },
  pale: { opacity: 0.6 },
  chip: { alignSelf: 'flex-start', maxWidth: '100%', paddingHorizontal: 6, paddingVertical: 3, borderRadius: 4 },
  chipText: { fontSize: textSizes.caption, lineHeight: 14, color: colours.surface },
});
