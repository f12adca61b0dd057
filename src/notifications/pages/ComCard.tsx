import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Icon } from '@/ui/icons/icon';
import { Icons } from '@/ui/icons/Icons';
import { TeachingTip } from '@/ui/TeachingTip';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes, TOUCH_TARGET } from '@/ui/theme';
import { YesNoSwitch } from './YesNoSwitch';

interface ComCardProps {
  text: string;
  icon: Icon;
  on: boolean;
  /** A spinner stands in place of the switch. */
  loader: boolean;
  /** Without it there is no switch: nobody knows how it stands. */
  onSwitch?: () => void;
  /** Rows that show while the switch is on. */
  children?: ReactNode;
}

/** One way in which the chain may reach the shopper. */
export function ComCard({ text, icon: Sign, on, loader, onSwitch, children }: ComCardProps) {
  return (
    <View style={cardStyle}>
      <View style={styles.row}>
        <Sign width={24} height={24} color={colours.text} />
        <Text weight="700" style={styles.label}>
          {text}
        </Text>
        {(loader || onSwitch) && <YesNoSwitch name={text} on={on} busy={loader} onPress={onSwitch} />}
      </View>
      {on && children}
    </View>
  );
}

const TIP_MS = 5000;

/** An address or a number that is changed elsewhere; a press tells where. */
export function ContactRow({ label, contact }: { label: string; contact?: string }) {
  const [showsTip, setShowsTip] = useState(false);
  const hidings = useRef<ReturnType<typeof setTimeout>[]>([]);
  useEffect(() => {
    const timers = hidings.current;
    return () => timers.forEach(clearTimeout);
  }, []);
  const showTip = () => {
    setShowsTip(true);
    hidings.current.push(setTimeout(() => setShowsTip(false), TIP_MS));
  };
  return (
    <TeachingTip
      text='To edit your details, go to "Personal details" on the profile screen.'
      show={showsTip}
      showAbove
      offset={112}
      fontSize={textSizes.small}
      arrowAlignSelf="center"
    >
      <Pressable onPress={showTip} role="button" style={styles.contactRow}>
        <Text weight="700" style={styles.contactLabel}>
          {label}
        </Text>
        <Text numberOfLines={1} style={styles.contact}>
          {contact}
        </Text>
      </Pressable>
    </TeachingTip>
  );
}

interface ChoiceRowProps {
  label: string;
  on: boolean;
  disabled: boolean;
  onPress: () => void;
}

/** A newsletter or an interest. The mark is round, but any number of them can be on. */
export function ChoiceRow({ label, on, disabled, onPress }: ChoiceRowProps) {
  return (
    <Pressable onPress={onPress} disabled={disabled} role="checkbox" aria-checked={on} style={styles.row}>
      {on ? <Icons.RadioEnabled2 color={colours.link} /> : <Icons.RadioDisabled2 />}
      <Text weight="700" style={styles.label}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    paddingHorizontal: spacing.l,
    paddingVertical: spacing.s,
    borderRadius: radii.m,
    backgroundColor: colours.surface,
  },
  row: { minHeight: TOUCH_TARGET, flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  label: { flex: 1, fontSize: textSizes.body, color: colours.text },
  // Below its tip, which reaches into it.
  contactRow: {
    zIndex: -1,
    gap: 2,
    paddingTop: spacing.m,
    paddingBottom: spacing.xs,
    marginTop: spacing.xs,
    borderTopWidth: 1,
    borderTopColor: colours.border,
  },
  contactLabel: { fontSize: textSizes.small, color: colours.text },
  contact: { fontSize: textSizes.body, color: '#9A9A9A' },
});

export const cardStyle = styles.card;
