/*
 * Counts the draws of a component that selects one field of a subject, and checks that unmounting
 * ends its subscription.
 */
import { act, renderHook } from '@testing-library/react-native';
import { BehaviorSubject } from 'rxjs';
import { useSubject } from './useSubject';

test('a component follows what it selects, and draws again for nothing else', () => {
  const cart$ = new BehaviorSubject({ count: 1, note: '' });
  let draws = 0;
  const { result, unmount } = renderHook(() => {
    draws++;
    return useSubject(cart$, ({ count }) => count);
  });
  // A new record, yet its count is still 1, so React sees an equal snapshot.
  act(() => cart$.next({ count: 1, note: 'leave at the gate' }));
  expect([result.current, draws]).toEqual([1, 1]);
  act(() => cart$.next({ count: 2, note: '' }));
  expect([result.current, draws]).toEqual([2, 2]);
  unmount();
  expect(cart$.observed).toBe(false);
});
