/** A suggestion in three parts: what the shopper typed of it stands between the two others. */
export interface Highlighted {
  before: string;
  match: string;
  after: string;
}

/** Looks for the typed text as it is, whatever signs are in it; the suggestion begins with a capital. */
export function getHighlightedText(text: string, highlight: string): Highlighted {
  const shown = text.charAt(0).toUpperCase() + text.slice(1);
  const start = shown.toLowerCase().indexOf(highlight.toLowerCase());
  if (start < 0) return { before: '', match: shown, after: '' };
  const end = start + highlight.length;
  return { before: shown.slice(0, start), match: shown.slice(start, end), after: shown.slice(end) };
}
