/** Of two windows side by side both stay visible: only the focus tells that the shopper is back. */
export function watchComingBack(listener: () => void): () => void {
  const onVisibility = () => document.visibilityState === 'visible' && listener();
  window.addEventListener('focus', listener);
  document.addEventListener('visibilitychange', onVisibility);
  return () => {
    window.removeEventListener('focus', listener);
    document.removeEventListener('visibilitychange', onVisibility);
  };
}
