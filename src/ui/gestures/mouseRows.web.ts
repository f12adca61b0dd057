/** A mouse can't swipe, so it gets arrows on every row that scrolls sideways. Their code comes only where there is one. */
export function letMouseMoveRows(): void {
  if (!matchMedia('(any-hover: hover)').matches) return;
  import('./rowArrows').then(
    ({ followMouse }) => followMouse(),
    () => document.addEventListener('pointerdown', letMouseMoveRows, { once: true }),
  );
}
