/*
 * Draws household appliances as strings of SVG, coloured and labelled from the product they are
 * given. Each drawing joins its shapes in the order of painting, from the shadowed ground up, so a
 * later shape covers an earlier one and the order of the lines is part of the picture. The
 * drawings are laid out around x = 200 and keep no state, so the same product gives the same
 * string. `APPLIANCES` gathers them by name.
 */
import { type Drawing, faded, fill, ground, inkOn, line, oval, rect, type Subject, tone, words } from './kit';

/**
 * Colours that stay the same whatever the product's own colour is.
 */
const GLASS = '#23282e';
const METAL = '#c3c9ce';

/**
 * The ink is chosen for the product's main colour, so this label belongs on the body. A brand that
 * stands on dark glass, as on the dishwasher and the microwave, is written in white with `words`
 * instead.
 */
const mark = ({ brand, colour }: Subject, x: number, y: number, width = 90, size = 13): string =>
  words(brand, x, y, width, { size, colour: inkOn(colour), weight: 'black' });

/**
 * The band at y = 148 to 152 parts the two doors. One handle ends at 134 and the other begins at
 * 170, so neither crosses it; move the three together.
 */
const fridge: Drawing = (s) =>
  ground(200, 372, 190) +
  fill(rect(118, 30, 164, 338, 8), s.colour, 'soft') +
  fill(rect(118, 148, 164, 4), tone(s.colour, -0.45)) +
  fill(rect(262, 64, 8, 70, 4), tone(s.colour, -0.35), 'round') +
  fill(rect(262, 170, 8, 104, 4), tone(s.colour, -0.35), 'round') +
  fill(rect(170, 196, 44, 62, 6), GLASS, 'gloss') +
  fill(rect(182, 232, 20, 14, 3), METAL) +
  fill('M128 368h22v6h-22zM250 368h22v6h-22z', '#222222') +
  mark(s, 190, 62);

/**
 * The seam runs from x = 198 to 202, and each handle stands 6 units away from it: one ends at 192,
 * the other begins at 208.
 */
const doubleFridge: Drawing = (s) =>
  ground(200, 372, 250) +
  fill(rect(86, 34, 228, 334, 8), s.colour, 'soft') +
  fill(rect(198, 34, 4, 334), tone(s.colour, -0.5)) +
  fill(rect(184, 110, 8, 170, 4), tone(s.colour, 0.3), 'round') +
  fill(rect(208, 110, 8, 170, 4), tone(s.colour, 0.3), 'round') +
  fill(rect(114, 150, 50, 76, 6), GLASS, 'gloss') +
  fill(rect(126, 196, 26, 18, 3), METAL) +
  mark(s, 262, 66);

/**
 * The lid comes after the body and covers its top 6 units, and it is 4 units wider on each side,
 * which makes it look like a lid and not a stripe.
 */
const chestFreezer: Drawing = (s) =>
  ground(200, 336, 320) +
  fill(rect(50, 150, 300, 180, 8), s.colour, 'soft') +
  fill(rect(46, 122, 308, 34, 10), tone(s.colour, 0.25), 'down') +
  fill(rect(172, 146, 56, 10, 5), tone(s.colour, -0.35), 'down') +
  fill(rect(290, 296, 44, 18, 3), GLASS) +
  fill(oval(302, 305, 3), '#3ecf6a') +
  mark(s, 110, 196, 110, 18);

/**
 * The door is two ovals around one centre: radii of 92 and 74 leave a metal ring of 18. The
 * washing inside is faint and in the accent colour, and the white gleam comes after it to lie on
 * top. The brand fits the pale drawer, 62 units wide, hence its narrow 54.
 */
const washer: Drawing = (s) =>
  ground(200, 364, 250) +
  fill(rect(86, 58, 228, 304, 10), s.colour, 'soft') +
  fill(rect(86, 58, 228, 54, 10), tone(s.colour, -0.08), 'down') +
  fill(rect(102, 72, 62, 26, 4), tone(s.colour, 0.2)) +
  fill(oval(200, 85, 15), METAL, 'soft') +
  fill(rect(234, 74, 62, 22, 4), GLASS, 'gloss') +
  words('0:45', 265, 91, 40, { size: 14, colour: '#7fe3ff' }) +
  fill(oval(200, 226, 92), METAL, 'soft') +
  fill(oval(200, 226, 74), GLASS, 'gloss') +
  faded(0.35, fill(oval(200, 242, 58, 40), s.accent, 'soft')) +
  line('M152 190q14 -26 40 -32', '#ffffff', 5) +
  mark(s, 133, 90, 54, 12);

/**
 * The brand and the programme stand on the dark panel, so their colours are fixed and don't follow
 * the body's.
 */
const dishwasher: Drawing = (s) =>
  ground(200, 364, 250) +
  fill(rect(86, 62, 228, 300, 8), s.colour, 'soft') +
  fill(rect(86, 62, 228, 44, 8), GLASS, 'gloss') +
  words('ECO 50°', 256, 89, 60, { size: 13, colour: '#7fe3ff' }) +
  fill(rect(116, 122, 168, 12, 6), tone(s.colour, -0.35), 'down') +
  fill(rect(86, 330, 228, 4), tone(s.colour, -0.4)) +
  words(s.brand, 134, 89, 80, { size: 14, colour: '#ffffff' });

/**
 * The six knobs stand in two groups of three with a gap from x = 177 to 223, where the brand has
 * its 44 units. Both racks of the oven are joined into one path, so that they share a single fill
 * and fade together.
 */
const stove: Drawing = (s) =>
  ground(200, 368, 250) +
  fill(rect(86, 96, 228, 270, 6), s.colour, 'soft') +
  fill('M96 72h208l10 26h-228z', GLASS, 'soft') +
  [132, 182, 226, 272].map((x) => fill(oval(x, 86, 18, 5), '#4a5058')).join('') +
  [112, 140, 168, 232, 260, 288].map((x) => fill(oval(x, 118, 9), '#2b3036', 'soft')).join('') +
  words(s.brand, 200, 122, 44, { size: 12, colour: inkOn(s.colour) }) +
  fill(rect(104, 146, 192, 132, 8), GLASS, 'gloss') +
  faded(0.5, fill(rect(128, 204, 144, 3) + rect(128, 226, 144, 3), '#c98b3f')) +
  fill(rect(116, 156, 168, 9, 4), METAL, 'down') +
  fill(rect(104, 294, 192, 54, 6), tone(s.colour, -0.1), 'soft');

/**
 * The keys are counted out in four rows of three: x is 301, 317 or 333, around the middle of the
 * display above at 317, and y goes from 184 to 235. That leaves room for the start button at 256.
 */
const microwave: Drawing = (s) =>
  ground(200, 310, 320) +
  fill(rect(46, 118, 308, 186, 10), s.colour, 'soft') +
  fill(rect(62, 136, 206, 150, 8), GLASS, 'gloss') +
  fill(rect(86, 158, 158, 106, 6), '#383f47') +
  fill(oval(165, 248, 60, 9), '#59626b') +
  fill(rect(274, 140, 8, 142, 4), METAL, 'round') +
  fill(rect(292, 138, 50, 26, 4), GLASS) +
  words('12:00', 317, 156, 44, { size: 14, colour: '#7fe3ff' }) +
  [0, 1, 2, 3]
    .flatMap((row) => [0, 1, 2].map((column) => fill(oval(301 + column * 16, 184 + row * 17, 5), tone(s.colour, -0.3))))
    .join('') +
  fill(rect(296, 256, 42, 20, 6), s.accent, 'down') +
  words(s.brand, 165, 280, 80, { size: 11, colour: '#ffffff' });

/**
 * The brand's line at y = 190 lies between the glass, which ends at 150, and the drawer, which
 * begins at 206. The drawer's handle comes after the drawer to stand out from it.
 */
const airFryer: Drawing = (s) =>
  ground(200, 350, 220) +
  fill('M104 160q0 -92 96 -92t96 92v150q0 34 -34 34h-124q-34 0 -34 -34z', s.colour, 'round') +
  fill('M116 150q4 -66 84 -66t84 66z', GLASS, 'gloss') +
  words('200°', 200, 132, 60, { size: 26, colour: '#ff9b52' }) +
  fill(rect(112, 206, 176, 104, 18), tone(s.colour, 0.12), 'soft') +
  fill(rect(176, 232, 48, 78, 12), tone(s.colour, -0.3), 'round') +
  fill(rect(184, 216, 32, 14, 5), METAL) +
  mark(s, 200, 190, 110, 18);

/**
 * The handle is painted before the body, which hides its ends. The water is a narrower bar inside
 * the gauge, 4 units from its sides and its foot; it shows a level only while it is shorter than
 * the gauge.
 */
const kettle: Drawing = (s) =>
  ground(196, 350, 220) +
  line('M276 132q66 10 54 92q-8 54 -46 62', tone(s.accent, 0), 20) +
  fill('M132 128h132l22 186q0 22 -24 22h-128q-24 0 -24 -22z', s.colour, 'round') +
  fill('M134 146l-42 -16l34 60z', s.colour, 'soft') +
  fill('M140 130q4 -30 58 -30t58 30z', s.accent, 'soft') +
  fill(rect(188, 86, 20, 18, 8), s.accent, 'round') +
  fill(rect(104, 334, 188, 14, 6), '#26292d', 'down') +
  fill(rect(176, 196, 16, 98, 8), tone(s.colour, 0.5)) +
  fill(rect(180, 240, 8, 50, 4), '#69b6e3') +
  mark(s, 232, 180, 70, 15);

/**
 * The slices come first and the body covers them from y = 136 down, so of the left slice's 80
 * units just the top 40 show. Painted later, they would lie in front of the toaster.
 */
const toaster: Drawing = (s) =>
  ground(200, 322, 290) +
  fill(rect(122, 96, 66, 80, 14), '#d69a4c', 'soft') +
  fill(rect(206, 90, 66, 80, 14), '#d9a254', 'soft') +
  fill('M76 180q4 -44 48 -44h152q44 0 48 44l6 118q0 18 -18 18h-224q-18 0 -18 -18z', s.colour, 'down') +
  fill(rect(112, 138, 176, 12, 6), '#2a2e33') +
  fill(rect(308, 196, 24, 20, 6), s.accent, 'round') +
  fill(oval(292, 278, 13), METAL, 'soft') +
  mark(s, 180, 250, 150, 28);

/**
 * The drink lies over the jar and is partly see-through, so the jar shines through it. The lid
 * follows and overlaps the rim by 2 units, which leaves no gap between them.
 */
const blender: Drawing = (s) =>
  ground(200, 362, 180) +
  fill('M138 76h124l-18 164h-88z', '#dcebf2', 'glass') +
  faded(0.75, fill('M146 150h108l-10 90h-88z', '#e0567a', 'soft')) +
  fill(rect(132, 54, 136, 24, 8), s.accent, 'round') +
  line('M260 96q44 4 34 60q-6 38 -40 44', '#c3d3dc', 12) +
  fill('M152 240h96l26 104q0 16 -16 16h-116q-16 0 -16 -16z', s.colour, 'round') +
  fill(oval(200, 316, 17), METAL, 'soft') +
  mark(s, 200, 278, 80, 16);

/**
 * Head, column and foot are three shapes in one colour that read as a single body. The bowl is
 * painted after the shaft and hides its last 6 units, so the shaft seems to reach into it.
 */
const mixer: Drawing = (s) =>
  ground(200, 346, 270) +
  fill('M92 128q0 -40 46 -40h130q52 0 52 38t-52 38h-130q-46 0 -46 -36z', s.colour, 'down') +
  fill('M100 150h58v150h-58z', s.colour, 'round') +
  fill(rect(84, 296, 240, 44, 14), s.colour, 'down') +
  fill(rect(246, 160, 14, 50), METAL, 'round') +
  fill('M192 204h124q0 92 -62 92t-62 -92z', '#d5dade', 'round') +
  fill(oval(116, 126, 10), METAL, 'soft') +
  mark(s, 220, 136, 120, 24);

/**
 * The sole plate is a little longer than the body at both ends. The handle is an open line of 24
 * units in width, not a filled shape, so the space beneath it stays clear.
 */
const iron: Drawing = (s) =>
  ground(200, 300, 310) +
  fill('M48 284q20 -92 130 -112h146q22 0 22 26v86z', s.colour, 'soft') +
  fill('M44 284h304v12h-304z', METAL, 'down') +
  line('M158 172q10 -52 72 -52h66q30 0 32 56', s.accent, 24) +
  fill(oval(240, 228, 22), tone(s.colour, -0.2), 'soft') +
  faded(0.6, fill('M92 252q22 -50 74 -58v50z', '#9fd6ef', 'gloss')) +
  mark(s, 300, 262, 80, 18);

/**
 * The hose is painted first because both its ends must vanish: one under the body, the other under
 * the floor head at the right. If either part moves, the hose has to follow.
 */
const vacuum: Drawing = (s) =>
  ground(200, 346, 320) +
  line('M236 214q60 -150 90 -50t-28 162', '#3a3f45', 14) +
  fill('M70 268q0 -92 104 -92q96 0 96 92v40q0 20 -20 20h-160q-20 0 -20 -20z', s.colour, 'soft') +
  faded(0.85, fill('M150 190q60 -4 84 50l-90 34z', '#c9d6dd', 'gloss')) +
  fill(oval(106, 314, 28), '#2b2f34', 'soft') +
  fill(oval(232, 314, 28), '#2b2f34', 'soft') +
  fill('M258 318h92l12 24h-112z', s.accent, 'down') +
  mark(s, 118, 256, 80, 18);

/**
 * Seven fins of 22 units stand 26 apart, which leaves gaps of 4. The last one ends at x = 274,
 * just before the control box at 276, so another fin would run under the box.
 */
const heater: Drawing = (s) =>
  ground(200, 358, 230) +
  [0, 1, 2, 3, 4, 5, 6].map((i) => fill(rect(96 + i * 26, 84, 22, 250, 11), s.colour, 'round')).join('') +
  fill(rect(276, 120, 36, 186, 8), tone(s.accent, 0), 'soft') +
  fill(oval(294, 160, 10), METAL, 'soft') +
  fill(oval(294, 196, 10), METAL, 'soft') +
  [122, 264].map((x) => fill(oval(x, 348, 9), '#2b2f34')).join('') +
  words(s.brand, 182, 214, 120, { size: 20, colour: inkOn(s.colour) });

/**
 * One blade is drawn and turned four times around (200, 150), which must stay the centre of the
 * rings and the hub as well. The rings come after the blades to look like a guard in front of
 * them, and the hub comes last of these to cover the point where the blades meet.
 */
const fan: Drawing = (s) =>
  ground(200, 368, 170) +
  fill(rect(192, 240, 16, 120), s.colour, 'round') +
  fill(rect(130, 354, 140, 12, 6), s.colour, 'down') +
  line(oval(200, 150, 110), tone(s.colour, -0.2), 7) +
  [0, 90, 180, 270]
    .map(
      (turn) =>
        `<g transform="rotate(${turn} 200 150)">${fill('M200 150q-46 -30 -34 -86q58 8 34 86z', s.accent, 'soft')}</g>`,
    )
    .join('') +
  [40, 62, 84].map((r) => line(oval(200, 150, r), tone(s.colour, 0.1), 1.6)).join('') +
  fill(oval(200, 150, 24), s.colour, 'soft') +
  mark(s, 200, 154, 38, 10);

/**
 * The line at x = 228 parts the wide washing tub from the narrow spinner; the lids end at 222 and
 * begin again at 232 to leave it free. The size is written below the brand, so both stand on the
 * wider side.
 */
const twinTub: Drawing = (s) =>
  ground(200, 356, 290) +
  fill(rect(64, 96, 272, 258, 12), s.colour, 'soft') +
  fill('M64 110q0 -44 22 -44h228q22 0 22 44z', tone(s.colour, -0.1), 'down') +
  [104, 150, 250, 296].map((x) => fill(oval(x, 88, 13), s.accent, 'soft')).join('') +
  fill(rect(78, 116, 144, 14, 7) + rect(232, 116, 90, 14, 7), tone(s.accent, 0.3), 'gloss') +
  line('M228 134v214', tone(s.colour, -0.2), 3) +
  words(s.brand, 146, 250, 130, { size: 24, colour: inkOn(s.colour) }) +
  words(s.size, 146, 276, 90, { size: 15, colour: inkOn(s.colour), weight: 'regular' });

/**
 * Everything that belongs to a burner is placed from its `x`, so a burner moves as a whole. Its
 * grid reaches 52 units to each side: around 124 and 276 that ends at 176 and begins again at 224,
 * so the two don't touch.
 */
const gasPlate: Drawing = (s) =>
  ground(200, 290, 330) +
  fill('M66 178h268l30 62h-328z', tone(s.colour, 0.12), 'soft') +
  [124, 276]
    .map(
      (x) =>
        fill(oval(x, 206, 50, 18), tone(s.colour, -0.4), 'soft') +
        fill(oval(x, 202, 24, 8), '#8d939b', 'soft') +
        line(`M${x - 52} 198h104M${x} 184v30M${x - 36} 188l72 24M${x + 36} 188l-72 24`, '#2b2f34', 5),
    )
    .join('') +
  fill(rect(36, 240, 328, 42, 6), s.colour, 'down') +
  [92, 308].map((x) => fill(oval(x, 261, 14), s.accent, 'soft')).join('') +
  words(s.brand, 200, 268, 130, { size: 20, colour: inkOn(s.colour) });

/**
 * The tank and the water in it both end at y = 324, so the water stands on the bottom: 62 of 110
 * units are full. To change the level, change its y and its height by the same amount in opposite
 * directions.
 */
const airCooler: Drawing = (s) =>
  ground(200, 366, 210) +
  fill(rect(112, 40, 176, 318, 20), s.colour, 'soft') +
  fill(rect(130, 62, 140, 120, 10), tone(s.colour, -0.55), 'soft') +
  [78, 98, 118, 138, 158].map((y) => fill(rect(138, y, 124, 9, 4), tone(s.colour, -0.1), 'down')).join('') +
  fill(rect(240, 214, 22, 110, 8), '#b9dcec', 'glass') +
  fill(rect(240, 262, 22, 62, 8), '#69b6e3') +
  fill(oval(168, 212, 13), s.accent, 'soft') +
  [136, 264].map((x) => fill(oval(x, 362, 9), '#2b2f34')).join('') +
  words(s.brand, 176, 280, 100, { size: 22, colour: inkOn(s.colour) });

/**
 * The head, the two streams and the cup share a middle near x = 234, so that the coffee falls into
 * the cup. The streams stop at y = 254, just above the rim at 258. Cup, coffee and gauge have
 * fixed colours, whatever the machine's.
 */
const espresso: Drawing = (s) =>
  ground(200, 352, 270) +
  fill(rect(86, 68, 228, 104, 14), s.colour, 'soft') +
  fill(rect(86, 150, 76, 178, 4), tone(s.colour, -0.12), 'soft') +
  fill(rect(78, 318, 244, 30, 8), s.colour, 'down') +
  fill(rect(196, 172, 76, 22, 6), s.accent, 'round') +
  fill('M262 178l68 12v12l-68 -6z', '#2b2f34', 'down') +
  fill('M206 258h58l-6 54h-46z', '#ffffff', 'round') +
  line('M264 268q20 4 14 20q-4 8 -18 8', '#ffffff', 6) +
  line('M224 200v54M244 200v54', '#6b4226', 4) +
  [116, 150].map((x) => fill(oval(x, 108, 11), s.accent, 'soft')).join('') +
  fill(oval(280, 112, 20), '#f7f7f5', 'soft') +
  line('M280 112l8 -10', '#cf1f2e', 3) +
  words(s.brand, 212, 118, 74, { size: 17, colour: inkOn(s.colour) });

/**
 * Each key is the name of its constant, so renaming a drawing above changes the name it is found
 * by.
 */
export const APPLIANCES = {
  airCooler,
  espresso,
  twinTub,
  gasPlate,
  fridge,
  doubleFridge,
  chestFreezer,
  washer,
  dishwasher,
  stove,
  microwave,
  airFryer,
  kettle,
  toaster,
  blender,
  mixer,
  iron,
  vacuum,
  heater,
  fan,
};
