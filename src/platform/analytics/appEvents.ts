import type { EventParameters } from '../firebase/services';
import { recordOutside } from '../outsideRecords';

/** The social network's app-events log. It has no package of its own here: the events are left with the local shop. */
export const appEvents = {
  logEvent(name: string, parameters?: EventParameters): void {
    recordOutside('app-events', { event: name, parameters });
  },
};
