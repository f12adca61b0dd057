/** A finger swipes. */
export function letMouseMoveRows(): void {}
