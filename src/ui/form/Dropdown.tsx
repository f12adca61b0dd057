import { useRef, useState } from 'react';
import { FlatList, Pressable, StyleSheet, View } from 'react-native';
import { useAppSize } from '../appSize';
import { Icons } from '../icons/Icons';
import { Modal } from '../Modal';
import { Text } from '../Text';
import { colours, radii, TOUCH_TARGET } from '../theme';
import { OPTIONS_ROLE } from './optionsRole';

export interface DropdownItem {
  label: string;
  /** What the selection is matched by. */
  value: string;
}

export interface DropdownProps {
  data?: readonly DropdownItem[];
  /** Shown while nothing is selected. */
  label?: string;
  /** Selected at first; later only the shopper changes it. */
  selected?: string;
  onSelect?: (item: DropdownItem) => void;
  disabled?: boolean;
  backgroundColor?: string;
  /** A list as wide as the app. */
  fullScreenDropdown?: boolean;
  /** What a screen reader calls it, when the label doesn't say it. */
  accessibilityLabel?: string;
}

/** Room for some rows; with less below the button, the list opens above it. */
const LEAST_BELOW = 180;
const MARGIN = 20;

/** A select box: a button, and a list beside it while it is open. */
export function Dropdown({
  data = [],
  label = '',
  selected: initial,
  onSelect,
  disabled = false,
  backgroundColor = '#f3f3f4',
  fullScreenDropdown = false,
  accessibilityLabel = label,
}: DropdownProps) {
  const { width, height } = useAppSize();
  const button = useRef<View>(null);
  const [selected, setSelected] = useState(() => (initial ? data.find(({ value }) => value === initial) : undefined));
  const [visible, setVisible] = useState(false);
  /** Where the button is in the window; unknown until it has been measured. */
  const [place, setPlace] = useState<{ top: number; bottom: number }>();

  const openDropdown = () => {
    button.current?.measureInWindow((_x, top, _width, ownHeight) => setPlace({ top, bottom: top + ownHeight }));
    setVisible(true);
  };
  const onItemPress = (item: DropdownItem) => {
    setSelected(item);
    onSelect?.(item);
    setVisible(false);
  };

  const { top, bottom } = place ?? { top: 0, bottom: 0 };
  const isAbove = height - bottom < LEAST_BELOW && top > height - bottom;
  const position = isAbove
    ? { bottom: height - top, maxHeight: top - MARGIN }
    : { top: bottom, maxHeight: height - bottom - MARGIN };
  const text = selected?.label || label;
  const Chevron = visible ? Icons.ChevronUp : Icons.ChevronDown;
  return (
    <>
      <Pressable
        ref={button}
        onPress={openDropdown}
        disabled={disabled}
        role="button"
        aria-label={selected && accessibilityLabel ? `${accessibilityLabel}, ${text}` : text}
        aria-expanded={visible}
        aria-disabled={disabled}
        style={[styles.button, { backgroundColor }]}
      >
        <Text
          weight={selected ? '700' : '400'}
          numberOfLines={1}
          style={[styles.shown, !selected && styles.placeholder]}
        >
          {text}
        </Text>
        <Chevron width={12} />
      </Pressable>
      <Modal
        aria-label={accessibilityLabel ?? label}
        transparent
        visible={visible}
        animationType="none"
        onRequestClose={() => setVisible(false)}
      >
        <Pressable style={styles.window} onPress={() => setVisible(false)} aria-label="Close" role="button" />
        <View
          style={[
            styles.panel,
            position,
            { width: fullScreenDropdown ? width : width * 0.89 },
            !place && styles.unmeasured,
          ]}
        >
          <FlatList
            data={data}
            keyExtractor={({ value }, index) => `${index} - ${value}`}
            role={OPTIONS_ROLE}
            aria-label={accessibilityLabel}
            renderItem={({ item }) => {
              const isSelected = item.value === selected?.value;
              return (
                <Pressable
                  onPress={() => onItemPress(item)}
                  role="option"
                  aria-selected={isSelected}
                  style={({ pressed }) => [styles.item, pressed && styles.pressed]}
                >
                  <Text weight={isSelected ? '700' : '400'} style={styles.text}>
                    {item.label}
                  </Text>
                </Pressable>
              );
            }}
          />
        </View>
      </Modal>
    </>
  );
}

const styles = StyleSheet.create({
  button: {
    height: 50,
    zIndex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 10,
    borderRadius: radii.s,
  },
  text: { fontSize: 13, lineHeight: 20, color: colours.text },
  shown: { flex: 1, fontSize: 13, lineHeight: 20, textAlign: 'left', color: colours.text },
  placeholder: { color: colours.textMuted },
  window: { ...StyleSheet.absoluteFill, cursor: 'auto' },
  panel: {
    position: 'absolute',
    alignSelf: 'center',
    paddingHorizontal: 10,
    backgroundColor: colours.surface,
    boxShadow: '0px 4px 4px rgba(0, 0, 0, 0.5)',
  },
  unmeasured: { opacity: 0 },
  item: {
    minHeight: TOUCH_TARGET,
    justifyContent: 'center',
    padding: 10,
    borderBottomWidth: 1,
    borderColor: colours.border,
  },
  pressed: { backgroundColor: '#f3f3f4' },
});
