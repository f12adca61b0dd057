import { Pressable, StyleSheet } from 'react-native';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';

interface CheckboxViewProps {
  checkboxMessage: string;
  isCheckboxSelected: boolean;
  setIsCheckboxSelected: (isSelected: boolean) => void;
  disabled?: boolean;
}

export function CheckboxView({
  checkboxMessage,
  isCheckboxSelected,
  setIsCheckboxSelected,
  disabled,
}: CheckboxViewProps) {
  const Box = isCheckboxSelected ? Icons.BlueCheckboxTick : Icons.GreyCheckboxUntick;
  return (
    <Pressable
      onPress={() => setIsCheckboxSelected(!isCheckboxSelected)}
      disabled={disabled}
      role="checkbox"
      aria-checked={isCheckboxSelected}
      aria-label={checkboxMessage}
      style={styles.row}
    >
      <Box width={18} height={18} />
      <Text weight="700" style={styles.text}>
        {checkboxMessage}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    borderBottomWidth: 1,
    borderBottomColor: colours.border,
  },
  text: { flex: 1, fontSize: 14, lineHeight: 20, color: colours.text },
});
