/*
 * Covers its parent with a fixed message and a button that calls `onRetry`; it keeps no state, so
 * it stays until the parent stops drawing it.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from '../Text';
import { colours, spacing, textSizes, TOUCH_TARGET } from '../theme';

/** Stands in place of a page that could not be reached. */
export function WebViewFailure({ onRetry }: { onRetry: () => void }) {
  return (
    <View style={styles.cover}>
      <Text style={styles.text}>{"This page can't be opened right now."}</Text>
      <Pressable role="button" onPress={onRetry} style={styles.button}>
        <Text weight="700" style={styles.text}>
          Try again
        </Text>
      </Pressable>
    </View>
  );
}

/**
 * The cover is taken out of the layout and painted in the surface colour, so whatever lies beneath
 * neither moves nor shows through.
 */
const styles = StyleSheet.create({
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.l,
    backgroundColor: colours.surface,
  },
  text: { fontSize: textSizes.body, color: colours.text },
  button: {
    minHeight: TOUCH_TARGET,
    justifyContent: 'center',
    paddingHorizontal: spacing.xl,
    backgroundColor: colours.primary,
  },
});
