import { StyleSheet, View } from 'react-native';
import { navigateToHome } from '@/navigation/navigation';
import { useAppSize } from '@/ui/appSize';
import { Button } from '@/ui/Button';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';

export function NoOrders() {
  const { height } = useAppSize();
  return (
    <View style={[styles.notice, { marginTop: height / 8 }]}>
      <Icons.TruckColor height={87} />
      <Text weight="700" role="heading" style={styles.title}>
        No orders yet
      </Text>
      <Text style={styles.text}>
        {"You currently have no orders under your profile, but we'll keep it open when you buy something."}
      </Text>
      <Button text="Take me shopping" onPress={navigateToHome} style={styles.button} textStyle={styles.label} />
    </View>
  );
}

const styles = StyleSheet.create({
  notice: { alignItems: 'center', gap: spacing.l, paddingHorizontal: spacing.xs },
  title: { fontSize: textSizes.heading, color: colours.text },
  text: { fontSize: textSizes.body, lineHeight: 21, textAlign: 'center', color: colours.text },
  button: {
    alignSelf: 'stretch',
    height: 48,
    marginTop: spacing.s,
    borderRadius: radii.m,
    backgroundColor: colours.text,
  },
  label: { color: colours.surface },
});
