/*
 * Builds line-and-fill pictures of garden, camping, sports and pet goods inside a square of 400
 * units. Every drawing is a pure function from a subject's colours and texts to one string, made
 * by joining the fragments that the kit helpers return. The order of joining is the order of
 * painting, so `ground` comes first and later pieces cover earlier ones. `rect` and `oval` give
 * path data, which is why they can be joined inside one `fill` or handed to `line`. The functions
 * share only three colour constants and leave through `OUTDOORS`, whose keys select them.
 */
import { type Drawing, faded, fill, ground, holed, inkOn, line, moved, oval, rect, tone, turned, words } from './kit';

const STEEL = '#c3c9ce';
const WOOD = '#a9743f';
const RUBBER = '#26292d';

/**
 * Bowl and lid are half shapes that both span 86 to 314. They leave a gap between 170 and 176, and
 * the steel rim, painted later from 166 to 178, closes it. The `t` commands mirror the preceding
 * curve, so changing the left half changes the right half too.
 */
const kettleBraai: Drawing = (s) =>
  ground(200, 362, 240) +
  line('M156 250l-46 108M244 250l46 108M200 262v92', '#4b5056', 9) +
  line('M128 316h144', '#4b5056', 6) +
  fill('M86 176h228q-4 92 -114 92t-114 -92z', s.colour, 'soft') +
  fill('M86 170q4 -92 114 -92t114 92z', s.colour, 'gloss') +
  fill(rect(82, 166, 236, 12, 6), STEEL, 'down') +
  fill(rect(180, 58, 40, 20, 8), s.accent, 'soft') +
  fill(oval(200, 110, 9), STEEL) +
  fill(oval(112, 356, 15), RUBBER, 'soft') +
  words(s.brand, 200, 150, 110, { size: 18, colour: inkOn(s.colour) });

/**
 * The lid is painted after the knobs and the steel shelf, so its base at 174 meets the shelf that
 * starts at 176. Both doors go into one `fill` because they share a tone and a finish.
 */
const gasBraai: Drawing = (s) =>
  ground(200, 360, 350) +
  fill(rect(22, 176, 356, 14, 5), STEEL, 'down') +
  fill(rect(96, 188, 208, 158, 6), s.colour, 'soft') +
  fill(rect(106, 220, 92, 116, 4) + rect(202, 220, 92, 116, 4), tone(s.colour, 0.12), 'soft') +
  [122, 162, 202, 242, 280].map((x) => fill(oval(x, 204, 10), s.accent, 'soft')).join('') +
  fill('M96 174q0 -98 104 -98t104 98z', s.colour, 'gloss') +
  fill(rect(136, 136, 128, 10, 5), STEEL, 'down') +
  fill(oval(200, 108, 14), '#ffffff') +
  [118, 282].map((x) => fill(oval(x, 350, 11), RUBBER)).join('') +
  words(s.brand, 200, 168, 100, { size: 15, colour: inkOn(s.colour) });

/**
 * The 19 grate bars stand 16 apart: index 0 gives 58 and index 18 gives 58 + 288 = 346, which
 * keeps them within the steel rim from 40 to 360. The food is painted after the bars and so lies
 * on top of them.
 */
const drumBraai: Drawing = (s) =>
  ground(200, 350, 330) +
  line('M98 250l-22 96M302 250l22 96M84 312h232', '#4b5056', 10) +
  fill('M48 184h304v40q0 50 -50 50h-204q-50 0 -50 -50z', s.colour, 'down') +
  fill(rect(40, 172, 320, 12, 4), STEEL, 'down') +
  [...Array(19).keys()].map((i) => line(`M${58 + i * 16} 170v10`, '#6d747b', 3)).join('') +
  [110, 176, 242].map((x, i) => fill(oval(x, 162, 30, 11), i === 1 ? '#8c4a26' : '#a4562c', 'soft')).join('') +
  words(s.brand, 200, 240, 130, { size: 24, colour: inkOn(s.colour) });

/**
 * Both arms are written upright and then turned by 32 and -18 degrees about the same point, (200,
 * 200). That shared pivot makes them cross there; a different centre for one arm would pull them
 * apart.
 */
const tongs: Drawing = (s) =>
  ground(200, 346, 250) +
  turned(
    32,
    200,
    200,
    fill(rect(186, 40, 14, 230, 6), STEEL, 'round') +
      fill('M184 40h18l6 -34q-16 -12 -30 0z', STEEL, 'soft') +
      fill(rect(182, 240, 22, 116, 9), s.colour, 'round'),
  ) +
  turned(
    -18,
    200,
    200,
    line('M192 50v200M214 50v200', STEEL, 8) +
      fill(rect(182, 240, 42, 110, 12), s.colour, 'round') +
      fill(rect(182, 20, 42, 46, 12), STEEL, 'soft'),
  );

/**
 * The grip's outline and its opening, 174 to 226 across, are subpaths of one path, as `holed`
 * needs both together. Two separate fills would paint the opening instead of cutting it. The name
 * takes its ink from the accent because it sits on the blade, not on the grip.
 */
const spade: Drawing = (s) =>
  ground(200, 372, 110) +
  fill(rect(192, 62, 16, 200), WOOD, 'round') +
  holed(fill('M160 28h80v44q-40 20 -80 0zM174 42v22h52v-22z', s.colour, 'soft')) +
  fill('M148 236h104v70q-10 44 -52 62q-42 -18 -52 -62z', s.accent, 'soft') +
  fill(rect(188, 212, 24, 60, 6), s.accent, 'round') +
  words(s.brand, 200, 300, 76, { size: 17, colour: inkOn(s.accent) });

/**
 * Radii fall by 18 while the stroke is 15 wide, which leaves 3 units between coils at the sides.
 * Heights are scaled by 0.86, so above and below the step is only 15.48 and the coils almost
 * touch. The innermost coil leaves about 121 units clear, and the lettering there has a fixed dark
 * grey because it is not on the hose colour.
 */
const hose: Drawing = (s) =>
  ground(200, 342, 290) +
  [122, 104, 86, 68].map((r, i) => line(oval(200, 210, r, r * 0.86), tone(s.colour, i % 2 ? 0.16 : 0), 15)).join('') +
  line('M318 224q34 40 14 88', s.colour, 15) +
  fill(rect(314, 296, 30, 48, 8), s.accent, 'round') +
  words(`${s.brand} ${s.size}`, 200, 216, 100, { size: 17, colour: '#3a3f45' });

/**
 * Each wheel's tyre and hub are joined inside the `map`, so the hub follows its own tyre. The
 * handle is painted before the deck, which hides its lower ends.
 */
const mower: Drawing = (s) =>
  ground(190, 342, 340) +
  line('M236 232l100 -168M250 238l100 -168M336 64l16 8', '#4b5056', 9) +
  fill('M58 300q-6 -74 62 -82h104q64 4 68 82z', s.colour, 'soft') +
  fill(rect(118, 176, 104, 54, 14), s.accent, 'down') +
  fill(oval(170, 178, 24, 9), RUBBER) +
  [90, 262].map((x) => fill(oval(x, 306, 32), RUBBER, 'soft') + fill(oval(x, 306, 14), STEEL, 'soft')).join('') +
  words(s.brand, 176, 270, 130, { size: 24, colour: inkOn(s.colour) });

/**
 * Shaft, motor and grip turn together, whereas the guard is added outside `turned` and keeps its
 * level position. Coordinates inside the group are those of an upright tool.
 */
const trimmer: Drawing = (s) =>
  ground(190, 356, 240) +
  turned(
    -36,
    200,
    200,
    fill(rect(193, 60, 14, 262), STEEL, 'round') +
      fill(rect(176, 18, 48, 92, 14), s.colour, 'round') +
      fill(rect(182, 146, 36, 18, 8), s.accent, 'down'),
  ) +
  fill('M232 322q34 -28 92 -6l-10 24h-74z', s.accent, 'soft');

/**
 * A chair is drawn from its outer edge `x` and a `side` of 1 or -1 that mirrors each horizontal
 * step. For 40 and 1 the back runs from (40, 172) to (52, 268) and the seat goes on to 106; for
 * 360 and -1 it reaches 348 and the seat ends at 294. Both rows supply both numbers, so the
 * defaults in the destructuring are not used.
 */
const patioSet: Drawing = (s) =>
  ground(200, 348, 360) +
  fill(rect(195, 60, 10, 250), STEEL, 'round') +
  fill(
    'M60 122q36 -78 140 -84q104 6 140 84q-36 -14 -70 0q-34 -14 -70 0q-36 -14 -70 0q-34 -14 -70 0z',
    s.accent,
    'soft',
  ) +
  fill(rect(116, 224, 168, 12, 5), s.colour, 'down') +
  line('M138 236l-10 104M262 236l10 104', s.colour, 8) +
  [
    [40, 1],
    [360, -1],
  ]
    .map(([x = 0, side = 1]) =>
      line(
        `M${x} 172l${side * 12} 96h${side * 54}M${x + side * 12} 268l${-side * 2} 76M${x + side * 64} 268l${side * 4} 76`,
        s.colour,
        10,
      ),
    )
    .join('');

/**
 * The accent line repeats the outline of the first fill but without the closing `z`, so no trim
 * runs along the ground. The two paths must be changed together. Both layers of the opening start
 * at the peak, (176, 112), the inner one painted last.
 */
const tent: Drawing = (s) =>
  ground(200, 322, 370) +
  fill('M30 318q44 -150 146 -206q150 40 194 206z', s.colour, 'soft') +
  fill('M176 112q-40 90 -52 206h138q-20 -130 -86 -206z', tone(s.colour, -0.3), 'soft') +
  fill('M176 112q-22 100 -8 206h62q-20 -120 -54 -206z', tone(s.colour, -0.66)) +
  line('M30 318q44 -150 146 -206q150 40 194 206', s.accent, 5) +
  fill('M286 196q42 42 58 98l-44 4q2 -56 -14 -102z', s.accent, 'soft') +
  words(s.brand, 84, 296, 70, { size: 18, colour: inkOn(s.colour) });

/**
 * Outer posts end at 348 and inner ones at 306, which makes the inner pair look farther away. All
 * start at 150, just above the valance that covers 152 to 184, so the roof has to be painted after
 * them.
 */
const gazebo: Drawing = (s) =>
  ground(200, 350, 340) +
  [52, 344].map((x) => fill(rect(x - 4, 150, 8, 198), STEEL, 'round')).join('') +
  [112, 284].map((x) => fill(rect(x - 3, 150, 6, 156), STEEL, 'round')).join('') +
  fill('M36 152q90 -40 164 -108q74 68 164 108z', s.colour, 'soft') +
  fill('M200 44q-30 62 -70 108h140q-40 -46 -70 -108z', tone(s.colour, 0.16), 'soft') +
  fill('M36 152h328v32h-328z', tone(s.colour, -0.16), 'soft') +
  words(s.brand, 200, 176, 140, { size: 22, colour: inkOn(s.colour) });

/**
 * The rings use a height of 1.7 times their radius, close to the 52 by 88 proportion of the rolled
 * end: 38 gives 64.6. The name is 48 wide around 250 and so fits between the straps, which leave
 * 224 to 282 free.
 */
const sleepingBag: Drawing = (s) =>
  ground(200, 340, 300) +
  fill('M70 156q0 -40 44 -40h180q44 0 44 90t-44 90h-180q-44 0 -44 -40z', s.colour, 'down') +
  fill(oval(108, 206, 52, 88), tone(s.colour, -0.1), 'soft') +
  [38, 26, 14].map((r) => line(oval(108, 206, r, r * 1.7), s.accent, 5)).join('') +
  fill(rect(206, 114, 18, 184) + rect(282, 116, 18, 180), RUBBER, 'down') +
  words(s.brand, 250, 214, 48, { size: 16, colour: inkOn(s.colour) });

/**
 * The handle ends at 190 on both sides, behind the lid from 140 to 186 and the body from 180.
 * Painting it later would show its ends across the front.
 */
const cooler: Drawing = (s) =>
  ground(200, 338, 320) +
  line('M84 190q-34 -118 116 -118t116 118', tone(s.colour, -0.2), 14) +
  fill('M56 180h288l-16 142q-2 14 -18 14h-220q-16 0 -18 -14z', s.colour, 'soft') +
  fill(rect(44, 140, 312, 46, 12), s.accent, 'down') +
  fill(rect(180, 172, 40, 32, 6), '#f4f4f2', 'soft') +
  words(s.brand, 200, 258, 170, { size: 36, colour: inkOn(s.colour), weight: 'black' }) +
  words(s.size, 200, 292, 100, { size: 20, colour: inkOn(s.colour), weight: 'regular' });

/**
 * The crossed frame goes first so that back, seat and armrests cover it. The two armrests are one
 * path with one finish.
 */
const campChair: Drawing = (s) =>
  ground(200, 358, 280) +
  line('M92 200l196 154M308 200l-196 154M104 92v260M296 92v260', '#4b5056', 9) +
  fill('M100 74h200v116q-100 26 -200 0z', s.colour, 'soft') +
  fill('M96 216h208l-10 46q-94 24 -188 0z', tone(s.colour, -0.14), 'soft') +
  fill(rect(74, 186, 62, 13, 6) + rect(264, 186, 62, 13, 6), s.accent, 'down') +
  words(s.brand, 200, 142, 140, { size: 28, colour: inkOn(s.colour) });

/**
 * Head and barrel overlap: the head reaches 148 and the barrel starts at 146, so no gap shows
 * between them. The lens is painted over the head's left edge.
 */
const torch: Drawing = (s) =>
  ground(200, 300, 330) +
  fill('M52 150h66l30 26v62l-30 26h-66q-8 -56 0 -114z', s.colour, 'down') +
  fill(oval(54, 207, 13, 56), '#fff3b8', 'soft') +
  fill(rect(146, 178, 214, 58, 14), s.colour, 'down') +
  fill(rect(204, 170, 34, 14, 6), s.accent, 'down') +
  words(s.brand, 282, 216, 110, { size: 22, colour: inkOn(s.colour) });

/**
 * The five seams touch the corners of the middle patch, (200, 152), (250, 188), (231, 246), (169,
 * 246) and (150, 188). Those points are written in both paths, so moving the patch means moving
 * the seams. Neither name nor size is drawn on this one.
 */
const soccerBall: Drawing = (s) =>
  ground(200, 346, 190) +
  fill(oval(200, 206, 138), s.colour, 'soft') +
  fill(
    'M200 152l50 36l-19 58h-62l-19 -58zM200 70l34 22l-34 26l-34 -26zM76 170l34 14l-6 42l-38 0zM324 170l-34 14l6 42l38 0zM132 322l10 -40l38 12l-2 44zM268 322l-10 -40l-38 12l2 44z',
    s.accent,
    'soft',
  ) +
  line('M200 118v34M250 188l42 -4M231 246l28 38M169 246l-28 38M150 188l-42 -4', tone(s.colour, -0.35), 3) +
  faded(0.35, fill(oval(150, 130, 34, 22), '#ffffff'));

/**
 * The turn is about (200, 210), the centre of the oval, so the ball tilts without leaving its
 * place. Name and stitching are inside the group and tilt with it.
 */
const rugbyBall: Drawing = (s) =>
  ground(200, 318, 260) +
  turned(
    -16,
    200,
    210,
    fill(oval(200, 210, 160, 98), s.colour, 'soft') +
      fill(
        'M82 146q-28 64 0 128q-42 -26 -42 -64t42 -64zM318 146q28 64 0 128q42 -26 42 -64t-42 -64z',
        s.accent,
        'soft',
      ) +
      line('M154 210h92M168 198v24M188 198v24M212 198v24M232 198v24', s.accent, 5) +
      words(s.brand, 200, 266, 150, { size: 28, colour: inkOn(s.colour) }),
  );

/**
 * Handle and blade overlap by two units, 126 to 128, which hides the joint once both are turned.
 * The name belongs to the turned group and lies on the accent sticker. The ball stays outside, so
 * the bat's angle can change without moving it.
 */
const cricketBat: Drawing = (s) =>
  ground(200, 364, 220) +
  turned(
    24,
    200,
    200,
    fill(rect(190, 18, 20, 110, 9), s.colour, 'round') +
      fill('M172 126q28 -22 56 0v210q-28 18 -56 0z', '#ead2a2', 'round') +
      fill('M172 178h56v78h-56z', s.accent, 'soft') +
      words(s.brand, 200, 222, 52, { size: 16, colour: inkOn(s.accent) }),
  ) +
  fill(oval(300, 318, 34), '#a51f2b', 'soft') +
  line('M284 290q18 28 8 60', '#f3e6c8', 3);

/**
 * Each pair is a plate's left edge and a base height, to which 16 is added. The top is 208 - h / 2
 * - 8, so a plate stays centred on the bar at 208: 84 gives 158 to 258, and 124 gives 138 to 278.
 * The texts are centred on the inner plates, 92 to 132 and 272 to 312, so moving those plates
 * means moving 112 and 292 too.
 */
const dumbbell: Drawing = (s) =>
  ground(200, 306, 340) +
  fill(rect(128, 196, 144, 24, 6), STEEL, 'down') +
  [
    [44, 84],
    [92, 124],
    [272, 124],
    [320, 84],
  ]
    .map(([x = 0, h = 0]) => fill(rect(x, 208 - h / 2 - 8, 40, h + 16, 10), s.colour, 'soft'))
    .join('') +
  words(s.size, 292, 214, 34, { size: 15, colour: inkOn(s.colour) }) +
  words(s.brand, 112, 214, 34, { size: 12, colour: inkOn(s.colour) });

/**
 * The straps end at 162 and begin again at 266, so the name is centred on 214, midway between
 * them, and not on the middle of the roll.
 */
const yogaMat: Drawing = (s) =>
  ground(200, 322, 330) +
  fill('M96 250h250l22 60h-290z', tone(s.colour, 0.16), 'soft') +
  fill(rect(64, 176, 272, 96, 46), s.colour, 'down') +
  fill(oval(74, 224, 22, 46), tone(s.colour, -0.12)) +
  line(oval(74, 224, 13, 28), tone(s.colour, 0.3), 4) +
  fill(rect(146, 174, 16, 100) + rect(266, 174, 16, 100), s.accent, 'down') +
  words(s.brand, 214, 232, 90, { size: 22, colour: inkOn(s.colour) });

/**
 * A spoke is drawn as a whole diameter, from x - 58 to x + 58, so four turns of 45 degrees give
 * eight spokes; a turn of 180 would only repeat the first. The frame starts at the left hub (96,
 * 256), ends at the right hub (304, 256) and passes through (194, 256), where the chainwheel and
 * crank sit. Wheel positions and frame path must therefore change together.
 */
const bicycle: Drawing = (s) =>
  ground(200, 332, 370) +
  [96, 304]
    .map(
      (x) =>
        line(oval(x, 256, 68), RUBBER, 9) +
        line(oval(x, 256, 60), STEEL, 3) +
        [0, 45, 90, 135].map((turn) => turned(turn, x, 256, line(`M${x - 58} 256h116`, '#aab1b8', 1.2))).join('') +
        fill(oval(x, 256, 8), '#4b5056'),
    )
    .join('') +
  line('M96 256l58 -110h118l-78 110zM154 146l40 110M272 146l32 110M264 112l8 34', s.colour, 12) +
  line('M148 130l6 16M130 126h40M238 108q30 -6 40 8', RUBBER, 11) +
  fill(oval(194, 256, 19), '#4b5056', 'soft') +
  line('M194 256l16 30h14', '#2b2f34', 6) +
  words(s.brand, 212, 140, 84, { size: 15, colour: s.accent });

/**
 * The board lines run across the full width, even where the doorway will be. The roof and the dark
 * doorway come afterwards and cover the parts that should not show.
 */
const kennel: Drawing = (s) =>
  ground(200, 348, 310) +
  fill('M78 168h244v176h-244z', s.colour, 'soft') +
  [202, 238, 274, 310].map((y) => line(`M78 ${y}h244`, tone(s.colour, -0.2), 2)).join('') +
  fill('M46 182l154 -122l154 122h-40l-114 -88l-114 88z', s.accent, 'soft') +
  fill('M148 344v-92q0 -50 52 -50t52 50v92z', '#2e2119') +
  words(s.brand, 200, 186, 100, { size: 20, colour: inkOn(s.colour) });

/**
 * The paw mark is five ovals joined into a single path, one pad and four toes, so that one tone
 * covers them all. It is painted after the front rim.
 */
const petBed: Drawing = (s) =>
  ground(200, 316, 350) +
  fill(oval(200, 236, 168, 78), s.colour, 'soft') +
  fill(oval(200, 216, 122, 46), s.accent, 'down') +
  fill('M34 246q20 62 166 66q146 -4 166 -66q-40 40 -166 40t-166 -40z', tone(s.colour, -0.14), 'soft') +
  fill(
    oval(200, 224, 22, 15) + oval(172, 206, 9, 7) + oval(192, 196, 9, 7) + oval(212, 196, 9, 7) + oval(230, 206, 9, 7),
    tone(s.accent, -0.2),
  );

/**
 * The name is centred at 262, below the bar and between the rounded ends, which leave 118 to 282
 * free. It lies beside the toy's colour, hence the fixed grey instead of `inkOn`.
 */
const petToy: Drawing = (s) =>
  ground(200, 300, 320) +
  line('M96 210q104 -34 208 0', s.colour, 30) +
  line('M96 204q104 -34 208 0', s.accent, 7) +
  [84, 316].map((x) => fill(oval(x, 188, 34), s.colour, 'soft') + fill(oval(x, 236, 34), s.colour, 'soft')).join('') +
  words(s.brand, 200, 262, 110, { size: 18, colour: '#3a3f45' });

/**
 * A fish is written around its own origin and shifted into place, so its eye at (40, -3) lands at
 * (210, 187) for the first one. The rows mix numbers with a colour, which widens every element to
 * string or number; `Number` and `String` restore the types that the helpers take. Lid and base
 * come after the water, plants and fish and so frame them.
 */
const aquarium: Drawing = (s) =>
  ground(200, 338, 340) +
  fill(rect(46, 118, 308, 210, 6), '#b9e1ef', 'glass') +
  fill('M46 290q80 -22 160 0t148 -6v44h-308z', '#d9bd86', 'soft') +
  line('M92 296q-14 -60 8 -120M112 298q16 -40 4 -84M316 292q16 -70 -6 -110', '#3d8b50', 8) +
  [
    [170, 190, s.accent],
    [248, 234, '#ee7b1a'],
  ]
    .map(([x, y, c]) =>
      moved(
        Number(x),
        Number(y),
        fill('M0 0q26 -24 52 0q-26 24 -52 0zM0 0l-18 -13v26z', String(c), 'soft') + fill(oval(40, -3, 3), '#111111'),
      ),
    )
    .join('') +
  fill(rect(38, 100, 324, 26, 6) + rect(38, 320, 324, 12, 4), s.colour, 'down') +
  words(s.brand, 200, 119, 110, { size: 15, colour: inkOn(s.colour) });

/**
 * The rows list twelve logs from the bottom up, five, four and three, so higher logs overlap those
 * beneath. Bark takes the stronger amount, -0.42, when the index divides by 3, which picks logs 0,
 * 3, 6 and 9. The wrapper is painted last, across the middle row from 222 to 256, and its ink
 * follows its own colour.
 */
const firewood: Drawing = (s) =>
  ground(200, 338, 320) +
  [
    [84, 280],
    [144, 284],
    [204, 280],
    [264, 284],
    [316, 276],
    [112, 228],
    [172, 230],
    [232, 228],
    [290, 226],
    [142, 178],
    [202, 176],
    [260, 178],
  ]
    .map(
      ([x = 0, y = 0], i) =>
        fill(oval(x, y, 31, 28), tone(WOOD, i % 3 ? -0.3 : -0.42), 'soft') +
        fill(oval(x, y, 24, 21), '#dcb582', 'soft') +
        line(oval(x, y, 13, 11), '#b98a55', 2),
    )
    .join('') +
  fill('M54 222h292v34h-292z', s.colour, 'down') +
  words(`${s.brand} ${s.size}`, 200, 247, 220, { size: 24, colour: inkOn(s.colour) });

/**
 * The seven upright wires are 28 apart and run from 62 to 248, just inside the frame from 60 to
 * 250. Only the accent is taken from the subject; its main colour and texts do not appear.
 */
const grid: Drawing = (s) =>
  ground(200, 342, 250) +
  line(rect(88, 60, 224, 190, 10), STEEL, 8) +
  [116, 144, 172, 200, 228, 256, 284].map((x) => line(`M${x} 62v186`, STEEL, 4)).join('') +
  line('M90 124h220M90 186h220', STEEL, 4) +
  line('M176 250l10 36M224 250l-10 36', STEEL, 7) +
  fill(rect(180, 282, 40, 72, 12), s.accent, 'round');

/**
 * The frame is painted first, so the tray hides where its bars meet, while the wheel goes over the
 * frame's front end near (96, 296).
 */
const wheelbarrow: Drawing = (s) =>
  ground(200, 342, 330) +
  line('M96 296l90 -60h170M286 240l16 96M226 240l60 96', '#4b5056', 10) +
  fill('M62 142h236l-44 100h-128z', s.colour, 'soft') +
  fill(rect(54, 134, 252, 12, 6), tone(s.colour, -0.3), 'down') +
  line(oval(92, 300, 34), RUBBER, 15) +
  fill(oval(92, 300, 12), STEEL, 'soft') +
  fill(rect(330, 226, 46, 18, 8), s.accent, 'down') +
  words(s.brand, 188, 202, 130, { size: 24, colour: inkOn(s.colour) });

/**
 * Blades end at about 190 and handles begin at 196. The round pivot, 14 in radius around (201,
 * 192), covers the gap and has to stay last.
 */
const shears: Drawing = (s) =>
  ground(200, 352, 210) +
  fill('M196 190q-50 -70 -14 -150q44 60 42 140z', STEEL, 'soft') +
  fill('M204 190q46 -40 40 -110q-46 40 -62 100z', tone(STEEL, -0.25), 'soft') +
  line('M196 196q-66 50 -58 142M206 196q66 50 56 142', s.colour, 24) +
  fill(oval(201, 192, 14), s.accent, 'soft');

/**
 * The canopy's lower edge has four scallops of 88 units, meeting at 288, 200 and 112. The lighter
 * path repeats two of them, 112 to 200 and 288 to 376, to give alternating panels. If the scallops
 * change in one path, the other must follow.
 */
const umbrella: Drawing = (s) =>
  ground(200, 366, 130) +
  fill(rect(195, 50, 10, 300), STEEL, 'round') +
  fill(
    'M24 178q30 -130 176 -138q146 8 176 138q-44 -18 -88 0q-44 -18 -88 0q-44 -18 -88 0q-44 -18 -88 0z',
    s.colour,
    'soft',
  ) +
  fill(
    'M200 40q-76 30 -88 138q44 -18 88 0zM200 40q120 24 176 138q-44 -18 -88 0q-10 -90 -88 -138z',
    tone(s.colour, 0.35),
    'soft',
  ) +
  fill(rect(150, 346, 100, 18, 8), '#4b5056', 'down');

/**
 * The three vents start at 128, 190 and 252. The middle one is raised by 14, from 136 to 122, to
 * follow the dome. The brim is painted last and covers the lower edge of the shell.
 */
const helmet: Drawing = (s) =>
  ground(200, 322, 290) +
  line('M112 262q30 60 88 54M288 262q-30 60 -88 54', RUBBER, 7) +
  fill('M58 252q-8 -150 150 -154q136 6 140 154q-60 -20 -140 -12t-150 12z', s.colour, 'soft') +
  [0, 1, 2]
    .map((i) => fill(`M${128 + i * 62} ${136 - (i === 1 ? 14 : 0)}q22 -10 34 0l8 78q-24 4 -48 2z`, s.accent, 'soft'))
    .join('') +
  fill('M50 246q150 -30 304 0l-6 18q-146 -26 -292 0z', tone(s.colour, -0.35), 'soft');

/**
 * Bars get shorter away from the middle: at 128 the length is 250 - 72 * 0.7 = 199.6, which puts
 * the top at 122.4 under the arch. The middle bar would get 250 by that rule and stop at 72, so
 * 262 is set to reach the top of the arch at 60. The base comes last and hides the feet of the
 * bars.
 */
const cage: Drawing = (s) =>
  ground(200, 360, 220) +
  line(oval(200, 44, 14), s.accent, 6) +
  line('M104 320v-148q0 -112 96 -112t96 112v148', s.accent, 6) +
  [128, 152, 176, 200, 224, 248, 272]
    .map((x) => line(`M${x} 322v-${x === 200 ? 262 : 250 - Math.abs(x - 200) * 0.7}`, s.accent, 2.5))
    .join('') +
  line('M104 196h192', s.accent, 4) +
  line('M140 270h120', WOOD, 8) +
  fill('M182 264q-4 -42 26 -46q26 2 22 26l-14 22zM186 262l-14 34h10l16 -32z', '#f1c232', 'soft') +
  fill('M228 234l12 4l-12 6z', '#ee7b1a') +
  fill(oval(216, 234, 3), '#111111') +
  fill(rect(94, 318, 212, 38, 10), s.colour, 'down');

/**
 * One leaf is turned five times about (200, 190), close to its root at (200, 200), which fans the
 * leaves out from one place. The rim, from 184 to 222, is painted later and hides the roots.
 */
const flowerPot: Drawing = (s) =>
  ground(200, 360, 200) +
  [-40, -18, 0, 18, 40]
    .map((turn) => turned(turn, 200, 190, fill('M200 200q-22 -70 0 -150q22 80 0 150z', '#3d8b50', 'soft')))
    .join('') +
  fill('M118 214h164l-22 134q-2 10 -14 10h-92q-12 0 -14 -10z', s.colour, 'round') +
  fill(rect(106, 184, 188, 38, 6), tone(s.colour, 0.12), 'round');

/**
 * The shorthand makes each constant's name the key by which a product's picture kind finds it.
 * Renaming a function here therefore changes the kind that products must name.
 */
export const OUTDOORS = {
  helmet,
  cage,
  flowerPot,
  wheelbarrow,
  shears,
  umbrella,
  grid,
  kettleBraai,
  gasBraai,
  drumBraai,
  tongs,
  spade,
  hose,
  mower,
  trimmer,
  patioSet,
  tent,
  gazebo,
  sleepingBag,
  cooler,
  campChair,
  torch,
  soccerBall,
  rugbyBall,
  cricketBat,
  dumbbell,
  yogaMat,
  bicycle,
  kennel,
  petBed,
  petToy,
  aquarium,
  firewood,
};
