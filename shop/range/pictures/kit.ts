// A small drawing kit for product pictures: outlines as path texts, filled with a colour and a soft finish.

/** What a drawing gets to know about the product. */
export type Subject = {
  colour: string;
  accent: string;
  brand: string;
  title: string;
  size: string;
};

export type Drawing = (subject: Subject) => string;

const PALETTE: Record<string, string> = {
  white: '#f7f7f5',
  cream: '#f3e6c8',
  sand: '#d9c19a',
  beige: '#cdb896',
  yellow: '#f8c818',
  mustard: '#d99a1c',
  orange: '#ee7b1a',
  red: '#cf1f2e',
  maroon: '#7c1428',
  pink: '#ef8fb0',
  purple: '#6d3a91',
  navy: '#1b2f5b',
  blue: '#1f66b8',
  sky: '#69b6e3',
  teal: '#12837f',
  mint: '#a7dcc4',
  green: '#2e8b45',
  lime: '#93c840',
  olive: '#6f7336',
  forest: '#1d4d33',
  brown: '#7a4a28',
  chocolate: '#452a1d',
  wood: '#b98450',
  grey: '#8d939b',
  silver: '#c9ced3',
  charcoal: '#3a3f45',
  black: '#1c1e21',
  gold: '#c79a3b',
};

/** The value of a colour name; "#..." values pass through. */
export const colourOf = (name: string): string => {
  const value = name.startsWith('#') ? name : PALETTE[name.toLowerCase()];
  if (value === undefined) throw new Error(`No colour is called "${name}"`);
  return value;
};

const channels = (hex: string): number[] => [1, 3, 5].map((at) => parseInt(hex.slice(at, at + 2), 16));

/** Lighter for amounts above 0 (1 is white), darker below 0 (-1 is black). */
export const tone = (hex: string, amount: number): string =>
  `#${channels(hex)
    .map((value) => Math.round(value + ((amount > 0 ? 255 : 0) - value) * Math.abs(amount)))
    .map((value) => value.toString(16).padStart(2, '0'))
    .join('')}`;

/** Black or white, whichever can be read on the colour. */
export const inkOn = (hex: string): string => {
  const [red = 0, green = 0, blue = 0] = channels(hex);
  return red * 0.299 + green * 0.587 + blue * 0.114 > 150 ? '#1c1e21' : '#ffffff';
};

const stop = (at: number, colour: string, opacity: number): string =>
  `<stop offset="${at}" stop-color="${colour}" stop-opacity="${opacity}"/>`;

const gradient = (id: string, direction: string, stops: string): string =>
  `<linearGradient id="${id}" ${direction}>${stops}</linearGradient>`;

const ACROSS = 'x1="0" y1="0" x2="1" y2="0"';
const DOWN = 'x1="0" y1="0" x2="0" y2="1"';
const ASLANT = 'x1="0" y1="0" x2="1" y2="1"';

/** How light falls on a surface: laid over the colour. */
export type Finish = 'round' | 'soft' | 'gloss' | 'down' | 'glass';

const FINISHES: Record<Finish, string> = {
  round: gradient(
    'round',
    ACROSS,
    stop(0, '#000', 0.34) +
      stop(0.16, '#000', 0.04) +
      stop(0.3, '#fff', 0.34) +
      stop(0.5, '#fff', 0) +
      stop(0.82, '#000', 0.12) +
      stop(1, '#000', 0.38),
  ),
  soft: gradient('soft', ASLANT, stop(0, '#fff', 0.22) + stop(0.5, '#fff', 0) + stop(1, '#000', 0.2)),
  gloss: gradient(
    'gloss',
    ASLANT,
    stop(0, '#fff', 0.3) + stop(0.42, '#fff', 0.1) + stop(0.43, '#fff', 0) + stop(1, '#000', 0.12),
  ),
  down: gradient('down', DOWN, stop(0, '#fff', 0.22) + stop(0.45, '#fff', 0) + stop(1, '#000', 0.26)),
  glass: gradient(
    'glass',
    ACROSS,
    stop(0, '#000', 0.3) +
      stop(0.12, '#fff', 0.1) +
      stop(0.2, '#fff', 0.5) +
      stop(0.27, '#fff', 0.04) +
      stop(1, '#000', 0.3),
  ),
};

/** Only the gradients that a drawing uses. */
const definitionsFor = (drawing: string): string => {
  const used = (Object.keys(FINISHES) as Finish[]).filter((finish) => drawing.includes(`url(#${finish})`));
  return used.length ? `<defs>${used.map((finish) => FINISHES[finish]).join('')}</defs>` : '';
};

/** A whole picture as SVG text. */
export const picture = (width: number, height: number, viewBox: string, content: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${viewBox}">` +
  `${definitionsFor(content)}${content}</svg>`;

const n = (value: number): string => String(Math.round(value * 10) / 10);

export const rect = (x: number, y: number, width: number, height: number, radius = 0): string => {
  const r = Math.min(radius, width / 2, height / 2);
  if (r <= 0) return `M${n(x)} ${n(y)}h${n(width)}v${n(height)}h${n(-width)}z`;
  const arc = (dx: number, dy: number): string => `a${n(r)} ${n(r)} 0 0 1 ${n(dx)} ${n(dy)}`;
  return (
    `M${n(x + r)} ${n(y)}h${n(width - 2 * r)}${arc(r, r)}v${n(height - 2 * r)}${arc(-r, r)}` +
    `h${n(2 * r - width)}${arc(-r, -r)}v${n(2 * r - height)}${arc(r, -r)}z`
  );
};

export const oval = (cx: number, cy: number, rx: number, ry = rx): string =>
  `M${n(cx - rx)} ${n(cy)}a${n(rx)} ${n(ry)} 0 1 0 ${n(2 * rx)} 0a${n(rx)} ${n(ry)} 0 1 0 ${n(-2 * rx)} 0z`;

/** A filled outline, with a finish laid over it. */
export const fill = (outline: string, colour: string, finish?: Finish): string =>
  `<path d="${outline}" fill="${colour}"/>` + (finish ? `<path d="${outline}" fill="url(#${finish})"/>` : '');

export const line = (outline: string, colour: string, width: number): string =>
  `<path d="${outline}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

export const faded = (opacity: number, drawing: string): string => `<g opacity="${opacity}">${drawing}</g>`;

/** An outline inside another one becomes a hole. */
export const holed = (drawing: string): string => `<g fill-rule="evenodd">${drawing}</g>`;

export const moved = (x: number, y: number, drawing: string, scale = 1): string =>
  `<g transform="translate(${n(x)} ${n(y)})${scale === 1 ? '' : ` scale(${scale})`}">${drawing}</g>`;

export const turned = (degrees: number, x: number, y: number, drawing: string): string =>
  `<g transform="rotate(${degrees} ${n(x)} ${n(y)})">${drawing}</g>`;

/** The shadow on the ground under a thing. */
export const ground = (cx: number, y: number, width: number): string =>
  `<ellipse cx="${n(cx)}" cy="${n(y)}" rx="${n(width / 2)}" ry="${n(5 + width / 40)}" fill="#000" opacity="0.07"/>` +
  `<ellipse cx="${n(cx)}" cy="${n(y - 1)}" rx="${n(width / 2.3)}" ry="${n(3 + width / 70)}" fill="#000" opacity="0.13"/>`;

const escaped = (text: string): string =>
  text.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/>/g, '&gt;').replace(/"/g, '&quot;');

// About how wide letters are, as parts of the type size.
const widthOf = (text: string): number =>
  [...text].reduce((sum, letter) => {
    if (/[ilj.,'|!:;]/.test(letter)) return sum + 0.3;
    if (/[mwMW%@]/.test(letter)) return sum + 0.93;
    if (/[A-Z0-9&]/.test(letter)) return sum + 0.69;
    return sum + (letter === ' ' ? 0.29 : 0.58);
  }, 0);

/** The faces of labels, by the names under which they lie in `assets/fonts`. */
export const FONTS = { regular: 'Quillon', bold: 'QuillonBold', black: 'QuillonBlack' };

export type TextStyle = { size: number; colour: string; weight?: keyof typeof FONTS; anchor?: 'start' | 'middle' };

/** One line of text, smaller where it would not fit. `y` is its base line. */
export const words = (text: string, x: number, y: number, width: number, style: TextStyle): string => {
  if (!text) return '';
  const size = Math.min(style.size, width / widthOf(text));
  return (
    `<text x="${n(x)}" y="${n(y)}" font-family="${FONTS[style.weight ?? 'bold']}" font-size="${n(size)}" ` +
    `text-anchor="${style.anchor ?? 'middle'}" fill="${style.colour}">${escaped(text)}</text>`
  );
};

/** A name cut into at most `most` lines of about equal length. */
export const linesOf = (text: string, most: number): string[] => {
  const parts = text.split(' ');
  const target = text.length / Math.min(most, Math.ceil(text.length / 11));
  const lines: string[] = [];
  for (const part of parts) {
    const last = lines[lines.length - 1];
    if (last !== undefined && (lines.length === most || last.length + part.length / 2 < target)) {
      lines[lines.length - 1] = `${last} ${part}`;
    } else {
      lines.push(part);
    }
  }
  return lines;
};

/** Brand, name and size, printed one under the other in a field of a pack. */
export const print = (
  subject: Subject,
  field: { x: number; y: number; width: number; height: number },
  on: string,
  brandOn = on,
): string => {
  const middle = field.x + field.width / 2;
  const title = linesOf(subject.title, field.height > 100 ? 3 : 2);
  const unit = field.height / (2.3 + title.length + (subject.size ? 1.2 : 0));
  const big = Math.min(unit * 1.5, field.width / 3.2);
  const small = Math.min(unit * 0.86, field.width / 6);
  let y = field.y + unit * 1.45;
  let text = words(subject.brand, middle, y, field.width, { size: big, colour: inkOn(brandOn), weight: 'black' });
  y += unit * 0.35;
  for (const row of title) {
    y += unit * 0.98;
    text += words(row, middle, y, field.width, { size: small, colour: inkOn(on), weight: 'bold' });
  }
  if (subject.size) {
    y += unit * 1.25;
    text += words(subject.size, middle, y, field.width * 0.7, {
      size: small * 0.9,
      colour: inkOn(on),
      weight: 'regular',
    });
  }
  return text;
};
