import { ActivityIndicator, ScrollView, StyleSheet } from 'react-native';
import ImageComponents from '@/platform/images';
import { useAppSize } from '@/ui/appSize';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import { UnreachableHint } from './UnreachableHint';

interface EmptyCartProps {
  /** In the bottom sheet. */
  embedded?: boolean;
  loading: boolean;
  isUnreachable?: boolean;
}

export function EmptyCart({ embedded = true, loading, isUnreachable = false }: EmptyCartProps) {
  const { height } = useAppSize();
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      style={embedded ? { height: height * 0.7 } : styles.fill}
      contentContainerStyle={styles.content}
    >
      {loading ? (
        <>
          <ActivityIndicator size="large" color={colours.text} aria-label="Loading" />
          {isUnreachable && <UnreachableHint style={styles.message} />}
        </>
      ) : (
        <>
          <ImageComponents.Cart.CardboardBoxEmpty style={styles.picture} />
          <Text weight="700" role="heading" style={styles.title}>
            Your trolley is empty.
          </Text>
          <Text style={styles.message}>You currently have no items in your trolley</Text>
        </>
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 20 },
  picture: { width: 90, height: 80 },
  title: { marginTop: 20, fontSize: 18, lineHeight: 24, color: colours.text },
  message: { width: 200, marginTop: 8, fontSize: 14, lineHeight: 20, textAlign: 'center', color: colours.text },
});
