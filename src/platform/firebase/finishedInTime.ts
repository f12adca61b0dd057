const LIMIT_MS = 5000;

/** The same work, but one that hangs counts as finished after a few seconds: nobody waits for it at a blank screen. */
export function finishedInTime(work: Promise<void>): Promise<void> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(resolve, LIMIT_MS);
    work.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}
