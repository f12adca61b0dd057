// npm run bench: what a shopper with a mid-range phone waits and pays for, beside a bare one-screen app.
import { statSync } from 'node:fs';
import { needBrowser } from './browser.mjs';
import { bareApp, bundleOrExit, bytecode } from './build.mjs';
import { firstLoadModules } from './firstLoad.mjs';
import { installMissing, load } from './machine.mjs';

// Builds two web apps, measures both in one browser, and collects each figure as a row of text
// cells ending in a mark. The rows become a table once all measuring is over, and those marks
// alone decide the exit code. Packages are installed first because `load` needs one to read the
// TypeScript measurements.
installMissing();
const executablePath = needBrowser();
const { measureFirstVisit, measureLoad } = await load('bench/load.ts');
const { LISTS, measureBareList, measureTiles } = await load('bench/tiles.ts');

const app = { executablePath, webDir: await bundleOrExit('web') };
const bare = { executablePath, webDir: await bundleOrExit('web', bareApp) };

const kilobytes = (bytes) => `${Math.round(bytes / 1000)} kB`;
const megabytes = (bytes) => `${(bytes / 1e6).toFixed(1)} MB`;
const seconds = (time) => (time === undefined ? 'shows no product' : `${(time / 1000).toFixed(2)} s`);
/**
 * Sorts a copy, so the caller's order stays. Of three figures it takes index 1; of an even number,
 * the upper of the middle two.
 */
const middle = (figures) => figures.toSorted((a, b) => a - b)[Math.floor(figures.length / 2)];

const rows = [['', 'line', 'Telvo', 'bare app', '']];
const mark = (isInside) => (isInside ? '✔' : '✘');

/** A size or a count, which is the same on every machine. */
function atMost(title, most, written, own, bares) {
  rows.push([title, written(most), written(own), bares === undefined ? '' : written(bares), mark(own <= most)]);
}

/** A time says as much of the machine as of the app: its line is a multiple of the bare app's. */
function timesBare(title, most, own, bares) {
  // The unrounded ratio is judged: 4.04 prints as 4.0 but fails a line of 4. An undefined time
  // makes it NaN, which fails too.
  const ratio = own / bares;
  rows.push([title, `${most} × bare`, `${seconds(own)}, ${ratio.toFixed(1)} ×`, seconds(bares), mark(ratio <= most)]);
}

/**
 * One after the other, so that the two measurements don't compete for the processor.
 */
const [own, bares] = [await measureLoad(app), await measureLoad(bare)];
const bytecodeOf = async (project) => statSync(bytecode(await bundleOrExit('android', project))).size;
atMost('first load, first run done', 430_000, kilobytes, own.bytes, bares.bytes);
atMost("a first visit, until the first run's page shows", 700_000, kilobytes, await measureFirstVisit(app));
timesBare("empty cache to a product's picture and price", 4, own.time, bares.time);
timesBare('the same, processor slowed 4 times', 4, own.slowedTime, bares.slowedTime);
atMost('Android bytecode', 7_000_000, megabytes, await bytecodeOf(), await bytecodeOf(bareApp));

for (const list of Object.keys(LISTS)) {
  // By turns, so that whatever else the machine does meets both.
  const scrolls = [];
  while (scrolls.length < 3) {
    const tiles = await measureTiles(app, list);
    // The bare list needs `same` from the app's run, so the app goes first in each turn.
    scrolls.push({ ...tiles, bareWork: (await measureBareList(bare, tiles.same)).work });
  }
  const all = (name) => scrolls.map((scroll) => scroll[name]);
  // Times take the median, which one disturbed run can't move; the counts below take their worst
  // run.
  timesBare(`main thread's work, scrolling 1,000 products in ${list}`, 2, middle(all('work')), middle(all('bareWork')));
  atMost('tiles mounted in that list', 60, String, Math.max(...all('mounted')));
  atMost('tiles drawn again for a heart', 1, String, Math.max(...all('redrawn')));
}

/**
 * Every cell must be a string, since its `length` sets the column's width; hence `String` as the
 * writer of counts.
 */
const widths = rows[0].map((_, column) => Math.max(...rows.map((row) => row[column].length)));
const line = (cells) => `| ${cells.map((cell, column) => cell.padEnd(widths[column])).join(' | ')} |`;
console.log([line(rows[0]), line(widths.map((width) => '-'.repeat(width))), ...rows.slice(1).map(line)].join('\n'));

const modules = (await firstLoadModules()).filter(([, bytes]) => bytes >= 10_000);
console.log('\nWhat the first load holds, before compression:');
console.log(modules.map(([name, bytes]) => `${kilobytes(bytes).padStart(8)}  ${name}`).join('\n'));
// `includes` on a row compares whole cells, so one ✘ gives exit code 1.
process.exit(rows.some((row) => row.includes(mark(false))) ? 1 : 0);
