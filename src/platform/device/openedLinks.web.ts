/** A browser starts the app anew for each address. */
export function onOpenedLink(_listener: (url: string) => void): () => void {
  return () => undefined;
}
