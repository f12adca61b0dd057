/*
 * Draws packaging by stacking a body, a coloured panel and the product's texts, and returns the
 * layers as one string. Paint order is the order of joining, so panels have to come before the
 * lettering on them. Most drawings hand the subject to `print` with a rectangle and the colour
 * behind it. Where the size belongs elsewhere on the pack, a copy with `size` overridden goes to
 * `print`, and `words` writes the real size. No state is kept, and `PACKS` exposes the functions
 * by name.
 */
import {
  type Drawing,
  faded,
  fill,
  ground,
  holed,
  inkOn,
  line,
  linesOf,
  oval,
  print,
  rect,
  type Subject,
  tone,
  words,
} from './kit';

// Packs of a supermarket: each stands on the ground line at 360 of a square of 400.

const bag: Drawing = (s) => {
  // The body starts at 74, flares by 8 units a side over 270 and ends on the ground at 360. The
  // accent band widens by 2.6 a side over 92, nearly the same slope, so it keeps in step with the
  // edges; a plain rectangle would not.
  const body = 'M104 74q96 -12 192 0l8 270q-2 16 -18 16h-172q-16 0 -18 -16z';
  return (
    ground(200, 360, 240) +
    fill(body, s.colour, 'soft') +
    fill('M104 74q96 -12 192 0l-4 -28q-92 -10 -184 0z', tone(s.colour, -0.18), 'down') +
    line('M106 60q94 -10 188 0', tone(s.colour, 0.5), 2.5) +
    fill('M99 128h202l2.600 92h-207.200z', s.accent, 'soft') +
    fill(oval(200, 288, 42, 30), tone(s.colour, 0.62)) +
    line('M172 296q28 -40 56 0M186 300q14 -26 28 0', tone(s.accent, -0.1), 5) +
    print({ ...s, size: '' }, { x: 112, y: 130, width: 176, height: 86 }, s.accent) +
    words(s.size, 200, 345, 120, { size: 20, colour: inkOn(s.colour) })
  );
};

/**
 * Paints a shared pouch and lets the caller add `contents`, a ready fragment in the same
 * coordinates. It goes in after the panel, so it should stay below about 230 to leave the print
 * readable. The size follows it and cannot be covered, even by the wave of `refill`, which reaches
 * down to 342.
 */
const pouchOf = (s: Subject, contents: string): string => {
  const body = 'M92 62h216q-10 30 -6 70q6 80 0 150q-2 40 8 72h-220q10 -32 8 -72q-8 -80 0 -150q4 -40 -6 -70z';
  return (
    ground(200, 356, 220) +
    fill(body, s.colour, 'gloss') +
    fill('M92 50h216v16h-216z', tone(s.colour, -0.15), 'soft') +
    fill('M90 346h220v14h-220z', tone(s.colour, -0.15), 'soft') +
    fill('M98 118q102 -30 204 0q4 50 1 92q-104 34 -206 0q-3 -42 1 -92z', s.accent, 'soft') +
    print({ ...s, size: '' }, { x: 112, y: 114, width: 176, height: 98 }, s.accent) +
    contents +
    words(s.size, 200, 338, 90, { size: 17, colour: inkOn(s.colour) })
  );
};

/**
 * Five pieces lie between 248 and 318, below the accent panel. Later ones overlap earlier ones, so
 * the order of the rows decides which is in front. The destructuring defaults are unused, as each
 * row has both numbers.
 */
const pouch: Drawing = (s) =>
  pouchOf(
    s,
    [
      [150, 268],
      [196, 286],
      [244, 262],
      [172, 300],
      [228, 304],
    ]
      .map(([x = 0, y = 0]) => fill(oval(x, y, 24, 14), '#e8b552', 'soft'))
      .join(''),
  );

/** A pouch whose contents are better not shown as food. */
const refill: Drawing = (s) =>
  pouchOf(
    s,
    fill('M92 322q56 -70 108 -30t108 -34q4 40 8 84h-228z', tone(s.colour, 0.5), 'soft') +
      fill('M200 236q26 34 0 48q-26 -14 0 -48z', tone(s.accent, 0.2), 'soft'),
  );

/**
 * Panel, window and texts belong to the front face only, so they are centred on 181, midway
 * between 86 and 276, and not on 200.
 */
const box: Drawing = (s) => {
  // The front's right edge, from (276, 62) to (276, 362), is also the left edge of the side face
  // painted next. A change to one of these faces must be made in the other, or a gap opens along
  // the corner.
  const front = 'M86 76l190 -14v300l-190 -8z';
  return (
    ground(204, 360, 260) +
    fill(front, s.colour, 'soft') +
    fill('M276 62l44 18v268l-44 14z', tone(s.colour, -0.3)) +
    fill('M86 116l190 -10v118l-190 2z', s.accent, 'soft') +
    fill(oval(181, 288, 58, 34), tone(s.colour, 0.55)) +
    fill(oval(181, 282, 44, 22), tone(s.accent, 0.25), 'soft') +
    print({ ...s, size: '' }, { x: 96, y: 112, width: 170, height: 104 }, s.accent) +
    words(s.size, 181, 346, 110, { size: 18, colour: inkOn(s.colour) }) +
    words(s.brand, 181, 96, 120, { size: 15, colour: inkOn(s.colour) })
  );
};

/**
 * The coloured wrap runs from 112 to 316 at the edges while the metal runs from 92 to 336, which
 * leaves 20 units of bare tin at each end. The size has a fixed dark ink because it lies on the
 * pale oval and not on the wrap.
 */
const tin: Drawing = (s) => {
  // The lower edge sags by the same curve, `q90 34 180 0`, that the wrap and the band use. Sharing
  // it makes the layers look bent round one cylinder.
  const body = 'M110 92v244q90 34 180 0v-244z';
  return (
    ground(200, 356, 200) +
    fill(body, '#c9ced3', 'round') +
    fill('M110 112v204q90 34 180 0v-204q-90 30 -180 0z', s.colour, 'round') +
    fill('M110 150v92q90 34 180 0v-92q-90 30 -180 0z', s.accent, 'round') +
    fill(oval(200, 92, 90, 20), '#dfe3e6') +
    line(oval(200, 92, 78, 15), '#a9b0b6', 2) +
    print({ ...s, size: '' }, { x: 128, y: 168, width: 144, height: 84 }, s.accent) +
    fill(oval(200, 296, 34, 22), tone(s.colour, 0.6), 'soft') +
    words(s.size, 200, 302, 56, { size: 15, colour: '#1c1e21' })
  );
};

/**
 * The full subject goes to `print`, so no separate line for the size is needed. Its rectangle, 186
 * to 294, begins just under the upper stripe's start and ends where the lower stripe begins.
 */
const jar: Drawing = (s) => {
  // Beyond the shoulders the glass is 204 wide, from 98 to 302. The label and its stripes use the
  // same two edges and have to follow if the jar gets wider.
  const body = 'M124 106q-26 14 -26 44v176q0 30 30 30h144q30 0 30 -30v-176q0 -30 -26 -44z';
  return (
    ground(200, 358, 210) +
    fill(body, s.colour, 'glass') +
    fill(rect(118, 58, 164, 50, 8), s.accent, 'round') +
    line('M122 74h156M122 90h156', tone(s.accent, -0.2), 2) +
    fill('M98 176h204v130h-204z', '#fbfaf5', 'round') +
    fill('M98 176h204v12h-204zM98 294h204v12h-204z', s.accent, 'round') +
    print(s, { x: 112, y: 186, width: 176, height: 108 }, '#ffffff')
  );
};

/**
 * Glass first, then cap and label, so that neither is seen through the finish of the body. The
 * label covers the full width, 134 to 266, and `print` gets a rectangle 8 units inside each side.
 */
const bottle: Drawing = (s) => {
  // The outline reaches its full width of 132 only at 208, shortly after the label starts at 200.
  // Moving the label much higher would let its corners stand out beyond the shoulders.
  const body = 'M178 74h44q-2 36 14 60q30 30 30 74v124q0 28 -22 28h-88q-22 0 -22 -28v-124q0 -44 30 -74q16 -24 14 -60z';
  return (
    ground(200, 360, 150) +
    fill(body, s.colour, 'glass') +
    fill(rect(174, 44, 52, 34, 6), s.accent, 'round') +
    fill('M134 200h132v104h-132z', s.accent, 'round') +
    print(s, { x: 142, y: 200, width: 116, height: 102 }, s.accent)
  );
};

/**
 * The lid is three ovals from large to small, each painted over the one before. They follow the
 * body, whose top edge at 84 would otherwise look flat.
 */
const can: Drawing = (s) => {
  // Top and bottom are drawn in by 12 units a side, from 118 to 130 and from 282 to 270. The
  // accent band runs from 118 to 282, so it has to stay between 106 and 324, where the can has its
  // full width.
  const body = 'M130 84l-12 22v218l12 24q70 24 140 0l12 -24v-218l-12 -22z';
  return (
    ground(200, 356, 176) +
    fill(body, s.colour, 'round') +
    fill(oval(200, 84, 70, 15), '#dde1e4') +
    line(oval(200, 85, 58, 10), '#aab0b6', 2) +
    fill(oval(200, 86, 20, 5), '#b9c0c5') +
    fill('M118 150q82 40 164 0v96q-82 44 -164 0z', s.accent, 'round') +
    print({ ...s, size: '' }, { x: 130, y: 172, width: 140, height: 88 }, s.accent) +
    words(s.size, 200, 320, 90, { size: 16, colour: inkOn(s.colour) })
  );
};

const carton: Drawing = (s) => {
  // Front and side meet at 250, and the side rises by 16 over 40 units. The accent strip on the
  // side repeats that slope with `l40 -12`, a little flatter, to carry the band round the corner.
  // The wave at the bottom ends at 250 and stays on the front. Texts are centred on the front as
  // well: 185 is the middle of 120 and 250. The size lies on the wave, hence its fixed dark ink.
  return (
    ground(206, 360, 200) +
    fill('M120 128h130v232h-130z', s.colour, 'soft') +
    fill('M250 128l40 -16v234l-40 14z', tone(s.colour, -0.22)) +
    fill('M120 128l24 -56h106l0 56z', tone(s.colour, 0.2), 'soft') +
    fill('M250 128v-56l40 40z', tone(s.colour, -0.32)) +
    fill('M144 72v-26h108v26z', tone(s.colour, -0.08), 'soft') +
    fill(oval(196, 100, 17, 11), s.accent, 'soft') +
    fill('M120 160h130v104h-130z', s.accent, 'soft') +
    fill('M250 160l40 -12v104l-40 12z', tone(s.accent, -0.22)) +
    fill('M120 360v-44q34 -34 66 -10t64 -16v70z', tone(s.accent, 0.45), 'soft') +
    print({ ...s, size: '' }, { x: 126, y: 160, width: 118, height: 100 }, s.accent) +
    words(s.size, 185, 350, 100, { size: 18, colour: '#1c1e21' })
  );
};

/**
 * The sides lean inwards by 20 over 174 units, and the label narrows by 10 over 92, so its edges
 * run nearly parallel to them. The lid is painted over the upper edge.
 */
const tub: Drawing = (s) =>
  ground(200, 340, 220) +
  fill('M94 150h212l-20 174q-2 16 -20 16h-132q-18 0 -20 -16z', s.colour, 'round') +
  fill(rect(82, 118, 236, 36, 10), s.accent, 'round') +
  fill('M98 184h204l-10 92h-184z', '#fdfcf8', 'round') +
  print(s, { x: 116, y: 180, width: 168, height: 94 }, '#ffffff');

/**
 * The opening of the handle is the second subpath, starting at (246, 142), and must stay in the
 * same path for `holed` to cut it out. The label's strip ends at 238, while the print rectangle
 * begins at 234.
 */
const jug: Drawing = (s) =>
  ground(200, 360, 220) +
  holed(
    fill(
      'M166 84h46q6 20 40 26q52 10 52 62v158q0 30 -28 30h-152q-28 0 -28 -30v-150q0 -40 40 -62q26 -14 30 -34zM246 142q-16 0 -16 18v34q0 16 16 16t20 -16v-30q0 -22 -20 -22z',
      s.colour,
      'round',
    ),
  ) +
  fill(rect(160, 48, 58, 38, 6), s.accent, 'round') +
  fill(rect(112, 224, 176, 112, 8), '#fdfcf8', 'soft') +
  fill(rect(112, 224, 176, 14, 6), s.accent) +
  print(s, { x: 120, y: 234, width: 160, height: 98 }, '#ffffff');

/**
 * The thin frame lies 6 units inside the label at the sides and 8 above and below. The print area
 * stops at 312, which leaves room within the frame for the small size line at 322.
 */
const wine: Drawing = (s) =>
  ground(200, 372, 110) +
  fill(
    'M182 52h36v84q4 26 22 44q14 14 14 40v132q0 20 -18 20h-72q-18 0 -18 -20v-132q0 -26 14 -40q18 -18 22 -44z',
    s.colour,
    'glass',
  ) +
  fill('M180 30h40v70q-20 6 -40 0z', s.accent, 'round') +
  fill('M146 228h108v108h-108z', '#f8f3e4', 'round') +
  line('M152 236h96v92h-96z', s.accent, 1.5) +
  print({ ...s, size: '' }, { x: 156, y: 236, width: 88, height: 76 }, '#ffffff') +
  words(s.size, 200, 322, 60, { size: 10, colour: '#555555', weight: 'regular' });

/**
 * The accent strip takes the label's first 10 units, 204 to 214, and the print rectangle starts
 * exactly at 214. A deeper strip needs the rectangle moved down by the same amount.
 */
const spirit: Drawing = (s) =>
  ground(200, 362, 170) +
  fill(
    'M180 86h40v34q4 14 30 22q26 8 26 38v154q0 28 -24 28h-104q-24 0 -24 -28v-154q0 -30 26 -38q26 -8 30 -22z',
    s.colour,
    'glass',
  ) +
  fill(rect(176, 42, 48, 48, 6), s.accent, 'round') +
  fill(rect(136, 204, 128, 118, 4), '#f8f3e4', 'soft') +
  fill(rect(136, 204, 128, 10), s.accent) +
  print(s, { x: 144, y: 214, width: 112, height: 104 }, '#ffffff');

/**
 * Two accent pieces lie on the glass, the neck band and the main label. Only the label carries
 * text, so the rectangle for `print` follows its edges, 226 to 312.
 */
const beer: Drawing = (s) =>
  ground(200, 366, 110) +
  fill(
    'M184 66h32v66q4 22 20 42q12 16 12 40v128q0 24 -18 24h-60q-18 0 -18 -24v-128q0 -24 12 -40q16 -20 20 -42z',
    s.colour,
    'glass',
  ) +
  fill('M180 50h40v18h-40z', s.accent, 'round') +
  fill('M152 226h96v86h-96z', s.accent, 'round') +
  fill('M186 104h28l6 32h-40z', s.accent, 'round') +
  print(s, { x: 158, y: 226, width: 84, height: 84 }, s.accent);

/**
 * Collar and trigger head are subpaths of one fill and so share a single finish. They are painted
 * after the body and cover its neck, which starts at 118, two units above the end of the collar.
 */
const spray: Drawing = (s) =>
  ground(200, 360, 160) +
  fill(
    'M176 118h48q0 20 20 36q26 18 26 58v122q0 26 -26 26h-88q-26 0 -26 -26v-122q0 -40 26 -58q20 -16 20 -36z',
    s.colour,
    'round',
  ) +
  fill('M182 92h36v28h-36zM150 56h76q26 0 32 34h-44l-4 8h-30l-2 -14h-32v14h-12v-32q0 -10 16 -10z', s.accent, 'down') +
  fill(rect(140, 204, 120, 118, 12), '#fdfcf8', 'soft') +
  fill(rect(140, 204, 120, 18, 9), s.accent) +
  print(s, { x: 148, y: 218, width: 104, height: 100 }, '#ffffff');

/**
 * The label is an oval 104 wide and 152 high, so the print rectangle is held to 80 by 100 around
 * nearly the same centre. A wider one would push text past the curve.
 */
const pump: Drawing = (s) =>
  ground(200, 360, 170) +
  fill('M140 150q0 -22 24 -22h72q24 0 24 22v184q0 26 -26 26h-68q-26 0 -26 -26z', s.colour, 'round') +
  fill('M178 100h44v30h-44zM194 62h12v40h-12zM152 50h72q8 0 8 16h-60l-20 6z', s.accent, 'round') +
  fill(oval(200, 244, 52, 76), '#fdfcf8', 'soft') +
  print(s, { x: 160, y: 192, width: 80, height: 100 }, '#ffffff');

/**
 * The tube lies on its side, with the ground at 290 instead of 360. The lettering is set with
 * `words`, since its two lines sit on different colours: the brand on the body, title and size on
 * the accent strip that starts at 238 on the left. Each line asks `inkOn` for its own background.
 */
const tube: Drawing = (s) =>
  ground(200, 290, 320) +
  fill('M52 168h12v104h-12z', tone(s.colour, -0.2)) +
  fill('M62 166q130 4 240 18v72q-110 14 -240 18z', s.colour, 'down') +
  fill('M62 238q130 -4 240 -12v30q-110 14 -240 18z', s.accent, 'down') +
  fill(rect(300, 190, 46, 60, 6), s.accent, 'down') +
  words(s.brand, 164, 216, 180, { size: 38, colour: inkOn(s.colour), weight: 'black' }) +
  words(`${s.title} ${s.size}`, 176, 256, 200, { size: 15, colour: inkOn(s.accent) });

const rolls: Drawing = (s) => {
  // Draws one roll from its upper left corner. The top oval rises 3 units above `y`, so it
  // slightly overlaps the roll above when the rows are 84 apart.
  const roll = (x: number, y: number): string =>
    fill(rect(x, y, 76, 82, 10), '#fbfbfa', 'round') +
    fill(oval(x + 38, y + 8, 36, 11), '#ffffff') +
    fill(oval(x + 38, y + 8, 11, 4), '#c9b79a');
  // Rows start at 100, 184 and 268 once 44 is added, and columns at 84, 162 and 240. With rolls of
  // 76 by 82 that leaves gaps of 2. Rows are painted from the top down so that each top oval
  // covers the roll above. The faded film follows, and the band with the print comes last to stay
  // at full strength.
  return (
    ground(200, 356, 270) +
    [56, 140, 224].map((y) => [84, 162, 240].map((x) => roll(x, y + 44)).join('')).join('') +
    faded(0.45, fill('M78 96q122 -22 244 0v252q-122 14 -244 0z', tone(s.colour, 0.4), 'gloss')) +
    fill('M78 172q122 12 244 0v106q-122 12 -244 0z', s.colour, 'soft') +
    print(s, { x: 96, y: 178, width: 208, height: 100 }, s.colour)
  );
};

/**
 * The carrying handle begins and ends at 76, on the upper edge of the pack, and is painted over
 * the body. The size stands alone at 320 in larger type, below the accent panel.
 */
const pack: Drawing = (s) =>
  ground(200, 352, 280) +
  fill(
    'M74 92q6 -16 26 -16h200q20 0 26 16q14 120 0 244q-4 16 -24 16h-204q-20 0 -24 -16q-14 -124 0 -244z',
    s.colour,
    'soft',
  ) +
  line('M150 76q50 -46 100 0', tone(s.colour, -0.2), 12) +
  fill('M70 136q130 -24 260 0q4 60 1 110q-130 26 -262 0q-3 -50 1 -110z', s.accent, 'soft') +
  print({ ...s, size: '' }, { x: 92, y: 132, width: 216, height: 116 }, s.accent) +
  words(s.size, 200, 320, 160, { size: 28, colour: inkOn(s.colour) });

/**
 * Eggs are 46 wide and 48 apart, from 80 to 320, and odd indexes take the second shell colour. The
 * box front is painted after them and hides their lower part from about 196. The label is shallow,
 * so the size is joined to the title instead of taking a line of its own.
 */
const eggs: Drawing = (s) =>
  ground(200, 318, 320) +
  [0, 1, 2, 3, 4, 5].map((i) => fill(oval(80 + i * 48, 188, 23, 31), i % 2 ? '#d9a877' : '#e2b58a', 'soft')).join('') +
  fill('M44 196q156 -16 312 0l-12 112q-4 10 -16 10h-256q-12 0 -16 -10z', s.colour, 'down') +
  fill('M96 226h208v66h-208z', s.accent, 'soft') +
  print({ ...s, title: `${s.title} ${s.size}`, size: '' }, { x: 102, y: 224, width: 196, height: 68 }, s.accent);

/**
 * Both crimped ends are zigzags of 13 steps of 8, which is 104, between 146 and 250. The left goes
 * down and the right comes back up, so a step added on one side is needed on the other. The lower
 * edge is 292 long and the upper 312 because 13 is odd: the zigzags finish 10 units further in at
 * the bottom.
 */
const bar: Drawing = (s) =>
  ground(200, 270, 340) +
  fill(
    'M44 146l10 8l-10 8l10 8l-10 8l10 8l-10 8l10 8l-10 8l10 8l-10 8l10 8l-10 8l10 8v6h292v-6l10 -8l-10 -8l10 -8l-10 -8l10 -8l-10 -8l10 -8l-10 -8l10 -8l-10 -8l10 -8l-10 -8l10 -8v-8h-312z',
    s.colour,
    'down',
  ) +
  fill('M90 158h220q-14 46 -14 92h-192q0 -46 -14 -92z', s.accent, 'down') +
  words(s.brand, 200, 204, 178, { size: 40, colour: inkOn(s.accent), weight: 'black' }) +
  words(`${s.title} ${s.size}`, 200, 232, 170, { size: 17, colour: inkOn(s.accent) });

/**
 * Three faces meet at (296, 168), and top and side share the edge up to (334, 132). These corners
 * are repeated in each path and have to move together. Print stays on the front face.
 */
const block: Drawing = (s) =>
  ground(204, 300, 290) +
  fill('M70 168l226 0v128h-226z', s.colour, 'soft') +
  fill('M70 168l36 -36h228l-38 36z', tone(s.colour, 0.35)) +
  fill('M296 168l38 -36v122l-38 42z', tone(s.colour, -0.25)) +
  fill('M92 186h182v92h-182z', s.accent, 'soft') +
  print(s, { x: 98, y: 184, width: 170, height: 92 }, s.accent);

/**
 * The plant is painted before the accent panel, so the panel would win if they overlapped. The
 * size sits at 218, just below the panel's end at 196, on the main colour.
 */
const sachet: Drawing = (s) =>
  ground(200, 358, 200) +
  fill('M112 62h176v292h-176z', s.colour, 'soft') +
  line('M112 76h176', tone(s.colour, -0.2), 3) +
  line('M196 300q-44 -24 -30 -74q40 10 34 74q4 -50 44 -54q4 44 -44 54v40', tone(s.accent, 0.1), 7) +
  fill('M112 92h176v104h-176z', s.accent, 'soft') +
  print({ ...s, size: '' }, { x: 122, y: 92, width: 156, height: 100 }, s.accent) +
  words(s.size, 200, 218, 120, { size: 15, colour: inkOn(s.colour) });

/**
 * The handle goes first, and the rim oval then covers its ends at 118. The label tapers with the
 * bucket: its left edge runs from 95 at 166 to 102 at 304, where the wall is at about 94.9 and
 * 102.2.
 */
const bucket: Drawing = (s) =>
  ground(200, 352, 240) +
  line('M98 118q102 -120 204 0', '#9aa1a8', 5) +
  fill('M92 112h216l-12 226q-96 30 -192 0z', '#f4f4f2', 'round') +
  fill('M95 166q105 22 210 0l-7 138q-98 26 -196 0z', s.colour, 'round') +
  fill(oval(200, 112, 110, 20), '#dfe3e6') +
  fill(oval(200, 112, 96, 14), tone(s.accent, 0.05), 'soft') +
  print(s, { x: 118, y: 186, width: 164, height: 112 }, s.colour);

/**
 * The pages are a block shifted 12 right and 8 down, so the cover painted over them leaves only a
 * margin at the right and bottom. Title rows are 24 apart: 146, 170 and 194 for the three asked of
 * `linesOf`. A fourth would fall on 218, the lower edge of the white panel.
 */
const book: Drawing = (s) =>
  ground(206, 356, 250) +
  fill('M104 66h204v290h-204z', '#f2efe6', 'soft') +
  fill('M92 58h206v290h-206z', s.colour, 'soft') +
  fill('M92 58h24v290h-24z', tone(s.colour, -0.3)) +
  fill(rect(140, 108, 134, 110, 4), '#fdfcf8') +
  linesOf(s.title, 3)
    .map((row, i) => words(row, 207, 146 + i * 24, 120, { size: 19, colour: '#1c1e21' }))
    .join('') +
  words(s.brand, 207, 300, 130, { size: 24, colour: inkOn(s.colour), weight: 'black' }) +
  words(s.size, 207, 324, 120, { size: 14, colour: inkOn(s.colour), weight: 'regular' });

/**
 * The accent strip starts with the same curve as the label's upper edge, `q58 -22 116 0`, so it
 * fits its outline. Print begins at 200, where the strip ends at the sides.
 */
const squeezy: Drawing = (s) =>
  ground(200, 360, 170) +
  fill(
    'M132 152q2 -34 40 -40h56q38 6 40 40q10 90 -6 186q-4 22 -26 22h-72q-22 0 -26 -22q-16 -96 -6 -186z',
    s.colour,
    'round',
  ) +
  fill('M174 112v-26q0 -8 8 -8h8v-30h20v30h8q8 0 8 8v26z', s.accent, 'round') +
  fill('M142 186q58 -22 116 0q6 62 -2 126q-56 18 -112 0q-8 -64 -2 -126z', '#fdfcf8', 'soft') +
  fill('M142 186q58 -22 116 0l1 14q-59 -20 -118 0z', s.accent) +
  print(s, { x: 150, y: 200, width: 100, height: 104 }, '#ffffff');

/**
 * The cap is painted over the rounded top of the can. The accent label covers the full width, 150
 * to 250, and the print keeps 5 units clear on both sides.
 */
const aerosol: Drawing = (s) =>
  ground(200, 362, 130) +
  fill('M150 128q0 -26 50 -26t50 26v222q-50 20 -100 0z', s.colour, 'round') +
  fill('M160 108q0 -66 40 -66t40 66q-40 -12 -80 0z', s.accent, 'round') +
  fill('M150 178h100v112h-100z', s.accent, 'round') +
  print(s, { x: 155, y: 180, width: 90, height: 106 }, s.accent);

/**
 * There is no label panel: the text goes straight onto the body, so `print` is given the main
 * colour as its background. The rectangle starts at 206, below the edge of the cap.
 */
const rollOn: Drawing = (s) =>
  ground(200, 352, 130) +
  fill('M156 190h88l8 138q0 22 -20 22h-64q-20 0 -20 -22z', s.colour, 'round') +
  fill('M152 186q-4 -100 48 -100t48 100q-48 12 -96 0z', s.accent, 'round') +
  print(s, { x: 156, y: 206, width: 88, height: 120 }, s.colour);

/**
 * Keys are the kinds that products name. This record is spread first when the catalogues are
 * merged, so an equal key in a later catalogue would replace the drawing here.
 */
export const PACKS = {
  refill,
  squeezy,
  aerosol,
  rollOn,
  bag,
  pouch,
  box,
  tin,
  jar,
  bottle,
  can,
  carton,
  tub,
  jug,
  wine,
  spirit,
  beer,
  spray,
  pump,
  tube,
  rolls,
  pack,
  eggs,
  bar,
  block,
  sachet,
  bucket,
  book,
};
