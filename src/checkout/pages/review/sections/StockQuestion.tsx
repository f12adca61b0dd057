import { StyleSheet, View } from 'react-native';
import { Button } from '@/ui/Button';
import { GestureDrawer } from '@/ui/drawers/GestureDrawer';
import { Text } from '@/ui/Text';
import { colours, radii } from '@/ui/theme';

interface StockQuestionProps {
  visible: boolean;
  onContinue: () => void;
  onCancel: () => void;
  /** The sheet was closed without an answer. */
  onClose: () => void;
}

export function StockQuestion({ visible, onContinue, onCancel, onClose }: StockQuestionProps) {
  return (
    <GestureDrawer name="Stock availability" visible={visible} showHeader={false} onClose={onClose}>
      <View style={styles.sheet}>
        <Text weight="700" role="heading" style={styles.title}>
          Stock availability
        </Text>
        <Text style={styles.text}>
          Stock availability has changed for some products in your trolley, do you want to continue with the address
          change?
        </Text>
        <Button text="Continue, change address" onPress={onContinue} style={styles.black} textStyle={styles.white} />
        <Button text="Cancel" look="outlined" onPress={onCancel} style={styles.round} />
      </View>
    </GestureDrawer>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: 12, padding: 28 },
  title: { fontSize: 20, lineHeight: 26, textAlign: 'center', color: colours.text },
  text: { marginBottom: 8, fontSize: 14, lineHeight: 20, textAlign: 'center', color: colours.text },
  round: { borderRadius: radii.round },
  black: { borderRadius: radii.round, backgroundColor: colours.text },
  white: { color: colours.surface },
});
