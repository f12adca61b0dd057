import { StyleSheet } from 'react-native';
import { Text } from '@/ui/Text';
import { colours, radii, textSizes } from '@/ui/theme';

export function ValidationMessage({ msg }: { msg: string }) {
  return (
    <Text role="alert" style={styles.bar}>
      {msg}
    </Text>
  );
}

const styles = StyleSheet.create({
  bar: {
    paddingHorizontal: 10,
    paddingVertical: 6,
    overflow: 'hidden',
    borderRadius: radii.s,
    fontSize: textSizes.caption,
    lineHeight: 16,
    color: colours.surface,
    backgroundColor: colours.error,
  },
});
