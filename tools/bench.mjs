// npm run bench: what a shopper with a mid-range phone waits and pays for, beside a bare one-screen app.
import { statSync } from 'node:fs';
import { needBrowser } from './browser.mjs';
import { bareApp, bundleOrExit, bytecode } from './build.mjs';
import { firstLoadModules } from './firstLoad.mjs';
import { installMissing, load } from './machine.mjs';

installMissing();
const executablePath = needBrowser();
const { measureLoad } = await load('bench/load.ts');
const { LISTS, measureTiles } = await load('bench/tiles.ts');

const figures = [];
for (const project of [undefined, bareApp]) {
  const load = await measureLoad({ executablePath, webDir: await bundleOrExit('web', project) });
  figures.push({ ...load, bytecode: statSync(bytecode(await bundleOrExit('android', project))).size });
}

const kilobytes = (bytes) => `${Math.round(bytes / 1000)} kB`;
const megabytes = (bytes) => `${(bytes / 1e6).toFixed(1)} MB`;
const seconds = (time) => (time === undefined ? 'shows no product yet' : `${(time / 1000).toFixed(2)} s`);

/** Of several scrolls the middle one, as for the visits above: a single one says more of the machine than of the list. */
async function tileRows(list) {
  const webDir = await bundleOrExit('web');
  const scrolls = [];
  while (scrolls.length < 5) scrolls.push(await measureTiles({ executablePath, webDir, list }));
  const most = (name) => Math.max(...scrolls.map((scroll) => scroll[name]));
  const frames = scrolls.map(({ frame }) => Math.round(frame)).sort((a, b) => a - b);
  return [
    [
      `1,000 products in ${list}, slowed 4 times`,
      '60 mounted, 95 of 100 frames in 50 ms',
      `${most('mounted')} mounted, in ${frames[2]} ms (${frames[0]} to ${frames[4]})`,
      '',
    ],
    ['one heart tapped in that list', '1 tile draws again', `${most('redrawn')} drawn again`, ''],
  ];
}

const tiles = [];
for (const list of Object.keys(LISTS)) tiles.push(...(await tileRows(list)));

const rows = [
  ['', 'line', 'Telvo', 'bare app'],
  ['first load in the browser, compressed', '700 kB', ...figures.map(({ bytes }) => kilobytes(bytes))],
  ["empty cache to a product's picture and price", '1 s', ...figures.map(({ time }) => seconds(time))],
  ['the same, processor slowed 4 times', '3.5 s', ...figures.map(({ slowedTime }) => seconds(slowedTime))],
  ['Android bytecode', '8 MB', ...figures.map(({ bytecode }) => megabytes(bytecode))],
  ...tiles,
];
const widths = rows[0].map((_, column) => Math.max(...rows.map((row) => row[column].length)));
const line = (cells) => `| ${cells.map((cell, column) => cell.padEnd(widths[column])).join(' | ')} |`;
console.log([line(rows[0]), line(widths.map((width) => '-'.repeat(width))), ...rows.slice(1).map(line)].join('\n'));

const modules = (await firstLoadModules()).filter(([, bytes]) => bytes >= 10_000);
console.log('\nWhat the first load holds, before compression:');
console.log(modules.map(([name, bytes]) => `${kilobytes(bytes).padStart(8)}  ${name}`).join('\n'));
process.exit(0);
