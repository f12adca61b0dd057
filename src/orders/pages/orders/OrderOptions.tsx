import { Pressable, StyleSheet, View } from 'react-native';
import type { Icon } from '@/ui/icons/icon';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, spacing, textSizes } from '@/ui/theme';
import { isLogReturnDisabled } from './orderRules';
import { SheetHeading } from './SheetHeading';

interface OrderOptionsProps {
  /** As the platform sent it. */
  status?: string;
  isRetryAllowed?: boolean;
  onRetry: () => void;
  onLogReturn: () => void;
  onCancel: () => void;
  onClose: () => void;
}

/** What can be done about an order. */
export function OrderOptions({ status, isRetryAllowed, onRetry, onLogReturn, onCancel, onClose }: OrderOptionsProps) {
  return (
    <View>
      <SheetHeading title="Order options" onClose={onClose} />
      {/* A phone would hand the tap on an option that is off to the sheet, which closes at it. */}
      <View onStartShouldSetResponder={() => true}>
        <Option text="Retry payment" icon={Icons.Undo} isOff={!isRetryAllowed} onPress={onRetry} />
        <Option text="Log a new return" icon={Icons.Album} isOff={isLogReturnDisabled(status)} onPress={onLogReturn} />
        <Option text="Cancel order" icon={Icons.CloseBox} onPress={onCancel} />
      </View>
    </View>
  );
}

interface OptionProps {
  text: string;
  icon: Icon;
  isOff?: boolean;
  onPress: () => void;
}

function Option({ text, icon: Picture, isOff = false, onPress }: OptionProps) {
  const color = isOff ? '#A0A0A5' : colours.text;
  return (
    <Pressable
      role="button"
      disabled={isOff}
      onPress={onPress}
      style={({ pressed }) => [styles.option, pressed && styles.pressed]}
    >
      <Text style={[styles.text, { color }]}>{text}</Text>
      <Picture width={24} height={24} color={color} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  option: {
    height: 54,
    flexDirection: 'row',
    alignItems: 'center',
    marginHorizontal: spacing.l,
    borderTopWidth: 1,
    borderColor: colours.border,
  },
  pressed: { opacity: 0.6 },
  text: { flex: 1, fontSize: textSizes.title },
});
