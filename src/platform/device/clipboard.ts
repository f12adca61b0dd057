import { setStringAsync } from 'expo-clipboard';

/** Puts the text on the clipboard. False when the platform refused it. */
export const copyText = (text: string): Promise<boolean> => setStringAsync(text).catch(() => false);
