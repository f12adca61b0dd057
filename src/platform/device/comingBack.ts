import { AppState } from 'react-native';

/** Tells when the shopper is back from somewhere else, where anything may have been changed. Returns its end. */
export function watchComingBack(listener: () => void): () => void {
  const subscription = AppState.addEventListener('change', (state) => state === 'active' && listener());
  return () => subscription.remove();
}
