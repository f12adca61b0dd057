import type { CartEntry, CartResponse } from './records';

/** All units of a line, also those in deals. */
export const wholeQuantity = ({ quantity, trueQuantity }: CartEntry): number => trueQuantity ?? quantity;

/** A line is paid for whatever it lacks, so it is shown: with one unit, without a name. Changes the lines of the reply. */
export function completeLines({ cart }: CartResponse): void {
  for (const entry of cart?.entries ?? []) {
    entry.quantity ??= 1;
    entry.product ??= { code: '' };
  }
  // Units that no deal owns up to stay on their line.
  for (const deal of cart?.appliedProductPromotions ?? []) {
    for (const consumed of deal?.consumedEntries ?? []) consumed.quantity ??= 0;
  }
}

/** Gives each line what the platform has to say of it. Changes the lines of the reply. */
export function noteInvalidModifications({ cart, invalidCartModifications: modifications }: CartResponse): void {
  const entries = cart?.entries;
  if (!entries?.length || !modifications?.length) return;
  for (const entry of entries) entry.invalidModifications ??= [];
  for (const { value } of modifications) {
    const entry = entries.find(({ entryNumber }) => entryNumber === value?.entry?.entryNumber);
    if (!value || !entry) continue;
    const { quantity, quantityAdded, statusCode, statusMessage } = value;
    entry.invalidModifications?.push({
      quantity,
      quantityAdded,
      statusCode,
      statusMessage: !statusMessage && statusCode === 'noTvLicence' ? 'TV licence required' : statusMessage,
    });
  }
}

export function withoutLines(entries: readonly CartEntry[], removed: readonly number[]): CartEntry[] {
  return entries.filter(({ entryNumber }) => !removed.includes(entryNumber));
}

/** The platform numbers its lines anew when some have gone: so do the lines that are left here. */
export function renumbered(entries: readonly CartEntry[], removed: readonly number[]): CartEntry[] {
  return entries.map((entry) => ({
    ...entry,
    entryNumber: entry.entryNumber - removed.filter((number) => number < entry.entryNumber).length,
  }));
}
