/*
 * Draws the two marks of an offer, the sash and the line with the saving, for both the card and
 * the row. Each has a classic and an intelligent look, chosen by the flag the tile passes down.
 * Both take finished text; whether there is anything to show is decided by the caller.
 */
import { StyleSheet, View } from 'react-native';
import { ProductTileSashView } from '@/ui/ProductTileSashView';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import { SAVINGS_COLOUR } from '../sashes';

interface TileSashProps {
  title: string;
  /**
   * Missing or empty, the classic sash falls back to `SAVINGS_COLOUR`; the intelligent one gets
   * the value as it is.
   */
  colour?: string;
  /** The flag "isIntelligentSashEnabled". */
  intelligent: boolean;
  isPLP: boolean;
}

export function TileSash({ title, colour, intelligent, isPLP }: TileSashProps) {
  if (intelligent) return <ProductTileSashView sashTitle={title} sashColor={colour} isCarousel={!isPLP} />;
  return (
    <View style={[styles.sash, isPLP && styles.evenCorners, { backgroundColor: colour || SAVINGS_COLOUR }]}>
      <Text weight="700" numberOfLines={1} ellipsizeMode="clip" style={styles.title}>
        {title}
      </Text>
    </View>
  );
}

interface SavingLineProps {
  text: string;
  intelligent: boolean;
  /**
   * Changes only the intelligent look, which is larger, lighter and grey in a row. The classic box
   * is the same in both layouts.
   */
  isRow?: boolean;
}

export function SavingLine({ text, intelligent, isRow = false }: SavingLineProps) {
  if (intelligent) {
    return (
      <Text weight={isRow ? '400' : '700'} style={[styles.fullWidth, isRow ? styles.rowSaving : styles.cardSaving]}>
        {text}
      </Text>
    );
  }
  return (
    <View style={[styles.fullWidth, styles.savingRow]}>
      <View style={styles.savingBox}>
        <Text weight="700" style={styles.cardSaving}>
          {text}
        </Text>
      </View>
    </View>
  );
}

/**
 * The saving adds 20 to a card in the classic look (`savingRow`) and 14 in the intelligent one
 * (`cardSaving`), the same numbers as `SAVING` in `tileHeight.ts`. `evenCorners` names two corners
 * again because a single corner's radius wins over `borderRadius`.
 */
const styles = StyleSheet.create({
  sash: {
    height: 20,
    flexShrink: 1,
    justifyContent: 'center',
    paddingHorizontal: 8,
    overflow: 'hidden',
    borderTopLeftRadius: 6,
    borderBottomRightRadius: 6,
  },
  evenCorners: { borderRadius: 2, borderTopLeftRadius: 2, borderBottomRightRadius: 2 },
  title: { fontSize: 11, color: colours.surface },
  fullWidth: { width: '100%' },
  cardSaving: { fontSize: 10, lineHeight: 14, color: SAVINGS_COLOUR },
  rowSaving: { fontSize: 12, lineHeight: 16, color: '#404040' },
  savingRow: { minHeight: 20, flexDirection: 'row', alignItems: 'center' },
  savingBox: {
    height: 18,
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderWidth: 1,
    borderColor: SAVINGS_COLOUR,
    borderRadius: 2,
  },
});
