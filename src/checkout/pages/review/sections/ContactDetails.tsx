import { useEffect, useRef } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { faceOf, Text } from '@/ui/Text';
import { colours, radii, TOUCH_TARGET } from '@/ui/theme';
import { ActionRow, FRAME, Heading, Note, Problem } from './parts';

interface ContactDetailsProps {
  number: string;
  isEditing: boolean;
  isInvalid: boolean;
  disabled: boolean;
  /** "Change" or "Apply". */
  onToggle: () => void;
  onChange: (text: string) => void;
  onLeave: () => void;
}

/** A phone's field takes the focus only once it can be edited. */
const FOCUS_AFTER_MS = 100;

export function ContactDetails({
  number,
  isEditing,
  isInvalid,
  disabled,
  onToggle,
  onChange,
  onLeave,
}: ContactDetailsProps) {
  const field = useRef<TextInput>(null);
  const mustBeMended = isEditing && isInvalid;
  useEffect(() => {
    if (!mustBeMended) return undefined;
    const timer = setTimeout(() => field.current?.focus(), FOCUS_AFTER_MS);
    return () => clearTimeout(timer);
  }, [mustBeMended]);

  const digits = [styles.digits, !isEditing && styles.closed];
  return (
    <View style={styles.block}>
      <Heading>Contact details</Heading>
      <View style={styles.card}>
        <ActionRow
          text={isEditing ? 'Apply' : 'Change'}
          subject="contact number"
          disabled={disabled || mustBeMended}
          onPress={onToggle}
        >
          <Note>When delivering we will contact you on:</Note>
        </ActionRow>
        <View style={[styles.number, isEditing && styles.open, isInvalid && styles.invalid]}>
          <Text style={digits}>+27 </Text>
          <TextInput
            ref={field}
            value={number}
            readOnly={!isEditing}
            tabIndex={isEditing ? 0 : -1}
            onChangeText={onChange}
            onBlur={onLeave}
            onSubmitEditing={isEditing ? onToggle : undefined}
            keyboardType="number-pad"
            autoComplete="tel"
            aria-label="Mobile number"
            allowFontScaling={false}
            style={[digits, styles.field]}
          />
        </View>
        {isInvalid && <Problem>Please enter a valid mobile number (Example: +27721234567).</Problem>}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 8, marginTop: 16 },
  card: { padding: 12, paddingTop: 4, borderWidth: 1, borderRadius: radii.m, borderColor: FRAME },
  number: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 12,
    borderWidth: 1,
    borderRadius: radii.m,
    borderColor: colours.border,
  },
  open: { borderColor: colours.text },
  invalid: { borderColor: colours.error },
  digits: { fontSize: 16, color: colours.text },
  closed: { color: colours.textMuted },
  field: {
    flex: 1,
    minWidth: 0,
    height: TOUCH_TARGET,
    fontFamily: faceOf(),
    // The frame around the whole number shows that it is open.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
});
