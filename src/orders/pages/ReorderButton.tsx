import { StyleSheet } from 'react-native';
import { Button } from '@/ui/Button';
import { colours, radii, textSizes } from '@/ui/theme';

interface ReorderButtonProps {
  isLoading?: boolean;
  isDisabled?: boolean;
  onPress: () => void;
}

export function ReorderButton({ isLoading, isDisabled, onPress }: ReorderButtonProps) {
  return (
    <Button
      text="Re-order"
      busy={isLoading}
      disabled={isDisabled}
      onPress={onPress}
      style={styles.pill}
      textStyle={[styles.label, isDisabled && styles.off]}
    />
  );
}

const styles = StyleSheet.create({
  pill: { width: 100, borderRadius: radii.round },
  label: { fontSize: textSizes.body },
  off: { color: colours.textMuted },
});
