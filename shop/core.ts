import type { State } from './state';
import type { Testers } from './testers';

/** What the shop's own parts stand on: memory, the testers' desk and the clock. */
export interface Core {
  readonly state: State;
  readonly testers: Testers;
  /** Milliseconds since the epoch, by the shop's clock. */
  now(): number;
}
