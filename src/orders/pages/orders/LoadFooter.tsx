import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { Button } from '@/ui/Button';
import { colours, radii } from '@/ui/theme';

interface LoadFooterProps {
  isLoading: boolean;
  hasFailed: boolean;
  onRetry: () => void;
}

/** Below a page's cards: more is on its way, or failed to come. */
export function LoadFooter({ isLoading, hasFailed, onRetry }: LoadFooterProps) {
  return (
    <View style={styles.footer}>
      {isLoading && <ActivityIndicator size="small" color={colours.text} aria-label="Loading" />}
      {!isLoading && hasFailed && <Button text="Try again" look="outlined" onPress={onRetry} style={styles.button} />}
    </View>
  );
}

const styles = StyleSheet.create({
  footer: { height: 60, alignItems: 'center', justifyContent: 'center' },
  button: { width: 220, borderRadius: radii.round },
});
