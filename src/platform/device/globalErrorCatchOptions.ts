export interface GlobalErrorCatch {
  /** Hands the exception on to the phone's own handler too. */
  forwardError: boolean;
  handle: (cause: unknown, isFatal: boolean) => void;
}
