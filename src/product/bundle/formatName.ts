/** One of the three lines in which a deal's card shows a product's name: brand, what it is, size. */
export function formatName(name: string | undefined, line: 0 | 1 | 2): string {
  if (!name) return '';
  if (!name.includes('|')) {
    const blank = name.indexOf(' ');
    return [name.slice(0, Math.max(blank, 0)), name.slice(Math.max(blank, 0)), ''][line]!.trim();
  }
  const [brand = '', ...rest] = name.split('|');
  if (rest.length === 1) return [brand, rest[0]!, ''][line]!.trim();
  return [brand, rest.slice(0, -1).join(' '), rest.at(-1)!][line]!.trim();
}
