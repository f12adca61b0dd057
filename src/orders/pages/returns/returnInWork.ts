import { Turns } from '@/platform/turns';

/** What the pages of one order's return share: the next may open while the last one's call is still on its way. */
interface ReturnInWork {
  /** All changes, in the order in which they were asked for. */
  turns: Turns;
  /** Those that say which lines are in the return. The page that shows these waits for no others. */
  selecting: Turns;
  /** The last change of a quantity: it would bring back a line that is taken out before it arrives. */
  quantity?: Promise<unknown>;
  /** A submission had no answer, and the shopper has not been told yet whether it arrived. */
  mayBeSubmitted: boolean;
}

const inWork = new Map<string, ReturnInWork>();

export function returnInWork(order: string): ReturnInWork {
  const known = inWork.get(order) ?? { turns: new Turns(), selecting: new Turns(), mayBeSubmitted: false };
  inWork.set(order, known);
  return known;
}
