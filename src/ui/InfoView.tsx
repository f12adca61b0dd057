import { StyleSheet, View } from 'react-native';
import { Text } from './Text';
import { radii } from './theme';

export function InfoView({ text }: { text?: string }) {
  return (
    <View style={styles.box}>
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

export default InfoView;

const styles = StyleSheet.create({
  box: { width: '100%', borderRadius: radii.m, backgroundColor: '#F2F2F3', opacity: 0.9 },
  text: { padding: 10, fontSize: 16, lineHeight: 22.5, color: '#000' },
});
