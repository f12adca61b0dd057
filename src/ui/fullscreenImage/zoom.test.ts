import { bounded, boxOf, maxImageScale, zoomedAround } from './zoom';

const WINDOW = { width: 400, height: 800 };
const WIDE = boxOf(WINDOW, 2);

test('a wide picture keeps a margin, and covers the window when it is zoomed all the way', () => {
  expect(WIDE).toEqual({ width: 360, height: 180 });
  expect(maxImageScale(WINDOW, WIDE)).toBe(800 / 180);
});

test('a picture taller than the window fits it, and still zooms', () => {
  const tall = boxOf(WINDOW, 0.25);
  expect(tall).toEqual({ width: 200, height: 800 });
  expect(maxImageScale(WINDOW, tall)).toBe(2);
});

test.each([
  ['a small one stops at the edges', { scale: 1, x: 90, y: -900 }, { scale: 1, x: 20, y: -310 }],
  ['one that covers the width uncovers nothing of it', { scale: 2, x: 200, y: 10 }, { scale: 2, x: 160, y: 10 }],
  [
    'at its largest it pans across its width alone',
    { scale: 800 / 180, x: -900, y: 9 },
    { scale: 800 / 180, x: -600, y: 0 },
  ],
])('%s', (_, zoom, expected) => {
  const { x, y } = bounded(zoom, WINDOW, WIDE);
  expect(x).toBeCloseTo(expected.x);
  expect(y).toBeCloseTo(expected.y);
});

test('what lies between the fingers stays there', () => {
  const before = { scale: 1.5, x: 30, y: 0 };
  const { scale, x, y } = zoomedAround(before, 2, 100, 50);
  const pointIn = (zoom: typeof before) => [(100 - zoom.x) / zoom.scale, (50 - zoom.y) / zoom.scale];
  expect(pointIn({ scale, x, y })).toEqual(pointIn(before));
});
