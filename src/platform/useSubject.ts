import { useSyncExternalStore } from 'react';
import { type BehaviorSubject, distinctUntilChanged, type Observable } from 'rxjs';

/** What a service publishes: a stream whose current value can be read, and that only the service changes. */
export type Published<T> = Observable<T> & { getValue(): T };

/** The subject without repeats of the same value. */
export function changesOf<T>(subject: BehaviorSubject<T>): Published<T> {
  return Object.assign(subject.pipe(distinctUntilChanged()), { getValue: () => subject.value });
}

/** Remembers the last selection, so that a selector may build a new record without drawing for ever. */
function selection<T, Selected>(subject: Published<T>, select: (value: T) => Selected) {
  let last: { value: T; selected: Selected } | undefined;
  return () => {
    const value = subject.getValue();
    if (!last || !Object.is(last.value, value)) last = { value, selected: select(value) };
    return last.selected;
  };
}

/**
 * The current value of a service's subject; the component draws again when it changes. With `select`, only when
 * what it picks out changes:
 *
 *     const count = useSubject(cartService.cart$, (cart) => cart.entries.length);
 */
export function useSubject<T>(subject: Published<T>): T;
export function useSubject<T, Selected>(subject: Published<T>, select: (value: T) => Selected): Selected;
export function useSubject<T>(subject: Published<T>, select: (value: T) => unknown = (value) => value): unknown {
  return useSyncExternalStore(
    (changed) => {
      // The value it tells of while subscribing has just been drawn.
      let isSubscribed = false;
      const subscription = subject.subscribe(() => isSubscribed && changed());
      isSubscribed = true;
      return () => subscription.unsubscribe();
    },
    selection(subject, select),
  );
}
