import { useEffect, useEffectEvent } from 'react';
import type { GlobalErrorCatch } from './globalErrorCatchOptions';

/** A browser goes on after an exception, so that none is fatal; its console shows them all the same. */
export function useGlobalErrorCatch({ handle }: GlobalErrorCatch): void {
  const onError = useEffectEvent(handle);
  useEffect(() => {
    const listen = ({ error, message }: ErrorEvent) => onError(error ?? message, false);
    window.addEventListener('error', listen);
    return () => window.removeEventListener('error', listen);
  }, []);
}
