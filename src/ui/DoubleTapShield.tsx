import { BehaviorSubject } from 'rxjs';
import { useSubject } from '@/platform/useSubject';
import { Shield } from './Shield';

/** The second press of a double tap comes within this time. */
const DOUBLE_TAP_MS = 300;

const isRaised = new BehaviorSubject(false);
let timer: ReturnType<typeof setTimeout> | undefined;

/** For what a press brings up or uncovers: the second one of a double tap was not meant for it. */
export function raiseDoubleTapShield(): void {
  clearTimeout(timer);
  isRaised.next(true);
  timer = setTimeout(() => isRaised.next(false), DOUBLE_TAP_MS);
}

/** Lies over the whole app. Keys still work. */
export function DoubleTapShield() {
  return useSubject(isRaised) ? <Shield /> : null;
}
