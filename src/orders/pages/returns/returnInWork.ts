import { Turns } from '@/platform/turns';

/** What the pages of one order's return share: the next may open while the last one's call is still on its way. */
interface ReturnInWork {
  turns: Turns;
  /** A submission had no answer, and the shopper has not been told yet whether it arrived. */
  mayBeSubmitted: boolean;
}

const inWork = new Map<string, ReturnInWork>();

export function returnInWork(order: string): ReturnInWork {
  const known = inWork.get(order) ?? { turns: new Turns(), mayBeSubmitted: false };
  inWork.set(order, known);
  return known;
}
