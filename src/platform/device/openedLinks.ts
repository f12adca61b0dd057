import { addEventListener } from 'expo-linking';

/** Calls back with each address that the phone opens while the app runs; returns how to stop. */
export function onOpenedLink(listener: (url: string) => void): () => void {
  const subscription = addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
}
