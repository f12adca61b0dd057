import { StyleSheet, View } from 'react-native';
import { Icons } from '@/ui/icons/Icons';
import { FRAME, Note } from './parts';

const SPLIT =
  "Some of the items in your trolley are online only or supplied by a 3rd party, so we've split your order into collection and delivery so you can get your goods as soon as possible.";

export function PickupNote({ message }: { message?: string }) {
  return (
    <View style={styles.box}>
      <Icons.FreeDelivery width={28} height={28} style={styles.icon} />
      <Note>{message || SPLIT}</Note>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { flexDirection: 'row', gap: 12, marginHorizontal: 10, padding: 14, borderRadius: 10, backgroundColor: FRAME },
  icon: { flexShrink: 0 },
});
