const UNITS = [86400000, 3600000, 60000, 1000];

/** 7s, 1:05s, 1:00:05s, 01:02:03:04s: the units from the largest that counts on. */
export function uptimeText(elapsedMs: number): string {
  let rest = elapsedMs;
  const parts = UNITS.map((unit) => {
    const count = Math.floor(rest / unit);
    rest %= unit;
    return count;
  });
  const first = parts.findIndex((count, index) => count > 0 || index === parts.length - 1);
  const shown = parts.slice(first).map((count, index) => {
    // Days always have two digits.
    const isPadded = index > 0 || first === 0;
    return isPadded ? String(count).padStart(2, '0') : String(count);
  });
  return `${shown.join(':')}s`;
}
