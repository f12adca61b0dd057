// Makes what the app packages from the drawings in this folder (see README.md):
//   icons/*.svg     -> src/ui/icons/drawings.ts, paths as data
//   pictures/**.svg -> assets/images/**.png, those in pictures/shop -> shop/pictures
// `<use href="#name">` puts in a shared piece of motifs.svg.
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import sharp from 'sharp';
import { optimize } from 'svgo';
import svgpath from 'svgpath';

const here = dirname(fileURLToPath(import.meta.url));
const root = join(here, '..');
const only = process.argv[2];

const motifs = new Map(
  [...readFileSync(join(here, 'motifs.svg'), 'utf8').matchAll(/<g id="([^"]+)">([\s\S]*?)\n  <\/g>/g)].map((m) => [
    m[1],
    m[2],
  ]),
);
const read = (file) => {
  let svg = readFileSync(join(here, file), 'utf8');
  while (svg.includes('<use ')) {
    svg = svg.replace(/<use href="#([^"]+)"([^>]*)\/>/g, (_, id, attributes) => {
      if (!motifs.has(id)) throw new Error(`${file}: no motif "${id}"`);
      return `<g${attributes}>${motifs.get(id)}</g>`;
    });
  }
  return svg;
};

const attributesOf = (tag) => Object.fromEntries([...tag.matchAll(/([\w-]+)="([^"]*)"/g)].map((m) => [m[1], m[2]]));

/** Rectangles with round corners, which the optimiser leaves as they are. */
const roundedToPath = (svg) =>
  svg.replace(/<rect [^>]*\/>/g, (tag) => {
    const { x = 0, y = 0, width, height, rx, ...rest } = attributesOf(tag);
    if (!rx) return tag;
    const [w, h, r] = [width - 2 * rx, height - 2 * rx, Number(rx)];
    const arc = (dx, dy) => `a${r} ${r} 0 0 1 ${dx} ${dy}`;
    const d = `M${Number(x) + r} ${y}h${w}${arc(r, r)}v${h}${arc(-r, r)}h${-w}${arc(-r, -r)}v${-h}${arc(r, -r)}z`;
    delete rest.ry;
    return `<path d="${d}"${Object.entries(rest)
      .map(([name, value]) => ` ${name}="${value}"`)
      .join('')}/>`;
  });

const shapesToPaths = { plugins: [{ name: 'convertShapeToPath', params: { convertArcs: true } }] };
const shorten = (d) => {
  const plugins = [{ name: 'convertPathData', params: { floatPrecision: 2 } }];
  return attributesOf(optimize(`<svg><path d="${d}"/></svg>`, { plugins }).data).d;
};

/** One drawing: its size, own colour and layers; a layer is [path, fill, stroke, stroke width]. */
function drawingOf(file) {
  const { data } = optimize(roundedToPath(read(file)), shapesToPaths);
  const layers = [];
  const open = [];
  let top;
  for (const [tag] of data.replace(/<!--[\s\S]*?-->/g, '').matchAll(/<[^>]+>/g)) {
    if (tag.startsWith('</')) {
      open.pop();
      continue;
    }
    const own = attributesOf(tag);
    const outer = open.at(-1);
    const attributes = { ...outer, ...own, transform: [outer?.transform, own.transform].filter(Boolean).join(' ') };
    top ??= attributes;
    if (tag.startsWith('<path')) {
      const scale = [...attributes.transform.matchAll(/scale\(([^)]+)\)/g)].reduce((all, m) => all * Number(m[1]), 1);
      const d = svgpath(attributes.d).transform(attributes.transform).abs().round(2).toString();
      const fill = attributes.fill ?? '#000';
      const stroke = attributes.stroke ?? 'none';
      const width = stroke === 'none' ? 0 : Number((Number(attributes['stroke-width'] ?? 1) * scale).toFixed(2));
      const below = layers.at(-1);
      // Lines of one look are one path.
      if (below && fill === 'none' && below.slice(1).join() === [fill, stroke, width].join()) below[0] += d;
      else layers.push([d, fill, stroke, width]);
    }
    if (!tag.endsWith('/>')) open.push(attributes);
  }
  for (const layer of layers) layer[0] = shorten(layer[0]);
  return { width: Number(top.width), height: Number(top.height), viewBox: top.viewBox, color: top.color, layers };
}

const paint = (value) => (value === 'none' ? 0 : value === 'currentColor' ? 1 : value);

function makeIcons() {
  const rows = readdirSync(join(here, 'icons'))
    .filter((file) => file.endsWith('.svg'))
    .map((file) => {
      const { width, height, viewBox, color, layers } = drawingOf(join('icons', file));
      const [first] = layers;
      const isLine = layers.length === 1 && first[1] === 'none' && first[2] === 'currentColor' && first[3] === 2;
      const plain = isLine && viewBox === '0 0 24 24' && width === 24 && !color;
      const data = plain
        ? first[0]
        : {
            size: [width, height],
            ...(viewBox !== `0 0 ${width} ${height}` && { viewBox }),
            ...(color && { color }),
            layers: layers.map(([d, fill, stroke, strokeWidth]) =>
              stroke === 'none' ? [d, paint(fill)] : [d, paint(fill), paint(stroke), strokeWidth],
            ),
          };
      return `  ${JSON.stringify(basename(file, '.svg'))}: ${JSON.stringify(data)},\n`;
    });
  writeFileSync(
    join(root, 'src/ui/icons/drawings.ts'),
    `// Made by artwork/make.mjs from the drawings beside it: change those.\n` +
      `import type { Drawing } from './icon';\n\nexport const drawings = {\n${rows.join('')}} satisfies Record<string, Drawing>;\n`,
  );
  console.log(`${rows.length} icons`);
}

async function makePictures() {
  const files = readdirSync(join(here, 'pictures'), { recursive: true }).filter((file) => file.endsWith('.svg'));
  let bytes = 0;
  for (const file of files) {
    if (only && !file.includes(only)) continue;
    const picture = file.replace(/\.svg$/, '.png');
    const target = join(
      root,
      file.startsWith('shop/') ? picture.replace('/', '/pictures/') : join('assets/images', picture),
    );
    mkdirSync(dirname(target), { recursive: true });
    const svg = read(join('pictures', file));
    const pixels = Number(/data-pixels="(\d)"/.exec(svg)?.[1] ?? 3);
    const png = await sharp(Buffer.from(svg), { density: 72 * pixels })
      .png({ palette: true, colours: 64, effort: 10, compressionLevel: 9 })
      .toBuffer();
    writeFileSync(target, png);
    bytes += png.length;
  }
  console.log(`${files.length} pictures, ${Math.round(bytes / 1024)} kB`);
}

makeIcons();
await makePictures();
