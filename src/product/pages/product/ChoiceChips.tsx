import { useRef } from 'react';
import { type LayoutChangeEvent, Pressable, ScrollView, StyleSheet } from 'react-native';
import { useAppSize } from '@/ui/appSize';
import { Text } from '@/ui/Text';
import { colours, radii, TOUCH_TARGET } from '@/ui/theme';
import type { ProductChoice } from '@/product/variants';

interface ChoiceChipsProps {
  choices: readonly ProductChoice[];
  /** The code of the product that is shown. */
  selected: string;
  onChoose: (code: string) => void;
  /** Begins with the selected chip, wherever it stands in the row. */
  scrollsToSelected?: boolean;
}

/** Some codes come as an address that ends with the code. */
const codeOf = ({ code }: ProductChoice) => (code.startsWith('/') ? code.slice(code.lastIndexOf('/') + 1) : code);

export function ChoiceChips({ choices, selected, onChoose, scrollsToSelected = false }: ChoiceChipsProps) {
  const { width } = useAppSize();
  const row = useRef<ScrollView>(null);
  const hasScrolled = useRef(false);
  const scrollHere = ({ nativeEvent }: LayoutChangeEvent) => {
    if (hasScrolled.current) return;
    hasScrolled.current = true;
    row.current?.scrollTo({ x: nativeEvent.layout.x, animated: true });
  };
  return (
    <ScrollView
      ref={row}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      role="radiogroup"
    >
      {choices.map((choice, index) => {
        const code = codeOf(choice);
        const isSelected = code === selected;
        return (
          <Pressable
            key={`${code}-${index}`}
            onPress={() => onChoose(code)}
            onLayout={isSelected && scrollsToSelected ? scrollHere : undefined}
            role="radio"
            aria-checked={isSelected}
            aria-label={choice.name}
            style={[styles.chip, { minWidth: (width - 40) / choices.length }, isSelected && styles.selected]}
          >
            <Text weight="700" style={[styles.name, isSelected && styles.selectedName]}>
              {choice.name}
            </Text>
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  chip: { minHeight: TOUCH_TARGET, padding: 15, alignItems: 'center', justifyContent: 'center', borderRadius: radii.m },
  selected: { backgroundColor: colours.link },
  name: { fontSize: 14, textAlign: 'center', color: colours.text },
  selectedName: { color: colours.surface },
});
