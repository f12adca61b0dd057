/** A phone's window has no title. */
export function showTitle(_title: string | undefined): (() => void) | undefined {
  return undefined;
}
