import { StyleSheet, View } from 'react-native';
import Svg, { LinearGradient, Rect, Stop } from 'react-native-svg';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';

const BAR = 8;

/** How far the shopper has come through the entries of a return. */
export function StepCount({ currentStep, totalSteps }: { currentStep: number; totalSteps: number }) {
  return (
    <View style={styles.pill}>
      <Text weight="700" aria-live="polite" style={styles.text}>{`Return ${currentStep}/${totalSteps}`}</Text>
      <View style={styles.bar}>
        <Svg width="100%" height={BAR}>
          <LinearGradient id="returnSteps" x1="0" y1="0" x2="1" y2="0">
            <Stop offset="0" stopColor={colours.link} />
            <Stop offset="1" stopColor="#50A0FF" />
          </LinearGradient>
          <Rect width={`${(currentStep / totalSteps) * 100}%`} height={BAR} rx={BAR / 2} fill="url(#returnSteps)" />
        </Svg>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    flex: 1,
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingHorizontal: spacing.l,
    borderRadius: radii.round,
    backgroundColor: '#EDEFF2',
  },
  text: { fontSize: textSizes.body, color: colours.text },
  bar: { flex: 1, height: BAR, borderRadius: radii.round, backgroundColor: colours.surface },
});
