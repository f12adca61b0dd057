/*
 * Draws one section of the terms as a single card. The route carries a title and nothing else; the
 * page finds the section by it, rowsOf turns the section's strings into typed rows, and Row sets
 * each mark beside its text. The forms from rowsOf decide indent, gap and weight here, so a new
 * form needs a look at Row as well. A title that matches no section leaves the column empty, while
 * the title bar still shows that title.
 */
import { StyleSheet, View } from 'react-native';
import type { PageProps } from '@/navigation/navigation';
import { Text } from '@/ui/Text';
import { CardColumn, helpStyles } from '../HelpCards';
import { useTitleBar } from '../useTitleBar';
import { rowsOf, type TermsRow } from './clauses';
import { SECTIONS } from './sections';

/**
 * Interface merging adds this page's parameters to the shared RouteParams, so the entry stays
 * beside the page that reads it. The key must equal the name given to PageProps below.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    'SubT&Cs': { title: string };
  }
}

/** The clauses of one section. Nothing in them can be pressed. */
export default function SubTandC({ route }: PageProps<'SubT&Cs'>) {
  const { title } = route.params;
  // The match is on the exact title, number included, and the first hit wins. Rewording a title in
  // the texts is enough to keep both sides in step, since the list of sections passes on the same
  // string.
  const section = SECTIONS.find((each) => each.title === title);
  // A hook has to run on every render, so it stands before the check for a missing section and not
  // inside it.
  useTitleBar(title);
  return (
    <CardColumn isTextOnly>
      {section && (
        <View style={[helpStyles.card, styles.card]}>
          {rowsOf(section).map((row, place) => (
            <Row key={place} {...row} />
          ))}
        </View>
      )}
    </CardColumn>
  );
}

/**
 * Splitting at the stars puts plain pieces at even places and bold ones at odd places: "a **b** c"
 * gives "a ", "b" and " c", and the one at place 1 is bold. Text that opens with stars gives an
 * empty piece first, so the count still holds. A pair of stars without its partner would turn the
 * rest of the row bold.
 */
function Row({ form, mark, text }: TermsRow) {
  // Bullets and fourth-level clauses get no top margin, so they sit close under the row that
  // introduces them. A bullet's mark also keeps the normal weight and is indented by 40, where a
  // number is bold and starts at the edge.
  const isBullet = form === 'bullet';
  return (
    <View style={isBullet || form === 'fourthLevel' ? styles.flexRowSub : styles.flexRow}>
      {mark !== undefined && (
        <Text weight={isBullet ? undefined : '700'} style={[helpStyles.text, isBullet ? styles.bullet : styles.number]}>
          {mark}
        </Text>
      )}
      <Text style={[helpStyles.text, styles.text]}>
        {text.split('**').map((piece, place) =>
          place % 2 === 0 ? (
            piece
          ) : (
            <Text key={place} weight="700">
              {piece}
            </Text>
          ),
        )}
      </Text>
    </View>
  );
}

/**
 * Leaving out the card's top padding relies on the first row being drawn with flexRow, whose
 * margin of 15 takes its place. A section that opened with a bullet or a fourth-level clause would
 * touch the card's upper edge.
 */
const styles = StyleSheet.create({
  // The first row brings its own gap.
  card: { paddingTop: 0 },
  flexRow: { marginTop: 15, flexDirection: 'row' },
  flexRowSub: { flexDirection: 'row' },
  number: { marginRight: 4 },
  bullet: { marginLeft: 40 },
  // In a browser a long address would widen it.
  text: { flex: 1, minWidth: 0 },
});
