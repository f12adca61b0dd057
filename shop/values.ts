/** What a caller sent: fields of a body or query, none of them checked yet. */
export type Values = Readonly<Record<string, unknown>>;

/** The field as fields of its own; none for anything that is no record. */
export const valuesOf = (value: unknown): Values => (typeof value === 'object' && value ? (value as Values) : {});

/** The field as a trimmed text; empty for anything that is no text or number. */
export function textOf(value: unknown): string {
  return typeof value === 'string' || typeof value === 'number' ? String(value).trim() : '';
}

/** The field as a number, also when it came as text; nothing for anything else. */
export function numberOf(value: unknown): number | undefined {
  const number = typeof value === 'string' && value.trim() !== '' ? Number(value) : value;
  return typeof number === 'number' && Number.isFinite(number) ? number : undefined;
}
