import { clamp } from '../gestures/gestures';

interface Size {
  width: number;
  height: number;
}

/** How large a picture is drawn, and how far its centre lies from the window's. */
export interface Zoom {
  scale: number;
  x: number;
  y: number;
}

/** At each side of a picture that isn't zoomed. */
const MARGIN = 20;

export const UNZOOMED: Zoom = { scale: 1, x: 0, y: 0 };

/** The picture's size before it is zoomed: as wide as the window allows, and never higher than it. */
export function boxOf(window: Size, aspectRatio: number): Size {
  const width = Math.min(window.width - 2 * MARGIN, window.height * aspectRatio);
  return { width, height: width / aspectRatio };
}

/** Zoomed this far, the picture covers the window. */
export function maxImageScale(window: Size, box: Size): number {
  return Math.max(window.height / box.height, window.width / box.width);
}

/** A picture smaller than the window stays inside it, a larger one covers it; each axis for itself. */
export function bounded({ scale, x, y }: Zoom, window: Size, box: Size): Zoom {
  'worklet';
  const roomX = Math.abs(window.width - box.width * scale) / 2;
  const roomY = Math.abs(window.height - box.height * scale) / 2;
  return { scale, x: clamp(x, -roomX, roomX), y: clamp(y, -roomY, roomY) };
}

/** Zoomed by `factor` around a point, which is given from the window's centre and stays where it is. */
export function zoomedAround({ scale, x, y }: Zoom, factor: number, pointX: number, pointY: number): Zoom {
  'worklet';
  return { scale: scale * factor, x: pointX + (x - pointX) * factor, y: pointY + (y - pointY) * factor };
}
