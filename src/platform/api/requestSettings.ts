import 'axios';
import type { IsStillWanted } from '../identity';

declare module 'axios' {
  // The type parameters must be those of axios itself.
  // eslint-disable-next-line @typescript-eslint/no-unused-vars
  interface AxiosRequestConfig<D = any, P = any> {
    /**
     * For requests that would do their work twice, such as adding to a trolley: never sent again
     * after an answer that leaves open whether the server did it (408, 500, 502, 504).
     */
    sendOnce?: boolean;
    /** Asked when the request is about to leave, and again before a repeat: after a "no" it is cancelled. */
    isWanted?: IsStillWanted;
    /** How many times the request has been sent again; kept by the retry handler. */
    retry?: number;
    /** The request was already sent again with a renewed token; kept by the refresh handler. */
    renewed?: boolean;
    /** A label for the log. */
    meta?: string | number;
  }
}
