import { join } from 'node:path';
import { renderAsync } from '@resvg/resvg-js';
import sharp from 'sharp';
import { FONTS } from './kit';

// Phones scroll smoothly past small bitmaps, not past drawings: so the shop sends WebP, as a real one does.

const fontFolder = join(__dirname, '..', '..', '..', 'assets', 'fonts');
const font = {
  // The shop's own typeface, so that labels look alike on a machine without any.
  fontFiles: Object.values(FONTS).map((name) => join(fontFolder, `${name}.otf`)),
  loadSystemFonts: false,
  defaultFontFamily: FONTS.regular,
};

/** The drawing as a WebP picture of its own size. */
export const bitmapOf = async (svg: string): Promise<Buffer> => {
  const { pixels, width, height } = await renderAsync(svg, { font });
  return sharp(pixels, { raw: { width, height, channels: 4 } })
    .removeAlpha()
    .webp({ quality: 82, effort: 2 })
    .toBuffer();
};
