import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';
import { colours, textSizes } from '@/ui/theme';
import { FilledStar } from '../glyphs';

const PLACES = [1, 2, 3, 4, 5];

/** Whole stars only: 4.7 lights four. */
export function Stars({ score = 0, size }: { score?: number; size: number }) {
  return (
    <View style={styles.row} role="img" aria-label={`${score} of 5 stars`}>
      {PLACES.map((place) => (
        <FilledStar key={place} width={size} height={size} color={place <= score ? colours.text : '#e0e0e0'} />
      ))}
    </View>
  );
}

interface RatingProps {
  /** 0 to 5. */
  score?: number;
  /** How many reviews it comes from. */
  ratings?: number;
}

/** The rating on one line; nothing without reviews. */
export function Rating({ score = 0, ratings = 0 }: RatingProps) {
  if (ratings === 0) return null;
  return (
    <View style={[styles.row, styles.line]}>
      <Stars score={score} size={12} />
      <Text style={styles.text}>({score.toFixed(1)})</Text>
      <Text style={[styles.text, styles.reviews]}>{ratings} reviews</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  line: { gap: 4 },
  text: { fontSize: textSizes.small, color: colours.text },
  reviews: { textDecorationLine: 'underline' },
});
