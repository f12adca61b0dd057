import { StyleSheet, View } from 'react-native';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';

export function CartTopSavingInfo({ totalSavings }: { totalSavings: string }) {
  return (
    <View style={styles.bar}>
      <Icons.CheckCircle width={18} height={18} color={colours.link} />
      <Text style={styles.text}>
        You are saving <Text weight="700">R {totalSavings}</Text> on this order!
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    height: 34,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    marginTop: 12,
    borderRadius: 6,
    backgroundColor: '#E5F1FF',
  },
  text: { fontSize: 14, lineHeight: 20, color: colours.text },
});
