/*
 * Draws toys, stationery, tools, car parts and household goods as SVG markup. Each drawing takes a
 * product's picture data `s` and returns one string, joined from shapes at fixed coordinates. SVG
 * paints in document order, so later pieces cover earlier ones; many joints rely on that overlap,
 * and reordering the terms changes the picture. The product's look comes from `s.colour` and
 * `s.accent`, and text laid on one of them usually takes its ink from `inkOn` of that colour.
 * Nothing is kept between calls, and `WORKSHOP` hands the drawings out by name.
 */
import { type Drawing, faded, fill, ground, inkOn, line, moved, oval, rect, tone, turned, words } from './kit';

const STEEL = '#c3c9ce';
const RUBBER = '#26292d';

/**
 * Ears and arms come before body and head, which cover their inner ends. The arms mirror each
 * other, 88 either side of x 200, turned by -28 and 28 about their own centres. The defaults of 0
 * never apply, as each row holds all three numbers.
 */
const teddy: Drawing = (s) =>
  ground(200, 358, 250) +
  [136, 264].map((x) => fill(oval(x, 88, 32), s.colour, 'soft') + fill(oval(x, 90, 18), tone(s.colour, 0.4))).join('') +
  [
    [112, 236, -28],
    [288, 236, 28],
  ]
    .map(([x = 0, y = 0, turn = 0]) => turned(turn, x, y, fill(oval(x, y, 28, 54), s.colour, 'soft')))
    .join('') +
  fill(oval(200, 262, 82, 86), s.colour, 'soft') +
  fill(oval(200, 274, 50, 54), tone(s.colour, 0.42)) +
  [136, 264]
    .map((x) => fill(oval(x, 330, 42, 28), s.colour, 'soft') + fill(oval(x, 332, 20, 14), tone(s.colour, 0.42)))
    .join('') +
  fill(oval(200, 134, 82, 74), s.colour, 'soft') +
  fill(oval(200, 158, 36, 28), tone(s.colour, 0.46)) +
  fill(oval(170, 122, 8) + oval(230, 122, 8) + oval(200, 146, 12, 8), '#2b1d14') +
  line('M186 166q14 12 28 0', '#2b1d14', 4) +
  fill('M158 204l42 14l42 -14v34l-42 -14l-42 14z', s.accent, 'soft');

/**
 * The legs start at y 300 and are painted before the dress, whose hem lies at 312 or lower, so no
 * gap shows between them.
 */
const doll: Drawing = (s) =>
  ground(200, 366, 150) +
  line('M184 300v56M216 300v56', '#a26a42', 15) +
  line('M158 196l-30 66M242 196l30 66', '#a26a42', 15) +
  fill('M168 176h64l44 136q-76 24 -152 0z', s.colour, 'soft') +
  fill(oval(200, 112, 74, 70), '#2a1a14', 'soft') +
  fill(oval(200, 124, 50, 54), '#a86f46', 'soft') +
  fill(oval(182, 120, 6) + oval(218, 120, 6), '#1c1210') +
  line('M188 146q12 10 24 0', '#7c2b2b', 4) +
  fill('M152 76q48 -40 96 0l-8 12q-40 -26 -80 0z', s.accent, 'soft') +
  words(s.brand, 200, 280, 90, { size: 18, colour: inkOn(s.colour) });

const blocks: Drawing = (s) => {
  // The body is 34 wide per stud plus 4, so 4 studs give 140. Studs are 12 high and start 9 above
  // the body, which is painted after them and hides the lower 3. `map` would skip the holes of a
  // bare `Array(studs)`, hence the spread keys.
  const block = (x: number, y: number, studs: number, colour: string): string =>
    [...Array(studs).keys()]
      .map((i) => fill(rect(x + 9 + i * 34, y - 9, 20, 12, 3), tone(colour, 0.1), 'round'))
      .join('') + fill(rect(x, y, studs * 34 + 4, 40, 3), colour, 'soft');
  // Rows are painted from the bottom up, so that each upper block covers the studs beneath it.
  // They climb by 42, a body of 40 and a gap of 2. Only the two top blocks take the product's
  // colours.
  return (
    ground(200, 334, 330) +
    block(56, 288, 4, '#d6353f') +
    block(198, 288, 4, '#2f77c8') +
    block(92, 246, 3, '#f3c21f') +
    block(198, 246, 3, '#3f9d55') +
    block(126, 204, 4, s.colour) +
    block(160, 162, 2, s.accent) +
    words(s.brand, 200, 110, 180, { size: 34, colour: '#3a3f45', weight: 'black' })
  );
};

const toyCar: Drawing = (s) =>
  ground(200, 306, 340) +
  fill('M40 262q0 -52 54 -56l44 -62q8 -12 24 -12h92q16 0 28 12l46 56q40 6 40 50v26h-328z', s.colour, 'soft') +
  fill('M122 204l30 -44h40v44zM204 160h50l38 44h-88z', '#cfe6f0', 'gloss') +
  [112, 292].map((x) => fill(oval(x, 276, 34), RUBBER, 'soft') + fill(oval(x, 276, 16), STEEL, 'soft')).join('') +
  fill(rect(40, 236, 330, 10), s.accent) +
  fill(oval(356, 222, 9, 11), '#fff3b8');

const toyTruck: Drawing = (s) =>
  ground(200, 316, 350) +
  fill('M34 150h198l-18 112h-180z', s.accent, 'soft') +
  line('M76 152v108M122 152v108M168 152v108', tone(s.accent, -0.2), 4) +
  fill('M240 150h66l48 60v66h-114z', s.colour, 'soft') +
  fill('M258 166h40l32 42h-72z', '#cfe6f0', 'gloss') +
  fill(rect(30, 260, 326, 22, 4), tone(s.colour, -0.3), 'down') +
  [92, 164, 300].map((x) => fill(oval(x, 286, 32), RUBBER, 'soft') + fill(oval(x, 286, 14), s.accent, 'soft')).join('');

const pens: Drawing = (s) => {
  // `x` is the left edge of the barrel. The refill, 6 wide, is centred in its 22 (8 + 6 + 8), and
  // the cap sticks out by 1 on both sides.
  const pen = (x: number, colour: string): string =>
    fill(rect(x, 66, 22, 212, 4), '#eef2f5', 'glass') +
    fill(rect(x + 8, 76, 6, 196), colour) +
    fill(`M${x} 278h22l-8 34h-6z`, colour, 'soft') +
    fill(rect(x - 1, 52, 24, 62, 6), colour, 'round');
  // The pack is painted twice: a full back, then the pens, then a front from y 214 down. That
  // front hides the tips, which end at 312, so the pens seem to stand in a pocket.
  return (
    ground(200, 352, 250) +
    fill(rect(84, 150, 232, 196, 8), s.colour, 'soft') +
    [0, 1, 2, 3, 4].map((i) => pen(108 + i * 40, i % 2 ? s.accent : '#20539c')).join('') +
    fill(rect(84, 214, 232, 132, 8), s.colour, 'soft') +
    words(s.brand, 200, 270, 200, { size: 36, colour: inkOn(s.colour), weight: 'black' }) +
    words(`${s.title} ${s.size}`, 200, 306, 200, { size: 17, colour: inkOn(s.colour) })
  );
};

/**
 * The brand is written level, then turned a quarter about (137, 150), close to the middle of the
 * white label. Its baseline lies 5 below the pivot to centre the letters roughly across the label.
 * Move label, pivot and text together.
 */
const folder: Drawing = (s) =>
  ground(206, 356, 210) +
  fill('M128 48h166v300h-166z', tone(s.colour, -0.1), 'soft') +
  fill(rect(106, 48, 62, 304, 4), s.colour, 'round') +
  fill(rect(118, 84, 38, 130, 3), '#ffffff') +
  fill(oval(137, 306, 13), '#2b2f34') +
  fill(oval(137, 306, 8), '#ffffff') +
  `<g transform="rotate(-90 137 150)">${words(s.brand, 137, 155, 110, { size: 20, colour: '#3a3f45' })}</g>` +
  words(s.size, 232, 316, 80, { size: 18, colour: inkOn(s.colour) });

/**
 * The three faces meet at (308, 176), and top and side also share (344, 130), so a corner moved in
 * one path must move in the others too.
 */
const paper: Drawing = (s) =>
  ground(204, 318, 320) +
  fill('M58 176h250v128h-250z', s.colour, 'soft') +
  fill('M58 176l42 -46h244l-36 46z', tone(s.colour, 0.5), 'soft') +
  fill('M308 176l36 -46v122l-36 52z', tone(s.colour, -0.25)) +
  fill(rect(76, 198, 214, 84, 4), '#ffffff') +
  words(s.brand, 183, 236, 190, { size: 32, colour: s.accent, weight: 'black' }) +
  words(`${s.title} ${s.size}`, 183, 264, 190, { size: 16, colour: '#3a3f45' });

const officeChair: Drawing = (s) =>
  ground(200, 366, 220) +
  line('M200 286v44M200 330l-76 26M200 330l76 26M200 330v30', '#4b5056', 12) +
  [120, 200, 280].map((x) => fill(oval(x, 362, 9), RUBBER)).join('') +
  fill('M134 52q66 -26 132 0q14 80 -6 156h-120q-20 -76 -6 -156z', s.colour, 'soft') +
  line('M150 96h100M148 130h104M150 164h100', tone(s.colour, 0.2), 3) +
  fill(rect(112, 236, 176, 46, 20), s.colour, 'down') +
  line('M108 252v-54h28M292 252v-54h-28', s.accent, 12);

/**
 * Drawers are 46 high on a step of 52, which leaves gaps of 6; the last ends at 326, inside the
 * pedestal that ends at 334.
 */
const desk: Drawing = (s) =>
  ground(200, 338, 350) +
  fill(rect(44, 168, 14, 166), '#3a3f45', 'round') +
  fill(rect(234, 170, 116, 164, 3), tone(s.colour, -0.08), 'soft') +
  [176, 228, 280]
    .map((y) => fill(rect(242, y, 100, 46, 3), s.colour, 'soft') + fill(rect(278, y + 18, 28, 6, 3), s.accent))
    .join('') +
  fill(rect(28, 152, 344, 18, 3), tone(s.colour, 0.12), 'down');

/**
 * In the body path `t-44 46` mirrors the control point of the curve before it, so both halves of
 * the rounded end match. Handle and foot each overlap the part above by 8, which hides the joints.
 */
const drill: Drawing = (s) =>
  ground(200, 344, 290) +
  fill('M36 146h54v12h-54z', STEEL, 'down') +
  fill('M84 128h44v48h-44z', '#3a3f45', 'down') +
  fill('M122 106h156q44 0 44 46t-44 46h-156z', s.colour, 'down') +
  fill('M212 190h76l18 108h-70z', s.colour, 'soft') +
  fill('M214 290h112v46q0 8 -8 8h-96q-8 0 -8 -8z', '#2b2f34', 'soft') +
  fill('M196 194h22l6 34h-16z', s.accent, 'soft') +
  words(s.brand, 206, 162, 140, { size: 30, colour: inkOn(s.colour), weight: 'black' }) +
  words(s.size, 270, 324, 90, { size: 17, colour: '#ffffff' });

const grinder: Drawing = (s) =>
  ground(200, 306, 340) +
  fill(oval(88, 244, 58), '#4b5056', 'soft') +
  fill(oval(88, 244, 15), STEEL, 'soft') +
  fill('M62 176h66v52h-66z', '#3a3f45', 'soft') +
  fill('M112 172h212q38 0 38 32t-38 32h-212z', s.colour, 'down') +
  fill(rect(196, 164, 40, 12, 5), s.accent) +
  words(s.brand, 240, 214, 170, { size: 30, colour: inkOn(s.colour), weight: 'black' });

/**
 * The hammer is drawn upright and tilted as a whole, so these coordinates are the ones before the
 * turn. `ground` stays outside `turned` and is not tilted.
 */
const hammer: Drawing = (s) =>
  ground(200, 356, 190) +
  turned(
    20,
    200,
    200,
    fill(rect(190, 96, 22, 250, 9), s.colour, 'round') +
      fill(rect(186, 232, 30, 116, 11), s.accent, 'round') +
      fill('M132 58h108q40 0 52 30q-40 -10 -56 16h-104q-12 0 -12 -23t12 -23z', '#7b838b', 'down'),
  );

const toolSet: Drawing = (s) =>
  ground(200, 330, 340) +
  fill(rect(40, 196, 320, 128, 10), s.colour, 'soft') +
  fill('M52 92h296l12 104h-320z', tone(s.colour, -0.25), 'soft') +
  [78, 112, 146, 180, 214, 248, 282, 316]
    .map((x, i) => fill(rect(x, 104, 14, 40 + (i % 4) * 10, 4), STEEL, 'round'))
    .join('') +
  [70, 114, 158, 202, 246, 290]
    .map((x, i) => fill(rect(x, 212, 30, 44, 6), i % 2 ? STEEL : s.accent, 'round'))
    .join('') +
  words(`${s.brand} ${s.size}`, 200, 302, 250, { size: 28, colour: inkOn(s.colour) });

/**
 * Rungs widen to follow the rails: each starts 9.5 further left and is 7 wider, so its right end
 * moves in by 2.5. The last, with `i` 4, runs from 112 to 216.
 */
const ladder: Drawing = (s) =>
  ground(200, 372, 220) +
  line('M232 40l76 326M176 40l70 326', tone(s.colour, -0.3), 10) +
  line('M160 40l-62 326M224 40l-14 326', s.colour, 13) +
  [96, 148, 200, 252, 304]
    .map((y, i) => fill(`M${150 - i * 9.5} ${y}h${76 + i * 7}v12h${-78 - i * 7}z`, s.accent, 'down'))
    .join('') +
  fill(rect(148, 28, 96, 22, 5), s.accent, 'down');

const bulb: Drawing = (s) =>
  ground(200, 362, 130) +
  fill('M146 240q-40 -46 -40 -92q0 -94 94 -94t94 94q0 46 -40 92z', '#fff7dc', 'soft') +
  faded(0.6, fill(oval(164, 120, 20, 32), '#ffffff')) +
  fill('M146 238h108l-14 50h-80z', s.colour, 'round') +
  fill('M164 288h72v50q-36 24 -72 0z', STEEL, 'round') +
  line('M164 304h72M164 320h72', '#8d939b', 4) +
  words(s.brand, 200, 168, 110, { size: 22, colour: s.accent }) +
  words(s.size, 200, 194, 90, { size: 15, colour: '#3a3f45' });

/**
 * Cells are 48 wide on a step of 54. Each brand turns about its cell's centre line, 82 + 24 = 106
 * for the first, with the baseline 8 below the pivot to centre the letters roughly.
 */
const batteries: Drawing = (s) =>
  ground(200, 342, 280) +
  [0, 1, 2, 3]
    .map(
      (i) =>
        fill(rect(96 + i * 54, 78, 20, 14, 3), STEEL, 'round') +
        fill(rect(82 + i * 54, 90, 48, 246, 6), s.colour, 'round') +
        fill(rect(82 + i * 54, 90, 48, 66, 6), s.accent, 'round') +
        turned(-90, 106 + i * 54, 240, words(s.brand, 106 + i * 54, 248, 150, { size: 26, colour: inkOn(s.colour) })),
    )
    .join('');

/**
 * One tread and one spoke are drawn at the top and turned about the hub: 24 steps of 15 and 5 of
 * 72 both make 360. The brand at y 90 fits on the rubber between the treads, which end at 68, and
 * the rim, which starts at 108.
 */
const tyre: Drawing = (s) =>
  ground(200, 362, 210) +
  fill(oval(200, 204, 154), RUBBER, 'soft') +
  [...Array(24).keys()].map((i) => turned(i * 15, 200, 204, line('M200 52v16', '#4b5056', 5))).join('') +
  fill(oval(200, 204, 96), s.colour, 'soft') +
  [0, 72, 144, 216, 288]
    .map((turn) => turned(turn, 200, 204, fill('M190 204l-8 -88q18 -8 36 0l-8 88z', tone(s.colour, -0.28), 'soft')))
    .join('') +
  fill(oval(200, 204, 21), s.accent, 'soft') +
  words(s.brand, 200, 90, 120, { size: 17, colour: '#d8dde1' });

/**
 * The signs stand at x 121 and 279, the middles of the terminals (104 + 17 and 262 + 17), so they
 * must move with them.
 */
const carBattery: Drawing = (s) =>
  ground(200, 332, 300) +
  fill(rect(104, 108, 34, 26, 4) + rect(262, 108, 34, 26, 4), '#9aa1a8', 'round') +
  fill(rect(62, 130, 276, 42, 6), tone(s.colour, -0.3), 'down') +
  fill(rect(70, 168, 260, 158, 6), s.colour, 'soft') +
  fill(rect(88, 192, 224, 96, 6), s.accent, 'soft') +
  words('+', 121, 162, 30, { size: 26, colour: '#e24d4d' }) +
  words('–', 279, 160, 30, { size: 26, colour: '#ffffff' }) +
  words(s.brand, 200, 240, 200, { size: 40, colour: inkOn(s.accent), weight: 'black' }) +
  words(s.size, 200, 270, 160, { size: 18, colour: inkOn(s.accent) });

const paintRoller: Drawing = (s) =>
  ground(200, 356, 200) +
  fill(rect(88, 66, 200, 68, 16), s.colour, 'down') +
  line('M288 100h34v72h-122v46', '#8d939b', 9) +
  fill(rect(182, 214, 36, 138, 15), s.accent, 'round') +
  words(s.brand, 188, 110, 130, { size: 22, colour: inkOn(s.colour) });

/**
 * `i - 6` is 0 for the middle one of the 13 strands, which hangs straight; the others fan out, by
 * up to 24 sideways at `i` 0 and 12.
 */
const mop: Drawing = (s) =>
  ground(200, 368, 200) +
  fill(rect(192, 22, 16, 250, 7), s.colour, 'round') +
  fill('M150 262h100l16 26h-132z', s.accent, 'down') +
  [...Array(13).keys()]
    .map((i) => line(`M${140 + i * 10} 288q${(i - 6) * 2} 40 ${(i - 6) * 4} 74`, i % 2 ? '#f2efe6' : '#dcd8cc', 11))
    .join('');

const broom: Drawing = (s) =>
  ground(200, 368, 220) +
  fill(rect(192, 18, 16, 260, 7), '#b98450', 'round') +
  fill(rect(118, 268, 164, 34, 12), s.colour, 'down') +
  [...Array(20).keys()]
    .map((i) => line(`M${124 + i * 8} 302l${(i - 10) * 0.9} 60`, i % 2 ? s.accent : tone(s.accent, -0.18), 7))
    .join('');

/**
 * A socket's face runs from x - 26 to x + 32, so its middle is x + 3, not x. One hole lies on that
 * middle line and two lie 13 to either side of it.
 */
const plug: Drawing = (s) =>
  ground(200, 306, 350) +
  line('M344 212q40 10 30 70', '#3a3f45', 9) +
  fill(rect(36, 158, 312, 104, 16), s.colour, 'soft') +
  [76, 144, 212]
    .map(
      (x) =>
        fill(rect(x - 26, 176, 58, 68, 8), tone(s.colour, -0.1), 'soft') +
        fill(oval(x + 3, 192, 6) + oval(x - 10, 222, 5) + oval(x + 16, 222, 5), '#2b2f34'),
    )
    .join('') +
  fill(rect(270, 184, 30, 22, 4), s.accent, 'soft') +
  words(s.brand, 296, 240, 74, { size: 14, colour: inkOn(s.colour) });

const letter: Drawing = (s) =>
  ground(200, 330, 290) +
  fill('M92 60h216v250h-216z', '#ffffff', 'soft') +
  fill(rect(92, 60, 216, 46), s.accent, 'soft') +
  words('TV', 200, 94, 90, { size: 32, colour: '#ffffff', weight: 'black' }) +
  line('M116 140h168M116 162h130M116 184h150', '#c3c9ce', 6) +
  moved(
    0,
    60,
    fill('M60 170h280v96h-280z', tone(s.colour, -0.06), 'soft') + line('M60 170l140 62l140 -62', '#b3bac0', 4),
  );

const firstAid: Drawing = (s) =>
  ground(200, 330, 300) +
  line('M158 124v-34h84v34', tone(s.colour, -0.25), 14) +
  fill(rect(62, 118, 276, 206, 18), s.colour, 'soft') +
  fill(oval(200, 210, 62), '#ffffff', 'soft') +
  fill('M184 168h32v26h26v32h-26v26h-32v-26h-26v-32h26z', s.colour) +
  words(s.brand, 200, 304, 180, { size: 24, colour: inkOn(s.colour) });

/**
 * Every fifth mark is long, as `i % 5` is 0 for 0, 5 and 10. The case is painted later and reaches
 * x 240, so it covers the first mark at 236 and the tape seems to come out of it.
 */
const tapeMeasure: Drawing = (s) =>
  ground(200, 328, 300) +
  fill('M74 282h284v16h-284z', '#f8d84a', 'down') +
  [...Array(15).keys()].map((i) => line(`M${236 + i * 8} 283v${i % 5 ? 5 : 10}`, '#1c1e21', 1.5)).join('') +
  fill(rect(354, 276, 8, 34, 2), STEEL) +
  fill('M66 190q0 -100 96 -100h24q54 0 54 60v158h-154q-20 0 -20 -20z', s.colour, 'soft') +
  fill(oval(154, 194, 56), s.accent, 'soft') +
  words(s.brand, 154, 198, 96, { size: 18, colour: inkOn(s.accent) }) +
  words(s.size, 154, 220, 60, { size: 15, colour: inkOn(s.accent) });

/**
 * `flatMap` gives one flat list of 32 lamps; with nested lists, `join('')` would leave commas
 * between the lamps of a row.
 */
const floodlight: Drawing = (s) =>
  ground(200, 350, 270) +
  line('M104 190v96h192v-96', '#6d747b', 12) +
  fill(rect(72, 92, 256, 160, 12), s.colour, 'soft') +
  fill(rect(88, 108, 224, 128, 6), '#fff4c2', 'gloss') +
  [0, 1, 2, 3]
    .flatMap((row) => [...Array(8).keys()].map((i) => fill(rect(102 + i * 26, 120 + row * 28, 14, 14, 3), s.accent)))
    .join('') +
  words(s.brand, 200, 318, 130, { size: 22, colour: '#3a3f45' });

const thermometer: Drawing = (s) =>
  ground(200, 262, 320) +
  fill('M44 200l70 -16h226q24 0 24 26t-24 26h-226l-70 -18z', s.colour, 'down') +
  fill('M36 203l36 -8v20l-36 -6z', STEEL, 'down') +
  fill(rect(168, 194, 84, 32, 5), '#cfe0d2', 'gloss') +
  words('36.6', 210, 218, 70, { size: 24, colour: '#1c1e21' }) +
  fill(oval(312, 210, 13), s.accent, 'soft');

/**
 * The row decides a key's colour first: rows 0 and 1 are toned in every column. Below them columns
 * 3 and 4 take the accent, so column 3 is toned in row 1 but accent in row 2.
 */
const calculator: Drawing = (s) =>
  ground(200, 366, 200) +
  fill(rect(108, 36, 184, 326, 18), s.colour, 'soft') +
  fill(rect(126, 76, 148, 54, 6), '#cfdccb', 'gloss') +
  words('3.14159', 206, 114, 130, { size: 28, colour: '#1c1e21', weight: 'regular' }) +
  [0, 1, 2, 3, 4, 5]
    .flatMap((row) =>
      [0, 1, 2, 3, 4].map((i) =>
        fill(
          rect(126 + i * 30, 150 + row * 33, 24, 22, 5),
          row < 2 ? tone(s.colour, 0.3) : i > 2 ? s.accent : '#f1f2f3',
          'down',
        ),
      ),
    )
    .join('') +
  words(s.brand, 200, 64, 120, { size: 17, colour: inkOn(s.colour) });

/**
 * Both `line` calls trace the same path, a wide one and a thin highlight on it, so change them
 * together. The ends at y 186 lie behind the body, which starts at 176.
 */
const padlock: Drawing = (s) =>
  ground(200, 346, 210) +
  line('M140 186v-56q0 -62 60 -62t60 62v56', STEEL, 26) +
  line('M140 186v-56q0 -62 60 -62t60 62v56', tone(STEEL, 0.5), 5) +
  fill(rect(102, 176, 196, 164, 18), s.colour, 'soft') +
  fill(oval(200, 262, 17), '#2b2f34') +
  fill('M193 262h14l5 44h-24z', '#2b2f34') +
  words(`${s.brand} ${s.size}`, 200, 216, 170, { size: 22, colour: inkOn(s.colour) });

/**
 * The keys are shorthand, so renaming a drawing's constant also renames the key that users of
 * `WORKSHOP` see.
 */
export const WORKSHOP = {
  padlock,
  tapeMeasure,
  floodlight,
  thermometer,
  calculator,
  firstAid,
  teddy,
  doll,
  blocks,
  toyCar,
  toyTruck,
  pens,
  folder,
  paper,
  officeChair,
  desk,
  drill,
  grinder,
  hammer,
  toolSet,
  ladder,
  bulb,
  batteries,
  tyre,
  carBattery,
  paintRoller,
  mop,
  broom,
  plug,
  letter,
};
