/*
 * These functions turn a product's colour, accent and brand into the SVG text of a household
 * article. The kit's helpers return strings, and joining them sets the painting order, so later
 * parts cover earlier ones: shadow and legs come first, brand text usually near the end. Finishes
 * only name gradients as "url(#...)"; `picture` has to wrap the result to define them. Colours
 * must be six-digit hex, because `tone` and `inkOn` cut them at fixed places.
 */
import { type Drawing, faded, fill, ground, inkOn, line, moved, oval, print, rect, tone, words } from './kit';

/**
 * Shared by the pot's rim and the pram's hubs, whatever the product's colours.
 */
const STEEL = '#c3c9ce';

/**
 * Two rects joined in one `fill` form one path, so the finish spreads over the pair instead of
 * starting again on each. The feet come first, as the base down to 308 hides their tops at 306.
 * The cushion turns about a point near its own centre; without one it would swing around the
 * picture's corner.
 */
const couch: Drawing = (s) =>
  ground(200, 328, 360) +
  fill(rect(64, 306, 16, 20, 3) + rect(320, 306, 16, 20, 3), '#5b3d26') +
  fill(rect(62, 128, 276, 130, 26), tone(s.colour, -0.1), 'soft') +
  fill(rect(74, 140, 124, 100, 18) + rect(202, 140, 124, 100, 18), s.colour, 'soft') +
  fill(rect(70, 218, 130, 60, 14) + rect(200, 218, 130, 60, 14), tone(s.colour, 0.1), 'down') +
  fill(rect(50, 262, 300, 46, 12), tone(s.colour, -0.12), 'down') +
  fill(rect(26, 182, 58, 126, 24) + rect(316, 182, 58, 126, 24), s.colour, 'soft') +
  `<g transform="rotate(-14 112 192)">${fill(rect(88, 168, 52, 50, 9), s.accent, 'soft')}</g>`;

/**
 * The legs are thick strokes starting at 310, painted first so that the seat front, which ends at
 * 318, covers their upper ends.
 */
const armchair: Drawing = (s) =>
  ground(200, 348, 250) +
  line('M126 310l-10 36M274 310l10 36', '#7a5232', 11) +
  fill('M108 226q-4 -158 92 -158t92 158v20h-184z', s.colour, 'soft') +
  fill(rect(118, 222, 164, 52, 20), tone(s.colour, 0.14), 'down') +
  fill(rect(84, 190, 50, 126, 24) + rect(266, 190, 50, 126, 24), tone(s.colour, -0.06), 'soft') +
  fill(rect(104, 266, 192, 52, 12), tone(s.colour, -0.14), 'down') +
  fill(rect(166, 158, 68, 58, 12), s.accent, 'soft');

/**
 * The accent colours the legs, the main colour the top. Back legs end at 286 and front ones at
 * 328, which gives the depth. The top widens from 76-324 to 40-360, exactly the width of the edge
 * below it, so both must change together.
 */
const table: Drawing = (s) =>
  ground(200, 332, 320) +
  fill(
    'M72 184h16l-8 144h-14zM312 184h16l6 144h-14zM120 176h10v110h-10zM270 176h10v110h-10z',
    tone(s.accent, -0.1),
    'soft',
  ) +
  fill('M76 148h248l36 30h-320z', s.colour, 'soft') +
  fill('M40 178h320v14h-320z', tone(s.colour, -0.25), 'soft') +
  line('M96 158h170M150 168h150', tone(s.colour, -0.12), 2);

/**
 * The middle openings have a strong darkening and no finish, so they look hollow: a channel of 200
 * becomes 90 at -0.55. The 6 units left between them show the body as a shelf.
 */
const tvStand: Drawing = (s) =>
  ground(200, 310, 350) +
  fill(rect(32, 178, 336, 104, 4), s.colour, 'soft') +
  fill(rect(26, 168, 348, 14, 3), tone(s.colour, 0.15), 'down') +
  fill(rect(42, 190, 96, 82, 3) + rect(262, 190, 96, 82, 3), tone(s.colour, -0.1), 'soft') +
  fill(rect(146, 190, 108, 38) + rect(146, 234, 108, 38), tone(s.colour, -0.55)) +
  fill(rect(126, 222, 5, 18, 2) + rect(269, 222, 5, 18, 2), s.accent) +
  fill('M58 282h10l-6 26h-8zM332 282h10l4 26h-8z', '#3a3f45');

/**
 * Order makes the layers: the blanket from 246 covers the lower sheet, and the rail from 284
 * covers the blanket's hem at 288.
 */
const bed: Drawing = (s) =>
  ground(200, 334, 350) +
  fill(rect(46, 96, 308, 170, 14), s.colour, 'soft') +
  line('M122 100v90M200 100v90M278 100v90', tone(s.colour, -0.2), 3) +
  fill('M62 212h276l26 76h-328z', '#fbfaf7', 'down') +
  fill(rect(88, 176, 98, 46, 18) + rect(214, 176, 98, 46, 18), '#ffffff', 'soft') +
  fill('M50 246h300l14 42h-328z', s.accent, 'soft') +
  fill(rect(34, 284, 332, 38, 6), tone(s.colour, -0.15), 'down') +
  fill(rect(48, 320, 12, 12) + rect(340, 320, 12, 12), '#3a2a1e');

/**
 * Each seam lies 18 lower, starts 12 further left and is 24 longer, following the slanted sides:
 * the first runs from 74 to 326, the last from 38 to 362.
 */
const mattress: Drawing = (s) =>
  ground(200, 310, 360) +
  fill('M84 148h232l50 82h-332z', '#ffffff', 'soft') +
  [0, 1, 2, 3].map((i) => line(`M${74 - i * 12} ${166 + i * 18}h${252 + i * 24}`, '#dfe4e8', 3)).join('') +
  fill('M34 230h332v54q0 12 -12 12h-308q-12 0 -12 -12z', s.colour, 'down') +
  line('M34 244h332M34 282h332', s.accent, 4) +
  words(s.brand, 200, 270, 160, { size: 24, colour: inkOn(s.colour) });

/**
 * The label field lies within the accent strip, so its ink is chosen for the accent. At a height
 * of 84 the title gets at most two lines. With two lines and a size, the unit is 84 / 5.5, about
 * 15.3, and the brand is held to 60 / 3.2 = 18.75 by the width.
 */
const duvet: Drawing = (s) =>
  ground(200, 330, 320) +
  fill(rect(62, 240, 276, 84, 26), tone(s.colour, -0.06), 'down') +
  fill(rect(58, 178, 284, 84, 26), s.colour, 'down') +
  fill(rect(66, 118, 268, 78, 26), tone(s.colour, 0.14), 'down') +
  fill('M168 112h64v214h-64z', s.accent, 'soft') +
  print(s, { x: 170, y: 176, width: 60, height: 84 }, s.accent);

/**
 * The brand is printed in the accent itself, not in `inkOn`'s black or white, so it shows only as
 * far as the two colours differ.
 */
const pillow: Drawing = (s) =>
  ground(200, 312, 320) +
  fill('M52 130q148 36 296 0q22 80 0 170q-148 -30 -296 0q-22 -90 0 -170z', s.colour, 'soft') +
  line('M66 146q10 64 0 136M334 146q-10 64 0 136', tone(s.colour, -0.14), 3) +
  words(s.brand, 200, 226, 130, { size: 24, colour: s.accent });

const towels: Drawing = (s) =>
  ground(200, 334, 280) +
  [0, 1, 2, 3]
    .map((i) => {
      // Stacked from the bottom up: y runs 282, 228, 174, 120, leaving 6 units between towels 48
      // high. Moving x by 3 and cutting the width by 6 keeps each centred on 200.
      const y = 282 - i * 54;
      // The second and fourth towels take the accent.
      const colour = i % 2 ? s.accent : s.colour;
      return (
        fill(rect(74 + i * 3, y, 252 - i * 6, 48, 22), colour, 'down') +
        line(`M${92 + i * 3} ${y + 25}h${200 - i * 6}`, tone(colour, -0.16), 3)
      );
    })
    .join('');

/**
 * The handles reach 12 units under the body, which is painted over them. The steel band from 166
 * to 178 hides the joint where lid and body meet at 172.
 */
const pot: Drawing = (s) =>
  ground(200, 316, 280) +
  fill(rect(44, 196, 52, 18, 9) + rect(304, 196, 52, 18, 9), s.accent, 'down') +
  fill('M84 172h232v112q0 28 -30 28h-172q-30 0 -30 -28z', s.colour, 'round') +
  fill('M78 172q20 -56 122 -56t122 56z', '#dfe8ec', 'gloss') +
  fill(rect(74, 166, 252, 12, 6), STEEL, 'round') +
  fill(oval(200, 108, 18, 13), s.accent, 'soft') +
  words(s.brand, 200, 254, 110, { size: 22, colour: inkOn(s.colour) });

/**
 * The shadow is centred on 170 like the body, since the handle sticks out to the right. The
 * smaller, darker oval leaves a lighter rim around it.
 */
const pan: Drawing = (s) =>
  ground(170, 290, 260) +
  fill('M282 212l100 -42q12 -2 12 10q0 10 -10 14l-96 40z', s.accent, 'down') +
  fill('M40 206h260l-24 62q-6 14 -24 14h-164q-18 0 -24 -14z', s.colour, 'down') +
  fill(oval(170, 206, 130, 34), tone(s.colour, 0.15), 'soft') +
  fill(oval(170, 208, 112, 26), tone(s.colour, -0.3), 'gloss');

/**
 * Without a second radius `oval` gives a circle. Plate and bowl both end at 316, so they stand on
 * the same ground.
 */
const plates: Drawing = (s) =>
  ground(200, 326, 320) +
  fill(oval(160, 192, 124), s.colour, 'soft') +
  line(oval(160, 192, 112), s.accent, 5) +
  fill(oval(160, 192, 80), tone(s.colour, 0.15), 'soft') +
  fill('M238 232h110q0 84 -55 84t-55 -84z', s.colour, 'round') +
  fill(oval(293, 232, 55, 12), s.accent) +
  fill(oval(293, 233, 49, 9), tone(s.colour, -0.1));

/**
 * Each glass is drawn from its own corner and then placed. The y value makes up for the scale: 0.9
 * starts at 143 and ends at 341, 1 starts at 120 and ends at 340. The full-size glass comes last
 * because it stands in front of both others.
 */
const glasses: Drawing = (s) =>
  ground(200, 340, 290) +
  [
    [84, 0.9],
    [230, 0.9],
    [146, 1],
  ]
    .map(([x = 0, scale = 1]) =>
      moved(
        x,
        350 - 230 * scale,
        fill('M0 0h106l-14 220h-78z', '#dcebf2', 'glass') +
          faded(0.65, fill('M5 76h96l-9 144h-78z', s.accent, 'soft')) +
          line('M0 0h106', '#ffffff', 4),
        scale,
      ),
    )
    .join('');

/**
 * The food goes over the tinted body, faded as one group so that colour and finish thin out
 * together. Ovals 56 wide at steps of 46 overlap by 10. The lid then covers the body's upper edge.
 */
const container: Drawing = (s) =>
  ground(200, 320, 300) +
  fill('M72 178h256l-18 122q-2 14 -18 14h-184q-16 0 -18 -14z', tone(s.colour, 0.62), 'glass') +
  faded(
    0.85,
    [112, 158, 204, 250]
      .map((x, i) => fill(oval(x + 18, 268, 28, 24), ['#d9532c', '#e7b13c', '#5da04a', '#d9532c'][i] ?? '', 'soft'))
      .join(''),
  ) +
  fill(rect(58, 146, 284, 36, 12), s.colour, 'down') +
  fill(rect(50, 158, 16, 44, 5) + rect(334, 158, 16, 44, 5), tone(s.colour, -0.2), 'soft') +
  words(s.brand, 200, 172, 130, { size: 20, colour: inkOn(s.colour) });

/**
 * Like the hoodie, it has no ground shadow. The side folds start at 132 and 268 on height 162,
 * where sleeves meet body, so they must move with the outline.
 */
const tShirt: Drawing = (s) =>
  fill('M146 66q54 30 108 0l78 40l-30 70l-34 -14v184h-136v-184l-34 14l-30 -70z', s.colour, 'soft') +
  line('M146 66q54 42 108 0', tone(s.colour, -0.25), 7) +
  line('M132 162q6 -30 2 -52M268 162q-6 -30 -2 -52', tone(s.colour, -0.16), 3) +
  words(s.brand, 200, 190, 104, { size: 24, colour: s.accent });

/**
 * The hood must follow the body, and its dark opening must follow the hood, or the opening would
 * be covered.
 */
const hoodie: Drawing = (s) =>
  fill('M138 84l-58 40l-26 190l42 6l30 -130v154h148v-154l30 130l42 -6l-26 -190l-58 -40z', s.colour, 'soft') +
  fill('M138 86q0 -46 62 -46t62 46q-22 44 -62 44t-62 -44z', tone(s.colour, -0.16), 'soft') +
  fill('M160 84q4 -26 40 -26t40 26q-16 24 -40 24t-40 -24z', tone(s.colour, -0.5)) +
  line('M184 122v52M216 122v52', '#f4f4f2', 4) +
  fill('M150 262h100l16 56h-132z', tone(s.colour, -0.1), 'soft') +
  words(s.brand, 200, 226, 96, { size: 20, colour: s.accent });

/**
 * The sole starts at 274 and the upper ends at 284, so the overlap hides the seam. The brand has
 * only 50 units: ten letters of 0.58 each shrink it from 13 to about 8.6.
 */
const shoe: Drawing = (s) =>
  ground(200, 300, 350) +
  fill('M44 176q40 22 76 -20l30 -4q46 62 130 74q78 10 78 46v12h-314q-14 -60 0 -108z', s.colour, 'soft') +
  fill('M36 274h328q4 24 -16 24h-296q-18 0 -16 -24z', '#fafafa', 'down') +
  line('M154 172l34 -16M176 190l32 -20M200 206l30 -22', '#ffffff', 8) +
  fill('M70 242q70 12 130 -34l14 10q-50 54 -140 48z', s.accent, 'soft') +
  words(s.brand, 76, 218, 50, { size: 13, colour: inkOn(s.colour) });

/**
 * The collar's lower edge is a little wider than its top because it follows the slant of the
 * shaft. Laces sit 28 apart, below the collar.
 */
const boot: Drawing = (s) =>
  ground(200, 346, 290) +
  fill('M104 76h112l10 128q16 38 78 48q46 8 46 52v16h-254q-10 -120 8 -244z', s.colour, 'soft') +
  fill('M90 316h264v16q0 10 -10 10h-244q-10 0 -10 -10z', '#2a2d31', 'down') +
  [108, 136, 164, 192].map((y) => line(`M186 ${y}l34 -8`, s.accent, 6)).join('') +
  fill('M104 76h112l1 18h-114z', tone(s.colour, -0.25)) +
  words(s.brand, 140, 290, 60, { size: 14, colour: inkOn(s.colour) });

/**
 * The frame lies behind the basket. The accent bar comes last, as it covers most of the small gap
 * between the hood, ending at 188, and the basket, starting at 190.
 */
const pram: Drawing = (s) =>
  ground(200, 360, 290) +
  line('M282 96l52 -28M126 222l130 100M262 214l-110 104M270 128l14 88', '#4b5056', 9) +
  fill('M88 190h196q0 64 -70 64h-58q-68 0 -68 -64z', s.colour, 'soft') +
  fill('M88 188q0 -116 108 -116v116z', tone(s.colour, -0.16), 'soft') +
  line('M196 74q-50 30 -62 112', tone(s.colour, 0.2), 3) +
  [144, 268].map((x) => line(oval(x, 322, 30), '#2b2f34', 10) + fill(oval(x, 322, 9), STEEL)).join('') +
  fill(rect(96, 182, 190, 12, 6), s.accent, 'down');

/**
 * The straps end at 188 and 212 on height 248, under the buckle, which spans 184 to 216 and so
 * must be painted after them.
 */
const carSeat: Drawing = (s) =>
  ground(200, 354, 240) +
  fill('M114 66q86 -40 172 0q22 90 12 170h-196q-10 -80 12 -170z', s.colour, 'soft') +
  fill('M146 92q54 -24 108 0l8 132h-124z', s.accent, 'soft') +
  fill('M86 222h228q18 60 -10 120h-208q-28 -60 -10 -120z', s.colour, 'soft') +
  fill(rect(128, 232, 144, 72, 24), s.accent, 'soft') +
  line('M172 98l16 150M228 98l-16 150M200 250v40', '#2b2f34', 11) +
  fill(rect(184, 240, 32, 24, 7), '#c5312f', 'soft') +
  words(s.brand, 200, 328, 110, { size: 18, colour: inkOn(s.colour) });

/**
 * Mattress and pillow come first to be seen between the bars. The eleven bars start at 72 and the
 * last ends at 320, inside the posts; the rails cover their rounded ends.
 */
const cot: Drawing = (s) =>
  ground(200, 350, 330) +
  fill(rect(58, 244, 284, 34, 8), '#ffffff', 'down') +
  fill(rect(70, 218, 80, 34, 14), s.accent, 'soft') +
  [...Array(11).keys()].map((i) => fill(rect(72 + i * 24, 132, 8, 166, 4), s.colour, 'round')).join('') +
  fill(rect(42, 92, 18, 254, 6) + rect(340, 92, 18, 254, 6), s.colour, 'round') +
  fill(rect(48, 122, 304, 16, 6) + rect(48, 290, 304, 20, 6), s.colour, 'down');

/**
 * The milk is painted over the glass but stays 2 units inside its sides and bottom, so a rim of
 * glass remains. The brand is centred on 208, as the marks take up the left side.
 */
const babyBottle: Drawing = (s) =>
  ground(200, 362, 130) +
  fill('M184 60q16 -34 32 0l8 34h-48z', '#f2dfc2', 'round') +
  fill(rect(152, 92, 96, 36, 8), s.colour, 'round') +
  fill('M156 128h88l12 34v170q0 26 -26 26h-60q-26 0 -26 -26v-170z', '#e3eef3', 'glass') +
  fill('M146 214h108v118q0 24 -24 24h-60q-24 0 -24 -24z', '#ffffff', 'round') +
  [190, 222, 254, 286].map((y) => line(`M152 ${y}h20`, s.accent, 3)).join('') +
  words(s.brand, 208, 262, 80, { size: 17, colour: s.accent });

/**
 * The brand's base line at 196 keeps it above the front pocket, which starts at 220.
 */
const backpack: Drawing = (s) =>
  ground(200, 358, 230) +
  line('M174 66q26 -34 52 0', tone(s.colour, -0.3), 10) +
  fill('M112 140q0 -80 88 -80t88 80v190q0 26 -26 26h-124q-26 0 -26 -26z', s.colour, 'soft') +
  line('M126 150q74 -34 148 0', tone(s.colour, -0.35), 4) +
  fill(rect(130, 220, 140, 112, 18), tone(s.colour, 0.12), 'soft') +
  line('M142 246h116', tone(s.colour, -0.35), 4) +
  fill(rect(92, 210, 22, 104, 10) + rect(286, 210, 22, 104, 10), tone(s.colour, -0.14), 'soft') +
  words(s.brand, 200, 196, 110, { size: 24, colour: inkOn(s.colour) });

/**
 * The fork's outline runs up and down to cut three tines 8 wide with gaps of 6. Accent and brand
 * play no part here.
 */
const cutlery: Drawing = (s) =>
  ground(200, 362, 230) +
  fill('M112 40h8v84h6v-84h8v84h6v-84h8v96q0 22 -12 26v190q-6 12 -12 0v-190q-12 -4 -12 -26z', s.colour, 'round') +
  fill('M192 44q26 10 24 130h-10v178q-7 12 -14 0z', s.colour, 'round') +
  fill(oval(274, 88, 24, 42), s.colour, 'soft') +
  fill('M268 126h12l2 226q-8 12 -16 0z', s.colour, 'round');

/**
 * The tray covers the foot of hood and opening. It has the accent colour, so the ink is chosen for
 * the accent too.
 */
const litterTray: Drawing = (s) =>
  ground(200, 340, 310) +
  fill('M72 230q0 -142 128 -142t128 142z', s.colour, 'soft') +
  fill('M150 230q0 -80 50 -80t50 80z', tone(s.colour, -0.6)) +
  fill('M60 230h280l-20 92q-2 14 -18 14h-204q-16 0 -18 -14z', s.accent, 'down') +
  words(s.brand, 200, 292, 180, { size: 28, colour: inkOn(s.accent) });

/**
 * The oval lid hides the body's straight upper edge at 186 and reaches 2 units past it on both
 * sides.
 */
const ottoman: Drawing = (s) =>
  ground(200, 326, 300) +
  [96, 290].map((x) => fill(`M${x} 296h16l-4 28h-8z`, '#7a5232')).join('') +
  fill('M64 186h272v94q0 20 -20 20h-232q-20 0 -20 -20z', s.colour, 'round') +
  fill(oval(200, 184, 138, 40), tone(s.colour, 0.14), 'soft') +
  [130, 200, 270].map((x) => fill(oval(x, 182, 5, 3), tone(s.accent, -0.3))).join('') +
  line('M64 212q136 50 272 0', tone(s.colour, -0.2), 3);

/**
 * Without a type annotation the exact keys stay known to the compiler. Each key is the drawing's
 * own name, so renaming a drawing changes the key as well.
 */
export const HOME = {
  ottoman,
  backpack,
  cutlery,
  litterTray,
  couch,
  armchair,
  table,
  tvStand,
  bed,
  mattress,
  duvet,
  pillow,
  towels,
  pot,
  pan,
  plates,
  glasses,
  container,
  tShirt,
  hoodie,
  shoe,
  boot,
  pram,
  carSeat,
  cot,
  babyBottle,
};
