/** A browser shows its settings for a site only when the shopper opens them. */
export const openAppSettings = async (): Promise<void> => undefined;
