/** The shop draws a picture in the size that its address names: "…/front-360.webp", "…/wide-760x365.webp". */
const SIZED = /^(.*\/medias\/.*-)(\d+)(?:x(\d+))?\.webp$/;

/** Few widths, so that a picture met again in nearly the same size comes from the cache. */
const WIDTHS = [120, 240, 360, 540, 720, 1080, 1600];

/** The address of the picture that covers a box of this many dots; any other address as it is. */
export function pictureFor(address: string, width: number, height: number): string {
  const [, start, ownWidth, ownHeight] = SIZED.exec(address) ?? [];
  if (!start || !(width > 0 && height > 0)) return address;
  const shape = ownHeight ? Number(ownHeight) / Number(ownWidth) : 1;
  const needed = Math.max(width, height / shape);
  const chosen = WIDTHS.find((each) => each >= needed) ?? Math.max(...WIDTHS);
  return `${start}${chosen}${ownHeight ? `x${Math.round(chosen * shape)}` : ''}.webp`;
}
