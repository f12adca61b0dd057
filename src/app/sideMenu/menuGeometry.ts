/** How much of the menu's width a drag must reach where the window's share lies beyond it. */
const REACHABLE = 0.8;

export const menuWidthIn = (windowWidth: number, { dynamic, fixed } = { dynamic: windowWidth * 0.8, fixed: 300 }) =>
  Math.min(dynamic, fixed);

/** How far out the menu must be at the end of a drag to open. */
export function dragThreshold(windowWidth: number, share: number, menuWidth: number): number {
  'worklet';
  const threshold = windowWidth * share;
  return threshold > menuWidth ? menuWidth * REACHABLE : threshold;
}
