import { StyleSheet, View } from 'react-native';
import { colours } from '@/ui/theme';

/** Stands between the parts of a page. */
export function GreyBar() {
  return <View style={styles.bar} />;
}

const styles = StyleSheet.create({ bar: { height: 8, backgroundColor: colours.page } });
