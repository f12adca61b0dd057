import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';
import { colours, radii } from '@/ui/theme';
import type { ReviewStatistics } from '@/product/reviewRecords';
import { FilledStar } from '../glyphs';
import { Stars } from './Rating';

interface ReviewSummaryProps {
  score?: number;
  reviews?: number;
  /** How many of the reviewers recommend the product. */
  recommends?: number;
  scoreDistribution?: ReviewStatistics['RatingDistribution'];
}

/** What all reviewers together say. */
export function ReviewSummary({ score = 0, reviews = 0, recommends = 0, scoreDistribution }: ReviewSummaryProps) {
  const outOfFive = reviews > 0 ? Math.floor((recommends / reviews) * 5) : 0;
  return (
    <View style={styles.summary}>
      <View style={styles.left}>
        <View style={styles.score}>
          <Text weight="700" style={styles.average}>
            {Number.isInteger(score) ? score : score.toFixed(1)}
          </Text>
          <Text style={styles.small}>({reviews} reviews)</Text>
        </View>
        <Stars score={score} size={16} />
        {outOfFive > 0 && (
          <Text style={styles.small}>
            <Text weight="700">{`${outOfFive} out of 5 (${outOfFive * 20}%)`}</Text> reviewers recommend this product
          </Text>
        )}
      </View>
      <View>
        {[5, 4, 3, 2, 1].map((stars) => {
          const count = scoreDistribution?.find(({ RatingValue }) => RatingValue === stars)?.Count ?? 0;
          const share = reviews > 0 ? (count / reviews) * 100 : 0;
          return (
            <View key={stars} style={styles.bar} role="img" aria-label={`${stars} stars: ${count} reviews`}>
              <Text style={styles.stars}>{stars}</Text>
              <FilledStar width={12} height={12} color={colours.text} />
              <View style={styles.track}>
                <View style={[styles.fill, { width: `${share}%` }]} />
              </View>
            </View>
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  summary: { flexDirection: 'row', justifyContent: 'space-between', gap: 20, marginVertical: 16 },
  left: { flex: 1, gap: 6 },
  score: { flexDirection: 'row', alignItems: 'baseline', gap: 6 },
  average: { fontSize: 22, color: colours.text },
  small: { fontSize: 10, lineHeight: 14, color: colours.text },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 4, height: 20 },
  stars: { width: 8, fontSize: 12, color: colours.text },
  track: { width: 100, height: 12, marginLeft: 4, borderRadius: radii.round, backgroundColor: '#D7DEEF' },
  fill: { height: 12, borderRadius: radii.round, backgroundColor: colours.primary },
});
