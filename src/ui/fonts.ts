import type { FontSource } from 'expo-font';
import { useEffect, useState } from 'react';
import { loadTypefaces } from '@/platform/device/typefaces';
import { Logger } from '@/platform/log/logger';

/** The brand's faces, by the names under which `Text` asks for them. */
export const FONTS: Readonly<Record<string, FontSource>> = {
  Quillon: require('../../assets/fonts/Quillon.otf'),
  QuillonBold: require('../../assets/fonts/QuillonBold.otf'),
  QuillonItalic: require('../../assets/fonts/QuillonItalic.otf'),
  QuillonBlack: require('../../assets/fonts/QuillonBlack.otf'),
  QuillonItalicBold: require('../../assets/fonts/QuillonItalicBold.otf'),
  QuillonItalicBlack: require('../../assets/fonts/QuillonItalicBlack.otf'),
};

/** What the first screens are written in: a browser shows them without waiting for the others. */
const FIRST_FONTS = ['Quillon', 'QuillonBold'];

/** Loads the typefaces and tells when text can be shown. */
export function useFontsLoaded(): boolean {
  const [loaded, setLoaded] = useState(false);
  useEffect(() => {
    loadTypefaces(FONTS, FIRST_FONTS)
      // The shop can be used in the phone's own typeface too.
      .catch((error: unknown) => Logger.error('Failed to load the typefaces:', error))
      .finally(() => setLoaded(true));
  }, []);
  return loaded;
}
