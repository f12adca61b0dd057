/** True for false, 0, "", null, undefined and NaN; an empty list or record is not falsey. */
export function isFalsey(value: unknown): value is false | 0 | '' | null | undefined {
  return !value;
}

export function isNullish(value: unknown): value is null | undefined {
  return value === null || value === undefined;
}
