/*
 * Draws electronics and their accessories as strings of SVG, coloured and labelled from the
 * product. As each drawing is a sum of shapes painted in order, what comes later covers what came
 * before; many lines rely on this to hide ends and joints. Devices with a large display share
 * `screen`, and the game console reuses the whole controller. Nothing is kept between calls, and
 * `ELECTRONICS` gathers the drawings by name.
 */
import { type Drawing, faded, fill, ground, inkOn, line, moved, oval, rect, tone, turned, words } from './kit';

/**
 * Fixed colours for displays, lenses and bare metal; the rest mostly follows the product's colour
 * and accent.
 */
const DARK = '#17191c';
const METAL = '#aab1b8';

/** A sunset over the hills, on every screen in the shop. */
const screen = (x: number, y: number, width: number, height: number, accent: string): string => {
  // Turns shares of the screen into a point of the path: on the television's screen, at (34, 90)
  // and 332 by 190, `at(0.5, 1)` is `200 280`. That lets one landscape fit both wide and tall
  // screens.
  const at = (dx: number, dy: number): string => `${x + dx * width} ${y + dy * height}`;
  // From back to front: sky, sun, far hills, near hills, and a faint slanted gleam over it all.
  // The sun's radius depends on the height alone, which keeps it round when the screen is narrow.
  // Both hills run down to the lower edge, so the near ones must come second or the far ones would
  // cover them.
  return (
    fill(rect(x, y, width, height), accent) +
    fill(rect(x, y, width, height), tone(accent, 0.4), 'down') +
    fill(oval(x + width * 0.68, y + height * 0.42, height * 0.15), '#ffe9a8') +
    fill(
      `M${at(0, 0.62)}Q${at(0.2, 0.3)} ${at(0.42, 0.6)}T${at(1, 0.5)}V${y + height}H${x}z`,
      tone(accent, -0.35),
      'soft',
    ) +
    fill(
      `M${at(0, 0.8)}Q${at(0.3, 0.6)} ${at(0.6, 0.8)}T${at(1, 0.74)}V${y + height}H${x}z`,
      tone(accent, -0.62),
      'soft',
    ) +
    faded(0.1, fill(`M${at(0, 0)}H${x + width * 0.62}L${at(0.3, 1)}H${x}z`, '#ffffff'))
  );
};

/**
 * The feet come first, so that the set covers their tops. The screen lies 6 units inside the case
 * on three sides and leaves 12 below for the brand. The size is written on the screen just when
 * the product has one.
 */
const tv: Drawing = (s) =>
  ground(200, 316, 300) +
  fill('M96 290h8l-14 22h-10zM296 290h8l16 22h-10z', '#4a4f55') +
  fill(rect(28, 84, 344, 208, 5), DARK, 'soft') +
  screen(34, 90, 332, 190, s.accent) +
  words(s.brand, 200, 289, 70, { size: 8, colour: '#c9ced3' }) +
  (s.size ? words(s.size, 78, 122, 70, { size: 22, colour: '#ffffff', weight: 'black' }) : '');

/**
 * The neck starts 4 units above the lower edge of the case, which is painted over it, and ends 2
 * units inside the foot, so no gap shows at either joint.
 */
const monitor: Drawing = (s) =>
  ground(200, 344, 190) +
  fill('M182 270h36l6 56h-48z', METAL, 'round') +
  fill(rect(138, 324, 124, 14, 7), METAL, 'down') +
  fill(rect(52, 76, 296, 198, 8), DARK, 'soft') +
  screen(60, 84, 280, 172, s.accent) +
  words(s.brand, 200, 269, 70, { size: 10, colour: '#c9ced3' });

/**
 * Lid, dark border and screen lie inside each other, 6 units apart at the sides. The lid ends at y
 * = 262, exactly where the keyboard half begins, so the two meet at the hinge.
 */
const laptop: Drawing = (s) =>
  ground(200, 316, 340) +
  fill(rect(76, 88, 248, 174, 10), s.colour, 'soft') +
  fill(rect(82, 94, 236, 160, 5), DARK) +
  screen(88, 101, 224, 144, s.accent) +
  fill('M76 262h248l40 38q4 10 -10 10h-308q-14 0 -10 -10z', s.colour, 'down') +
  fill('M96 268h208l16 18h-240z', tone(s.colour, -0.4)) +
  fill('M164 290h72l4 12h-80z', tone(s.colour, -0.15)) +
  words(s.brand, 200, 252, 60, { size: 7, colour: '#c9ced3' });

/**
 * The screen takes nearly all of the front, so the clock stands on it and no brand is written. It
 * must come after `screen`, which would paint over it.
 */
const tablet: Drawing = (s) =>
  ground(200, 360, 230) +
  fill(rect(96, 44, 208, 310, 16), s.colour, 'soft') +
  fill(rect(102, 50, 196, 298, 12), DARK) +
  screen(110, 62, 180, 274, s.accent) +
  words('09:41', 200, 112, 110, { size: 36, colour: '#ffffff', weight: 'regular' });

/**
 * Shows the phone twice: its back at the right first, then its front, which covers the back from x
 * = 196 to 234. The brand is on the back at x = 284, with 64 units of width, to stay clear of the
 * front.
 */
const phone: Drawing = (s) =>
  ground(206, 362, 210) +
  fill(rect(196, 44, 126, 312, 24), tone(s.colour, -0.12), 'soft') +
  fill(rect(206, 56, 58, 78, 18), tone(s.colour, -0.3), 'soft') +
  [78, 110].map((y) => fill(oval(224, y, 12), DARK, 'gloss') + fill(oval(224, y, 5), '#3d5a80')).join('') +
  fill(oval(248, 94, 6), '#fff3c4') +
  words(s.brand, 284, 250, 64, { size: 15, colour: inkOn(s.colour) }) +
  fill(rect(88, 36, 146, 322, 24), s.colour, 'soft') +
  fill(rect(94, 42, 134, 310, 19), DARK) +
  screen(99, 50, 124, 294, s.accent) +
  fill(oval(161, 62, 5), DARK) +
  words('09:41', 161, 118, 90, { size: 30, colour: '#ffffff', weight: 'regular' });

/**
 * The brand is written in a shade of the cover's own colour and not in a contrasting ink, so it
 * looks pressed into the material. It stands between the two lines at y = 160 and 300.
 */
const cover: Drawing = (s) =>
  ground(200, 362, 170) +
  fill(rect(122, 36, 156, 322, 28), s.colour, 'soft') +
  fill(rect(138, 54, 66, 90, 20), tone(s.colour, -0.55)) +
  [78, 118].map((y) => fill(oval(162, y, 13), DARK, 'gloss')).join('') +
  line('M122 160h156M122 300h156', tone(s.colour, -0.12), 2) +
  words(s.brand, 200, 250, 110, { size: 20, colour: tone(s.colour, 0.55) });

/**
 * The cable comes before the body, which hides where it starts; the accent piece then covers the
 * point where it leaves. The pins overlap the top of the body by 2 units. Brand and size are two
 * rows on the body, both in ink chosen for its colour.
 */
const charger: Drawing = (s) =>
  ground(180, 330, 240) +
  line('M212 204q120 -10 100 60t-110 34t-130 20', tone(s.colour, -0.12), 9) +
  fill(rect(96, 128, 122, 130, 18), s.colour, 'soft') +
  fill('M122 100h12v30h-12zM180 100h12v30h-12z', METAL, 'round') +
  fill(rect(206, 186, 26, 34, 6), s.accent, 'soft') +
  words(s.brand, 157, 190, 96, { size: 20, colour: inkOn(s.colour) }) +
  words(s.size, 157, 216, 90, { size: 14, colour: inkOn(s.colour), weight: 'regular' });

/**
 * Both halves of the strap reach 12 units under the case, which is painted after them: the upper
 * ends at y = 130 and the case begins at 118. Time and steps are fixed text, so the picture
 * doesn't change from one call to the next.
 */
const watch: Drawing = (s) =>
  ground(200, 364, 130) +
  fill('M156 40h88l8 90h-104zM148 262h104l-8 96h-88z', s.colour, 'round') +
  fill(rect(130, 118, 140, 156, 36), METAL, 'soft') +
  fill(rect(139, 127, 122, 138, 28), DARK, 'gloss') +
  fill(rect(270, 176, 9, 34, 4), METAL, 'round') +
  words('10:08', 200, 194, 96, { size: 34, colour: '#ffffff' }) +
  line('M164 232a36 12 0 0 0 72 0', s.accent, 7) +
  words('7 412', 200, 222, 60, { size: 15, colour: tone(s.accent, 0.3) });

/**
 * The bass box stands behind, so it comes before the bar. The 28 lines of the grille go from x =
 * 50 to 347 in steps of 11, inside the bar's 30 to 366; the brand comes after them to stay
 * readable.
 */
const soundbar: Drawing = (s) =>
  ground(200, 318, 330) +
  fill(rect(256, 96, 96, 188, 8), s.colour, 'soft') +
  fill(oval(304, 232, 32), tone(s.colour, 0.12), 'soft') +
  fill(rect(30, 250, 336, 56, 12), s.colour, 'down') +
  [...Array(28).keys()].map((i) => line(`M${50 + i * 11} 262v32`, tone(s.colour, 0.16), 1.6)).join('') +
  words(s.brand, 200, 284, 90, { size: 15, colour: tone(s.colour, 0.75) });

/**
 * A radius of 75 is half the height, so the body ends in half circles, and the two narrow ovals
 * there look like its caps. The seven lines of the grille are faded as one group, and the brand is
 * painted over them.
 */
const speaker: Drawing = (s) =>
  ground(200, 300, 300) +
  fill(rect(58, 138, 284, 150, 75), s.colour, 'down') +
  fill(oval(74, 213, 18, 62), tone(s.colour, -0.3), 'soft') +
  fill(oval(326, 213, 18, 62), tone(s.colour, -0.3), 'soft') +
  faded(0.25, [0, 1, 2, 3, 4, 5, 6].map((i) => line(`M104 ${156 + i * 19}h192`, '#000000', 2)).join('')) +
  line('M120 140q80 -62 160 0', s.accent, 12) +
  words(s.brand, 200, 226, 180, { size: 38, colour: inkOn(s.colour), weight: 'black' });

/**
 * The two cones, at y = 130 and 268 with a radius of 62, leave 14 units between them, from 192 to
 * 206. The brand is written in that gap, so larger cones would run into it.
 */
const partySpeaker: Drawing = (s) =>
  ground(200, 368, 200) +
  fill(rect(112, 36, 176, 328, 18), s.colour, 'soft') +
  [130, 268]
    .map(
      (y) =>
        fill(oval(200, y, 62), s.accent, 'gloss') +
        fill(oval(200, y, 54), DARK, 'soft') +
        fill(oval(200, y, 20), METAL, 'soft'),
    )
    .join('') +
  fill(rect(158, 22, 84, 16, 8), tone(s.colour, -0.2), 'down') +
  words(s.brand, 200, 204, 100, { size: 16, colour: inkOn(s.colour) });

/**
 * The pads must face the head, so the side depends on `i`: the left cup at 88 has its pad at 132,
 * on its right, and the right cup at 252 has one at 236, on its left. Both pairs mirror each other
 * around x = 200.
 */
const headphones: Drawing = (s) =>
  ground(200, 346, 240) +
  line('M104 232q-14 -168 96 -168t96 168', s.colour, 22) +
  line('M120 214q-6 -132 80 -132', tone(s.colour, 0.4), 4) +
  [88, 252]
    .map(
      (x, i) =>
        fill(rect(x, 204, 60, 122, 28), s.colour, 'soft') +
        fill(rect(x + (i ? -16 : 44), 214, 32, 102, 16), tone(s.accent, -0.1), 'soft'),
    )
    .join('') +
  words(s.brand, 118, 270, 50, { size: 11, colour: inkOn(s.colour) });

/**
 * The lid covers the upper part of the case down to y = 236. The buds follow, so their stems stand
 * in front of the lid instead of behind it.
 */
const earbuds: Drawing = (s) =>
  ground(200, 336, 230) +
  fill(rect(96, 190, 208, 140, 52), s.colour, 'soft') +
  fill('M96 236q0 -96 54 -96h100q54 0 54 96z', tone(s.colour, 0.2), 'down') +
  [148, 252]
    .map(
      (x) =>
        fill(rect(x - 8, 96, 16, 62, 8), s.colour, 'round') +
        fill(oval(x, 96, 22, 26), s.colour, 'soft') +
        fill(oval(x, 88, 9), s.accent),
    )
    .join('') +
  words(s.brand, 200, 290, 120, { size: 22, colour: inkOn(s.colour) });

/**
 * The rows spread towards the front, as the outline does. The first starts at x = 54 with 22.8
 * between keys, the fourth at 45 with 24, so their right ends are at 346.6 and 352. The space bar
 * is wider than a key and is therefore drawn on its own below them.
 */
const keyboard: Drawing = (s) =>
  ground(200, 292, 350) +
  fill('M42 168h316l18 108q0 12 -12 12h-328q-12 0 -12 -12z', s.colour, 'down') +
  [0, 1, 2, 3]
    .flatMap((row) =>
      [...Array(13).keys()].map((i) =>
        fill(rect(54 - row * 3 + i * (22.8 + row * 0.4), 180 + row * 20, 19, 15, 3), tone(s.colour, 0.24)),
      ),
    )
    .join('') +
  fill(rect(128, 261, 140, 15, 3), tone(s.colour, 0.24)) +
  words(s.brand, 344, 284, 40, { size: 8, colour: inkOn(s.colour) });

/**
 * The seam between the buttons is painted through the place of the wheel, and the wheel then
 * covers its middle from y = 122 to 162.
 */
const mouse: Drawing = (s) =>
  ground(200, 330, 190) +
  fill('M120 190q0 -96 80 -96t80 96v50q0 84 -80 84t-80 -84z', s.colour, 'round') +
  line('M200 96v84M122 186q78 20 156 0', tone(s.colour, -0.35), 3) +
  fill(rect(192, 122, 16, 40, 8), s.accent, 'round') +
  words(s.brand, 200, 270, 90, { size: 18, colour: inkOn(s.colour) });

/**
 * The four coloured buttons lie 16 units from their centre at (260, 176). Their rows mix text and
 * numbers, so each value has the type of both, and `Number` and `String` settle which it is
 * without changing it. The `= 0` for the sticks satisfies the type of a list's item; both pairs
 * are complete. A change here also shows on the game console.
 */
const controller: Drawing = (s) =>
  ground(200, 316, 270) +
  fill(
    'M116 130q84 -24 168 0q30 10 48 84q18 78 -14 88q-26 6 -58 -52h-120q-32 58 -58 52q-32 -10 -14 -88q18 -74 48 -84z',
    s.colour,
    'soft',
  ) +
  [
    [140, 176],
    [232, 222],
  ]
    .map(([x = 0, y = 0]) => fill(oval(x, y, 23), tone(s.colour, -0.35), 'soft') + fill(oval(x, y, 15), DARK, 'soft'))
    .join('') +
  fill('M160 208h12v12h12v12h-12v12h-12v-12h-12v-12h12z', DARK) +
  [
    ['#e24d4d', 276, 176],
    ['#3f8ee0', 244, 176],
    ['#f1c232', 260, 160],
    ['#43b66b', 260, 192],
  ]
    .map(([c, x, y]) => fill(oval(Number(x), Number(y), 8), String(c), 'soft'))
    .join('') +
  words(s.brand, 200, 164, 64, { size: 14, colour: inkOn(s.colour) });

/**
 * The controller is drawn by the function above, with its own ground, and made smaller; it comes
 * last to stand in front. The brand is written there and nowhere on the console itself.
 */
const gameConsole: Drawing = (s) =>
  ground(200, 356, 290) +
  fill('M76 48h62q14 0 14 14v278q0 12 -12 12h-66q-12 0 -12 -12v-278q0 -14 14 -14z', s.colour, 'soft') +
  fill(rect(102, 48, 10, 304), s.accent, 'soft') +
  moved(118, 118, controller({ ...s, brand: s.brand }), 0.66);

/**
 * The lens is three ovals around (206, 212), each smaller than the one before it, so their order
 * matters. The outer one is taller than the darker band behind it and must come later to cut
 * across it. The brand is on the hump above, clear of the lens.
 */
const camera: Drawing = (s) =>
  ground(200, 320, 300) +
  fill('M132 116l16 -34h104l16 34z', tone(s.colour, 0.1), 'soft') +
  fill(rect(58, 114, 284, 194, 18), s.colour, 'soft') +
  fill(rect(58, 156, 284, 104), tone(s.colour, -0.2), 'soft') +
  fill(oval(206, 212, 82), METAL, 'soft') +
  fill(oval(206, 212, 68), DARK, 'gloss') +
  fill(oval(206, 212, 40), '#27415e', 'gloss') +
  fill(oval(192, 196, 10), '#ffffff') +
  fill(rect(74, 100, 44, 16, 6), s.accent, 'down') +
  words(s.brand, 200, 106, 80, { size: 16, colour: inkOn(s.colour) });

/**
 * The handle's ends disappear behind the body. The holes of a socket are placed from its `x`: for
 * 210 they are at 222, 240 and, lower down, 231, so a socket can move without its holes being
 * changed. The charge is fixed text, while the size comes from the product.
 */
const powerStation: Drawing = (s) =>
  ground(200, 336, 300) +
  line('M110 132q0 -54 90 -54t90 54', tone(s.colour, -0.25), 20) +
  fill(rect(62, 122, 276, 208, 20), s.colour, 'soft') +
  fill(rect(62, 122, 276, 34, 17), s.accent, 'down') +
  fill(rect(84, 174, 104, 58, 8), DARK, 'gloss') +
  words('98%', 136, 214, 84, { size: 30, colour: '#7be495' }) +
  [210, 262]
    .map(
      (x) =>
        fill(rect(x, 176, 44, 52, 8), tone(s.colour, -0.35), 'soft') +
        [
          [12, 18],
          [30, 18],
          [21, 36],
        ]
          .map(([dx = 0, dy = 0]) => fill(oval(x + dx, 176 + dy, 4.5), DARK))
          .join(''),
    )
    .join('') +
  [92, 122, 152].map((x) => fill(rect(x, 256, 20, 9, 3), DARK)).join('') +
  words(s.brand, 246, 282, 130, { size: 26, colour: inkOn(s.colour) }) +
  words(s.size, 246, 306, 120, { size: 15, colour: inkOn(s.colour), weight: 'regular' });

/**
 * Cap and base hold the glass by 2 units each: it begins at y = 130, above the cap's lower edge at
 * 132, and ends at 280, below the top of the base at 278. The light comes after the glass, or the
 * glass would veil it.
 */
const lantern: Drawing = (s) =>
  ground(200, 362, 150) +
  line('M148 118q0 -72 52 -72t52 72', METAL, 7) +
  fill(rect(142, 104, 116, 28, 8), s.colour, 'round') +
  fill(rect(152, 130, 96, 150, 8), '#fff6d2', 'glass') +
  fill(rect(182, 146, 36, 118, 18), '#ffe07a', 'round') +
  fill(rect(136, 278, 128, 80, 12), s.colour, 'round') +
  fill(oval(200, 338, 9), s.accent) +
  words(s.brand, 200, 316, 106, { size: 20, colour: inkOn(s.colour) });

/**
 * The coils are 18 units apart and 11 thick, so 7 units of gap stay open, and the middle one has
 * another shade to tell them apart. The plug's two parts are turned as one group, so they keep
 * together. The label stands in the empty middle, not on the cable, so its ink is fixed.
 */
const cable: Drawing = (s) =>
  ground(200, 330, 250) +
  [110, 92, 74].map((r) => line(oval(200, 200, r, r * 0.92), tone(s.colour, r === 92 ? 0.1 : 0), 11)).join('') +
  fill(rect(176, 96, 48, 22, 4), s.accent, 'soft') +
  turned(
    24,
    290,
    280,
    fill(rect(262, 268, 64, 34, 6), s.colour, 'soft') + fill(rect(324, 274, 26, 22, 3), '#d7b45a', 'down'),
  ) +
  words(`${s.brand} ${s.size}`, 200, 206, 110, { size: 16, colour: '#3a3f45' });

/**
 * The arm is painted after the wall plate and before the plate for the screen, so it lies on the
 * first and ends behind the second. The brand is written on the open ground between the two
 * prongs, hence the fixed dark ink.
 */
const bracket: Drawing = (s) =>
  ground(200, 340, 210) +
  fill(rect(64, 84, 30, 230, 6), s.colour, 'round') +
  line('M90 200l84 -46l50 46', tone(s.colour, 0.12), 20) +
  fill(rect(216, 98, 22, 204, 6), s.colour, 'round') +
  fill(rect(216, 120, 120, 18, 6) + rect(216, 262, 120, 18, 6), s.colour, 'down') +
  [104, 294].map((y) => fill(oval(79, y, 6), METAL)).join('') +
  words(s.brand, 290, 206, 80, { size: 16, colour: '#3a3f45' });

/**
 * The keys are counted out in four rows of three, from y = 186 to 264, between the round pad,
 * which ends at 160, and the brand at 332. A fifth row would still end above the brand.
 */
const remote: Drawing = (s) =>
  ground(200, 368, 100) +
  fill(rect(156, 30, 88, 334, 30), s.colour, 'round') +
  fill(oval(200, 64, 10), '#d6353f') +
  fill(oval(200, 128, 32), tone(s.colour, 0.2), 'soft') +
  fill(oval(200, 128, 13), tone(s.colour, -0.2)) +
  [0, 1, 2, 3]
    .flatMap((row) => [176, 200, 224].map((x) => fill(oval(x, 186 + row * 26, 8), tone(s.colour, 0.3))))
    .join('') +
  words(s.brand, 200, 332, 60, { size: 14, colour: inkOn(s.colour) });

/**
 * There are two sheets: the blank one is painted before the body and stands behind it, the printed
 * one after the body, so it comes out in front from y = 232, where the slot ends. The lines of
 * print are part of the picture and don't depend on the product.
 */
const printer: Drawing = (s) =>
  ground(200, 326, 310) +
  fill('M118 64h164l10 76h-184z', '#fdfdfd', 'soft') +
  fill('M66 140h268q18 0 18 18v128q0 18 -18 18h-268q-18 0 -18 -18v-128q0 -18 18 -18z', s.colour, 'down') +
  fill(rect(90, 214, 220, 18, 4), DARK) +
  fill('M104 232h192l20 78h-232z', '#ffffff', 'down') +
  line('M128 254h120M126 268h140M122 282h96', '#b8bec4', 4) +
  fill(rect(272, 160, 56, 34, 5), DARK, 'gloss') +
  words(s.brand, 126, 186, 110, { size: 22, colour: inkOn(s.colour) });

/**
 * The constants' names serve as keys here too, so a drawing added above can't be found in this
 * object until it is listed.
 */
export const ELECTRONICS = {
  tv,
  monitor,
  laptop,
  tablet,
  phone,
  cover,
  charger,
  watch,
  soundbar,
  speaker,
  partySpeaker,
  headphones,
  earbuds,
  keyboard,
  mouse,
  controller,
  gameConsole,
  camera,
  powerStation,
  lantern,
  cable,
  bracket,
  remote,
  printer,
};
