import { dragThreshold, menuWidthIn } from './menuGeometry';

test.each([
  [320, 256, 128, 192],
  [400, 300, 160, 240],
  [480, 300, 192, 288],
  [760, 300, 240, 240],
  [1200, 300, 240, 240],
])('in a window of %i the menu is %i wide, opens from %i and closes below %i', (width, menu, opens, closes) => {
  expect(menuWidthIn(width)).toBe(menu);
  expect(dragThreshold(width, 0.4, menu)).toBe(opens);
  expect(dragThreshold(width, 0.6, menu)).toBe(closes);
});
