import { type FontSource, loadAsync } from 'expo-font';

/** Makes packaged typefaces known by their names. Text drawn before its face is known would keep the phone's own. */
export const loadTypefaces = (files: Readonly<Record<string, FontSource>>, _first: readonly string[]): Promise<void> =>
  loadAsync(files);
