/** What a count bubble says; undefined for no bubble. */
export function badgeText(count: number | null | undefined): number | string | undefined {
  if (!count || !(count > 0)) return undefined;
  return count >= 10 ? '9+' : count;
}
