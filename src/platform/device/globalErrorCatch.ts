import { useEffect, useEffectEvent } from 'react';
import type { GlobalErrorCatch } from './globalErrorCatchOptions';

interface ErrorUtils {
  getGlobalHandler(): (cause: unknown, isFatal?: boolean) => void;
  setGlobalHandler(handler: (cause: unknown, isFatal?: boolean) => void): void;
}

/** Hears of every exception that no other code catches, while the component is mounted. */
export function useGlobalErrorCatch({ forwardError, handle }: GlobalErrorCatch): void {
  const onError = useEffectEvent(handle);
  useEffect(() => {
    const { ErrorUtils: handlers } = globalThis as unknown as { ErrorUtils: ErrorUtils };
    const previous = handlers.getGlobalHandler();
    handlers.setGlobalHandler((cause, isFatal = false) => {
      onError(cause, isFatal);
      // The phone's own handler ends the app.
      if (forwardError) previous(cause, isFatal);
    });
    return () => handlers.setGlobalHandler(previous);
  }, [forwardError]);
}
