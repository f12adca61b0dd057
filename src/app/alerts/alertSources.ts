import { AlertType, isDebugAlertOn$, registerAlert } from '@/navigation/alerts';
import { navigateToDebugModePage } from '@/navigation/navigation';
import { authInstance } from '@/platform/api/clients';
import { httpFailureOf } from '@/platform/api/failure';
import { watchConnection } from '@/platform/device/netInfo';

const OFFLINE = 'alert:network:0';
const UNAVAILABLE = 'alert:error_code:0';
const DEBUG = 'alert:debug:0';

const STATUS_MESSAGES: Partial<Record<number, string>> = { 504: 'Telvo services are currently unavailable' };

/** Tell of a lost connection, and of a shop that does not answer. */
export function registerServiceAlerts(): void {
  registerAlert((show, hide) => {
    watchConnection((isConnected) => {
      if (isConnected) hide(OFFLINE);
      // A tap leaves it up: it goes with its cause.
      else show(OFFLINE, AlertType.error, 'No internet connection!', () => undefined);
    });
  });

  registerAlert((show, hide) => {
    const follow = (status: number | undefined, isReply: boolean) => {
      const message = STATUS_MESSAGES[status ?? 0];
      if (message) show(UNAVAILABLE, AlertType.warning, `${status}: ${message}`);
      else if (isReply) hide(UNAVAILABLE);
    };
    for (const client of [authInstance.httpClient, authInstance.authentication.authHttpClient]) {
      client.interceptors.response.use(
        (reply) => {
          follow(reply.status, true);
          return reply;
        },
        (failure: unknown) => {
          follow(httpFailureOf(failure)?.response?.status, false);
          return Promise.reject(failure);
        },
      );
    }
  });
}

/** The way into the developer menu, for test builds. */
export function registerDebugMode(): void {
  registerAlert((show, hide) => {
    isDebugAlertOn$.subscribe((isOn) => {
      if (isOn) show(DEBUG, AlertType.info, 'Developer Menu (Tap to open)', navigateToDebugModePage);
      else hide(DEBUG);
    });
  });
}
