import { act, renderHook } from '@testing-library/react-native';
import { countdownText, PIN_SECONDS, useCountdown } from './useCountdown';

test('a PIN runs out by the clock, also while timers stand still', () => {
  jest.useFakeTimers({ now: 0 });
  const { result } = renderHook(() => useCountdown(PIN_SECONDS));
  const shown = () => countdownText(result.current[0]);
  const pass = (seconds: number) => {
    for (let second = 0; second < seconds; second++) act(() => jest.advanceTimersByTime(1000));
  };
  expect(shown()).toBe('(1:30)');
  pass(25);
  expect(shown()).toBe('(1:05)');
  // The shopper looks into another app.
  jest.setSystemTime(Date.now() + 55_000);
  pass(1);
  expect(shown()).toBe('(0:09)');
  pass(9);
  expect(result.current[0]).toBe(0);
  act(() => result.current[1]());
  expect(shown()).toBe('(1:30)');
  jest.useRealTimers();
});
