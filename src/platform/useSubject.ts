import { useSyncExternalStore } from 'react';
import type { Observable } from 'rxjs';

/** What a service publishes: a stream whose current value can be read, and that only the service changes. */
export type Published<T> = Observable<T> & { getValue(): T };

/** The current value of a service's subject; the component draws again when it changes. */
export function useSubject<T>(subject: Published<T>): T {
  return useSyncExternalStore(
    (changed) => {
      const subscription = subject.subscribe(changed);
      return () => subscription.unsubscribe();
    },
    () => subject.getValue(),
  );
}
