/**
 * Builds the path of a request; each value becomes exactly one encoded segment or query value.
 *
 *     path`users/${userType}/carts/${cartId}`
 */
export function path(texts: TemplateStringsArray, ...values: (string | number)[]): string {
  return texts.reduce((built, text, index) => built + segment(values[index - 1]!) + text);
}

function segment(value: string | number): string {
  const text = String(value);
  // Encoding leaves dots alone, and a client would walk up the path with them.
  if (text === '' || text === '.' || text === '..') {
    throw new RangeError(`"${text}" cannot be a part of a path`);
  }
  return encodeURIComponent(text);
}
