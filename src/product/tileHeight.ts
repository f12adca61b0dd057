import type { ProductSummary } from './productSummary';
import { dealMessageOf, savingOf } from './tileRules';

const PLAIN_CARD = 257;
const SAVING = { classic: 20, intelligent: 14 };
const DEAL_TEXT = { width: 148, logo: 75, letter: 6.4, gap: 2, firstLine: 20, line: 16 };

/**
 * The height in which every product of a list fits as a card, so that the list knows its rows' size before it draws
 * them. `intelligent` is the flag "isIntelligentSashEnabled".
 */
export function cardHeightFor(products: readonly ProductSummary[], intelligent: boolean): number {
  const saving = SAVING[intelligent ? 'intelligent' : 'classic'];
  const extras = products.map((product) => {
    const message = dealMessageOf(product, intelligent);
    return (savingOf(product) ? saving : 0) + (message === undefined ? 0 : dealHeight(message));
  });
  return PLAIN_CARD + Math.max(0, ...extras);
}

/** The message flows on beside and below the deal's logo, word by word. */
function dealHeight(message: string): number {
  const { width, logo, letter, gap, firstLine, line } = DEAL_TEXT;
  let lines = 1;
  let used = logo;
  for (const word of message.slice(0, 60).split(' ')) {
    const needed = word.length * letter + gap;
    if (used + needed > width) {
      lines += 1;
      used = 0;
    }
    used += needed;
  }
  return firstLine + (lines - 1) * line;
}
