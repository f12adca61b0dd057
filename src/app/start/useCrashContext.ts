import type { AppStateStatus } from 'react-native';
import { useAppState } from '@/platform/appHooks';
import { Crash, type CrashReport } from '@/platform/crash';
import { useGlobalErrorCatch } from '@/platform/device/globalErrorCatch';
import { Logger } from '@/platform/log/logger';

const HISTORY = 'route_navigation_history';

/** Crash reports tell whether the app was in front, and where in the shopper's way it came and went. */
function recordLifecycle(to: AppStateStatus, from: AppStateStatus) {
  const hasChanged = from !== to;
  if (hasChanged) Logger.info('Lifecycle updated', { from, to });
  const history = (Crash.getAttribute(HISTORY)?.data ?? '')
    .split('>')
    .map((piece) => piece.trim())
    .filter(Boolean);
  if (from !== 'active' || to !== 'active') history.push(`(${from})`);
  history.push(`(${to})`);
  Crash.recordAttributes(
    [
      { key: 'lifecycle_current', data: to },
      { key: 'lifecycle_previous', data: from },
      { key: HISTORY, data: history.join(' > ') },
    ],
    hasChanged,
  );
}

function globalReport(cause: unknown, isFatal: boolean): CrashReport {
  const { message, stack, componentStack } = (cause ?? {}) as Partial<Error> & { componentStack?: string };
  return {
    isFatal,
    type: 'Global',
    error: {
      name: message ?? String(cause),
      cause,
      message: 'A global exception occurred',
      stack: componentStack ?? stack,
    },
  };
}

/** Reports what nobody catches, with what crash reports say of the app's life. */
export function useCrashContext(): void {
  useAppState({ onChange: recordLifecycle });
  useGlobalErrorCatch({
    forwardError: false,
    handle: (cause, isFatal) => Crash.report(globalReport(cause, isFatal)),
  });
}
