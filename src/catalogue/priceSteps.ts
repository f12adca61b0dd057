import type { FacetValue } from './listRecords';

// The price steps of a list: "R50-R100", "R50000-and up".

const lowerBound = ({ name }: FacetValue) => Number.parseFloat(name.slice(1));

/** The cheapest first. */
export function sortValues(data: readonly FacetValue[]): FacetValue[] {
  return [...data].sort((a, b) => lowerBound(a) - lowerBound(b));
}

/** The bounds between the steps: the first one's lower bound, then each one's upper bound. */
export function getPrices(steps: readonly FacetValue[]): string[] {
  const [first] = steps;
  return first ? [first.name.split('-')[0]!, ...steps.map(({ name }) => name.split('-')[1] ?? '')] : [];
}

/** What the query and the shopper are told of the steps from `min` to the one before `max`. */
export function priceRange(steps: readonly FacetValue[], min: number, max: number): { pairs: string[]; label: string } {
  const chosen = steps.slice(min, max);
  const bounds = getPrices(chosen);
  return { pairs: chosen.map(({ name }) => `price:${name}`), label: `${bounds[0] ?? ''}-${bounds.at(-1) ?? ''}` };
}
