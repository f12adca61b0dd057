import { useEffect, type RefObject } from 'react';
import type { View } from 'react-native';

/** How far a pointer may stray during a press, in points. */
const STRAY = 10;

/**
 * A browser counts a drag that ends on what it began on as a press too. This keeps such presses from what is dragged,
 * and those that began on something that lay over it.
 */
export function useDragIsNoPress(dragged: RefObject<View | null>): void {
  useEffect(() => {
    const element = dragged.current as unknown as HTMLElement;
    let begin = { x: 0, y: 0 };
    const onDown = ({ clientX: x, clientY: y }: PointerEvent) => (begin = { x, y });
    const onClick = (event: MouseEvent) => {
      // A key presses without a pointer.
      const isPointer = event.detail > 0;
      if (isPointer && Math.hypot(event.clientX - begin.x, event.clientY - begin.y) > STRAY) event.stopPropagation();
    };
    element.addEventListener('pointerdown', onDown, true);
    element.addEventListener('click', onClick, true);
    return () => {
      element.removeEventListener('pointerdown', onDown, true);
      element.removeEventListener('click', onClick, true);
    };
  }, [dragged]);
}
