export interface TermsSection {
  /** With its number. It heads the section's page, and tells that page what to show. */
  title: string;
  /**
   * A row begins with its clause's number, with "• " or with neither; then it goes on with the clause above, or is all
   * of its section. What stands between two pairs of stars is bold.
   */
  rows: string[];
  /** No blank follows the numbers. */
  isTight?: true;
}

export interface TermsRow {
  form: 'clause' | 'fourthLevel' | 'continuation' | 'paragraph' | 'bullet';
  /** What stands before the text. */
  mark?: string;
  text: string;
}

export function rowsOf({ rows, isTight }: TermsSection): TermsRow[] {
  return rows.map((row) => {
    if (row.startsWith('• ')) return { form: 'bullet', mark: '• ', text: row.slice(2) };
    const number = /^\d+(\.\d+)+(?= )/.exec(row)?.[0];
    if (!number)
      return rows.length > 1 ? { form: 'continuation', mark: ' ', text: row } : { form: 'paragraph', text: row };
    return {
      form: number.split('.').length > 3 ? 'fourthLevel' : 'clause',
      mark: isTight ? number : `${number} `,
      text: row.slice(number.length + 1),
    };
  });
}
