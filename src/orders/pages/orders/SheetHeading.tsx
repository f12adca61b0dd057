import { Pressable, StyleSheet, View } from 'react-native';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, spacing, TOUCH_TARGET } from '@/ui/theme';

export function SheetHeading({ title, onClose }: { title: string; onClose: () => void }) {
  return (
    <View style={styles.row}>
      <Text weight="700" role="heading" style={styles.title}>
        {title}
      </Text>
      <Pressable role="button" aria-label="Close" onPress={onClose} style={styles.close}>
        <Icons.Close width={24} height={24} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingLeft: spacing.l, paddingRight: 6 },
  title: { flex: 1, fontSize: 18, color: colours.text },
  close: { width: TOUCH_TARGET, height: TOUCH_TARGET, alignItems: 'center', justifyContent: 'center' },
});
