/** Of two windows side by side both stay visible: only the focus tells that the shopper is back. */
export function watchComingBack(listener: () => void): () => void {
  let telling: ReturnType<typeof setTimeout> | undefined;
  // Who comes back to a tab mostly gives it the focus too.
  const tell = () => {
    clearTimeout(telling);
    telling = setTimeout(listener);
  };
  const onVisibility = () => document.visibilityState === 'visible' && tell();
  window.addEventListener('focus', tell);
  document.addEventListener('visibilitychange', onVisibility);
  return () => {
    clearTimeout(telling);
    window.removeEventListener('focus', tell);
    document.removeEventListener('visibilitychange', onVisibility);
  };
}
