/*
 * Draws a declaration with a checkbox, an error text and a loading state. It keeps no state
 * itself: a press only reports the wanted value, and the box changes when the parent passes the
 * new one in.
 */
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { CheckoutGroup } from '@/ui/CheckoutGroup';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, spacing, textSizes, TOUCH_TARGET } from '@/ui/theme';

export interface DeclarationViewProps {
  declarationTitle: string;
  declarationMessage: string;
  /**
   * The parent owns this value. If saving a tick fails and the parent leaves it false, the box
   * stays empty.
   */
  isCheckboxSelected: boolean;
  /**
   * Receives the value to change to and not a bare toggle: pressing a ticked box passes false.
   */
  setIsCheckboxSelected: (isSelected: boolean) => void;
  /**
   * Independent of the tick; the parent decides when the error shows.
   */
  shouldShowError: boolean;
  /** A spinner stands in for the box. */
  isLoading: boolean;
}

/**
 * Size of the icon and width of its column, so the text does not shift when the spinner takes the
 * icon's place.
 */
const BOX = 18;

/** A legal text to be ticked. */
export function DeclarationView({
  declarationTitle,
  declarationMessage,
  isCheckboxSelected,
  setIsCheckboxSelected,
  shouldShowError,
  isLoading,
}: DeclarationViewProps) {
  const Box = isCheckboxSelected ? Icons.CheckboxChecked : Icons.CheckboxUnchecked;
  return (
    <CheckoutGroup title={declarationTitle}>
      <Pressable
        role="checkbox"
        aria-checked={isCheckboxSelected}
        aria-busy={isLoading}
        onPress={() => setIsCheckboxSelected(!isCheckboxSelected)}
        style={styles.row}
      >
        <View aria-hidden style={styles.box}>
          {isLoading ? (
            <ActivityIndicator size="small" color={colours.link} />
          ) : (
            <Box width={BOX} height={BOX} color={isCheckboxSelected ? colours.link : colours.text} />
          )}
        </View>
        <View style={styles.texts}>
          <Text style={styles.message}>{declarationMessage}</Text>
          {shouldShowError && <Text style={styles.error}>Please accept the declaration to proceed.</Text>}
        </View>
      </Pressable>
    </CheckoutGroup>
  );
}

export default DeclarationView;

/**
 * The box is 20 high, like a line of the message, which centres the icon on the first line however
 * long the text gets.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.m, minHeight: TOUCH_TARGET },
  box: { width: BOX, height: 20, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, gap: spacing.s },
  message: { fontSize: textSizes.body, lineHeight: 20, color: colours.text },
  error: { fontSize: textSizes.small, color: colours.error },
});
