import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from '@/ui/Text';
import { colours, spacing, textSizes } from '@/ui/theme';

interface LineMessagesProps {
  notes: readonly { statusMessage?: string }[];
  /** How the strip joins its card. */
  style?: StyleProp<ViewStyle>;
}

/** What is wrong with a product or a deal in the trolley, on a dark strip below its card. */
export function LineMessages({ notes, style }: LineMessagesProps) {
  if (notes.length === 0) return null;
  return (
    <View style={[styles.strip, style]}>
      {notes.map(
        ({ statusMessage }, index) =>
          !!statusMessage && (
            <Text key={index} style={styles.message}>
              {statusMessage}
            </Text>
          ),
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { paddingHorizontal: spacing.m, paddingVertical: spacing.s, backgroundColor: '#323232' },
  message: { fontSize: textSizes.small, lineHeight: 16, color: colours.surface },
});
