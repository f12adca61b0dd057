import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, TOUCH_TARGET } from '@/ui/theme';

export const PICKUP_POSSIBLE = 'These items can be picked up at your selected Telvo store.';
export const DELIVERY_ONLY =
  'These items in your trolley are online only or supplied by a 3rd party, and can only be delivered to an address.';

/** The line around the boxes of the checkout. */
export const FRAME = '#E5F1FF';

type Words = { children: ReactNode };

export const Heading = ({ children }: Words) => (
  <Text weight="700" role="heading" numberOfLines={1} style={styles.heading}>
    {children}
  </Text>
);

export const Note = ({ children }: Words) => <Text style={styles.note}>{children}</Text>;

export const Problem = ({ children }: Words) => (
  <Text weight="700" role="alert" style={styles.problem}>
    {children}
  </Text>
);

/** A few words behind their icon. */
export function Fact(props: Words & { icon: typeof Icons.Truck; color?: string; isBold?: boolean; isSmall?: boolean }) {
  return (
    <View style={styles.fact}>
      <props.icon width={16} height={16} color={props.color ?? colours.text} style={styles.icon} />
      <Text weight={props.isBold ? '700' : undefined} style={[styles.note, props.isSmall && styles.small]}>
        {props.children}
      </Text>
    </View>
  );
}

interface ActionRowProps extends Words {
  text: string;
  /** What it acts on, for who hears the page. */
  subject: string;
  onPress: () => void;
  disabled?: boolean;
}

/** A row with an underlined word at its end that does something. */
export function ActionRow({ children, text, subject, onPress, disabled }: ActionRowProps) {
  return (
    <View style={styles.row}>
      <View style={styles.lead}>{children}</View>
      <Pressable
        onPress={onPress}
        disabled={disabled}
        role="button"
        aria-label={`${text}: ${subject}`}
        style={({ pressed }) => [styles.action, pressed && styles.pressed]}
      >
        <Text style={[styles.actionText, disabled && styles.off]}>{text}</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { fontSize: 16, lineHeight: 22, color: colours.text },
  note: { flexShrink: 1, fontSize: 14, lineHeight: 20, color: colours.text },
  small: { fontSize: 12 },
  problem: { marginTop: 6, fontSize: 12, lineHeight: 16, color: colours.errorText },
  fact: { flexShrink: 1, flexDirection: 'row', gap: 6 },
  icon: { flexShrink: 0, marginTop: 2 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  lead: { flex: 1 },
  action: { minWidth: TOUCH_TARGET, height: TOUCH_TARGET, alignItems: 'flex-end', justifyContent: 'center' },
  actionText: { fontSize: 14, color: colours.link, textDecorationLine: 'underline' },
  off: { color: colours.textMuted },
  pressed: { opacity: 0.6 },
});
