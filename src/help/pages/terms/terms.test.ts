/*
 * Guards the hand-typed numbering of the terms and the way in which rowsOf reads a row. The first
 * test works on the real texts: it collects their numbers in reading order, checks each against
 * the one before, and then looks up the clauses that the texts refer to. The second feeds small
 * made-up sections to rowsOf and compares form and mark.
 */
import { rowsOf } from './clauses';
import { SECTIONS } from './sections';

/**
 * Titles are included, so "19. Registration" yields 19 without its full stop. The group captures
 * nothing, so a match adds exactly one entry, and a row without a number adds none. Unlike rowsOf,
 * this pattern also takes a number without a dot, so a continuation row that began with "10 days"
 * would count as clause 10 and fail the test.
 */
const numbers = SECTIONS.flatMap(({ title, rows }) =>
  [title, ...rows].flatMap((row) => /^\d+(?:\.\d+)*/.exec(row) ?? []),
);

test('no number is skipped or used twice, and every clause that is referred to exists', () => {
  const mayFollow = (number: string) => {
    const levels = number.split('.').map(Number);
    return [`${number}.1`, ...levels.map((level, depth) => [...levels.slice(0, depth), level + 1].join('.'))];
  };
  // Comparing the leftovers with an empty list, and not just counting them, makes a failure name
  // the numbers that are out of order. The first number has no predecessor and is not checked.
  expect(numbers.filter((number, place) => place > 0 && !mayFollow(numbers[place - 1]!).includes(number))).toEqual([]);

  // The pattern takes whole lists, such as "clauses 12, 22 and 29". The line break between rows
  // ends a match, so a list cannot run on into the next row's number.
  const references = SECTIONS.flatMap(({ rows }) => rows.join('\n').match(/clauses? (?:[\d.]+(?:, | and )?)+/g) ?? []);
  // The second pattern pulls the single numbers out and drops a sentence's closing full stop, so
  // "clause 27." looks for 27. Clauses that nobody refers to do no harm, as arrayContaining allows
  // extra entries.
  expect(numbers).toEqual(expect.arrayContaining(references.join(' ').match(/\d+(?:\.\d+)*/g)!));
});

// The cases sit on the borders between forms. "10 days" has no dotted part and so is no clause
// number; alone in its section it is a paragraph without a mark, while "More." among other rows is
// a continuation with a blank as its mark. Four levels make a fourthLevel, and isTight takes the
// blank off the mark.
test.each([
  [{ rows: ['10 days are allowed.'] }, [['paragraph', undefined]]],
  [
    { rows: ['2.1 Lead:', '2.1.1.1 deep', '• point', 'More.'] },
    [
      ['clause', '2.1 '],
      ['fourthLevel', '2.1.1.1 '],
      ['bullet', '• '],
      ['continuation', ' '],
    ],
  ],
  [{ rows: ['26.1 Tight.'], isTight: true as const }, [['clause', '26.1']]],
])('the forms of %j', (section, expected) => {
  expect(rowsOf({ title: '', ...section }).map(({ form, mark }) => [form, mark])).toEqual(expected);
});
