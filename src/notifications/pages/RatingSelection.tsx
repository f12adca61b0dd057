import { Pressable, StyleSheet, View } from 'react-native';
import { Icons } from '@/ui/icons/Icons';
import { TOUCH_TARGET } from '@/ui/theme';

interface RatingSelectionProps {
  maxRating?: number;
  /** Counted from 1. */
  onRatingSelection?: (rating: number) => void;
}

/** Stars that only lead on: none of them stays chosen. */
export function RatingSelection({ maxRating = 5, onRatingSelection }: RatingSelectionProps) {
  return (
    <View style={styles.row}>
      {Array.from({ length: maxRating }, (_, index) => index + 1).map((rating) => (
        <Pressable
          key={rating}
          onPress={() => onRatingSelection?.(rating)}
          role="button"
          aria-label={`${rating} of ${maxRating} stars`}
          style={({ pressed }) => [styles.star, pressed && styles.pressed]}
        >
          <Icons.FeedbackStar />
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  star: { minWidth: TOUCH_TARGET, minHeight: TOUCH_TARGET, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.5 },
});
