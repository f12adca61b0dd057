/*
 * Holds the building blocks of the developer menu: a card, an accordion made from it, buttons,
 * text lines, label rows and a typed wrapper round Dropdown. The only state they hold themselves
 * is whether an accordion is open; contents and handlers come from the caller.
 */
import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Dropdown } from '@/ui/form/Dropdown';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, radii } from '@/ui/theme';

export function DebugCard({ children }: { children: ReactNode }) {
  return <View style={styles.card}>{children}</View>;
}

/** A section that a tap on its header opens. */
export function DebugAccordion({ headerText, children }: { headerText: string; children: ReactNode }) {
  // The children are mounted only while this is true, so state inside them is lost on closing.
  // What must survive belongs in the component that draws the accordion.
  const [isOpen, setIsOpen] = useState(false);
  return (
    <DebugCard>
      <Pressable role="button" aria-expanded={isOpen} onPress={() => setIsOpen(!isOpen)} style={styles.header}>
        <Text weight="700" style={styles.headerText}>
          {headerText}
        </Text>
        <Icons.ChevronDown style={isOpen && styles.turned} />
      </Pressable>
      {isOpen && children}
    </DebugCard>
  );
}

interface DebugButtonProps {
  onPress?: () => void;
  children: string;
  background?: string;
  color?: string;
  disabled?: boolean;
  /**
   * Adds a note under the button and changes nothing else about it.
   */
  requiresReload?: boolean;
}

/**
 * Meant to be spread into DebugButton as a pair: color paints both the text and the border,
 * background the fill.
 */
export const DESTRUCTIVE = { color: '#f44336', background: '#ffebee' };

export function DebugButton({
  onPress,
  children,
  background = colours.surface,
  color = colours.text,
  disabled = false,
  requiresReload = false,
}: DebugButtonProps) {
  // The fragment makes the button and its note separate children of the surrounding layout,
  // without a wrapper of their own.
  return (
    <>
      <Pressable
        role="button"
        onPress={onPress}
        disabled={disabled}
        aria-disabled={disabled}
        style={[styles.button, { borderColor: color, backgroundColor: background }, disabled && styles.off]}
      >
        <Text style={{ color }}>{children}</Text>
      </Pressable>
      {requiresReload && <Note align="right">*Requires reload</Note>}
    </>
  );
}

export function Line({ children }: { children: string }) {
  return <Text style={styles.line}>{children}</Text>;
}

/**
 * Without align, textAlign is undefined, which leaves the default alignment in place.
 */
export function Note({ align, children }: { align?: 'right'; children: string }) {
  return <Text style={[styles.note, { textAlign: align }]}>{children}</Text>;
}

/** A label with what stands at the right end of its row. */
export function Row({ label, children }: { label: string; children: ReactNode }) {
  // Label and value both have flex 1, so they share the row equally after the gap of 8 between
  // them.
  return (
    <View style={styles.row}>
      <Text style={styles.label}>{label}</Text>
      <View style={styles.value}>{children}</View>
    </View>
  );
}

interface SelectProps<Choice extends string> {
  label: string;
  rows: readonly Choice[];
  /**
   * This is a plain string rather than a Choice, so the compiler also accepts a current value that
   * is not among the rows.
   */
  first: string;
  onSelect: (row: Choice) => void;
}

/**
 * Choice is inferred by the compiler, so onSelect gets the caller's own literal type instead of
 * string. The cast relies on Dropdown handing back one of the entries of data, whose values are
 * the rows themselves.
 */
export function Select<Choice extends string>({ label, rows, first, onSelect }: SelectProps<Choice>) {
  return (
    <Dropdown
      data={rows.map((row) => ({ label: row, value: row }))}
      selected={first}
      onSelect={({ value }) => onSelect(value as Choice)}
      accessibilityLabel={label}
    />
  );
}

const styles = StyleSheet.create({
  card: {
    margin: 8,
    padding: 8,
    borderRadius: radii.m,
    backgroundColor: colours.surface,
    boxShadow: '0 1px 4px rgba(0, 0, 0, 0.15)',
  },
  header: { minHeight: 32, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  headerText: { flexShrink: 1, fontSize: 16, color: colours.text },
  turned: { transform: [{ rotate: '180deg' }] },
  button: {
    width: '100%',
    minHeight: 40,
    marginTop: 8,
    padding: 8,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: radii.m,
  },
  off: { opacity: 0.4 },
  line: { marginTop: 4, fontSize: 14, color: colours.text },
  note: { marginTop: 4, fontSize: 12, color: colours.text },
  row: { marginTop: 8, flexDirection: 'row', alignItems: 'center', gap: 8 },
  label: { flex: 1, fontSize: 14, color: colours.text },
  value: { flex: 1, alignItems: 'stretch' },
});
