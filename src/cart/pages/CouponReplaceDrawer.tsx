import { StyleSheet, View } from 'react-native';
import { useAppSize } from '@/ui/appSize';
import { Button } from '@/ui/Button';
import { GestureDrawer } from '@/ui/drawers/GestureDrawer';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';

interface CouponReplaceDrawerProps {
  visible: boolean;
  onReplace: () => void;
  onKeep: () => void;
}

export function CouponReplaceDrawer({ visible, onReplace, onKeep }: CouponReplaceDrawerProps) {
  const { width } = useAppSize();
  const size = { width: width / 2 };
  return (
    <GestureDrawer name="Replace your coupon?" visible={visible} showHeader={false} onClose={onKeep}>
      <View style={styles.question}>
        <Text weight="700" role="heading" style={styles.title}>
          Replace your coupon?
        </Text>
        <Text style={styles.text}>
          Only 1 coupon can be selected per order, do you want to replace your voucher with this one?
        </Text>
        <View style={styles.rule} />
        <Button text="Yes" onPress={onReplace} style={[styles.button, size]} />
        <Button text="No thanks" look="outlined" onPress={onKeep} style={[styles.button, size]} />
      </View>
    </GestureDrawer>
  );
}

const styles = StyleSheet.create({
  question: { alignItems: 'center', gap: 12, paddingHorizontal: 30, paddingVertical: 28 },
  title: { fontSize: 18, lineHeight: 24, color: colours.text },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: colours.text },
  rule: { width: 35, height: 3, marginVertical: 4, borderRadius: 2, backgroundColor: '#d8d8d8' },
  button: { borderRadius: 22 },
});
