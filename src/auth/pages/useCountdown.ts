import { useEffect, useState } from 'react';

/** How long a one-time PIN is good for. */
export const PIN_SECONDS = 90;

/**
 * Whole seconds left, and what begins the count anew. It goes by the clock: a phone's timers stand still while the
 * shopper looks into another app for the PIN.
 */
export function useCountdown(seconds: number): [left: number, restart: () => void] {
  const [time, setTime] = useState(() => ({ now: Date.now(), end: Date.now() + seconds * 1000 }));
  const left = Math.max(0, Math.ceil((time.end - time.now) / 1000));

  useEffect(() => {
    if (time.now >= time.end) return undefined;
    const untilNextSecond = (time.end - time.now) % 1000 || 1000;
    const timer = setTimeout(() => setTime({ ...time, now: Date.now() }), untilNextSecond);
    return () => clearTimeout(timer);
  }, [time]);

  return [left, () => setTime({ now: Date.now(), end: Date.now() + PIN_SECONDS * 1000 })];
}

/** 90 as "(1:30)". */
export const countdownText = (left: number) => `(${Math.floor(left / 60)}:${String(left % 60).padStart(2, '0')})`;
