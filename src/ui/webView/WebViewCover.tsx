/*
 * Fills its parent with one centred line of text: the failure it is given, or "Loading" with a
 * spinner under it.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { Text } from '../Text';
import { colours, spacing, textSizes } from '../theme';

/** Lies over a web page while it loads, or says that it will not. */
export function WebViewCover({ failure }: { failure?: string }) {
  // Only an undefined `failure` means loading; an empty string would leave a blank line without
  // the spinner.
  return (
    <View style={styles.cover}>
      <Text style={styles.text}>{failure ?? 'Loading'}</Text>
      {failure === undefined && <ActivityIndicator size={32} color={colours.primary} aria-label="Loading" />}
    </View>
  );
}

const styles = StyleSheet.create({
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.m,
    backgroundColor: colours.surface,
  },
  text: { fontSize: textSizes.title, color: colours.text, textAlign: 'center' },
});
