// npm test: every check, then journeys in a browser and the phones' walk. With file names of journeys, those alone.
import { existsSync, readFileSync, rmSync } from 'node:fs';
import { spawnSync } from 'node:child_process';
import { needBrowser } from './browser.mjs';
import { bundleOrExit } from './build.mjs';
import { check } from './check.mjs';
import { bin, inRoot, installMissing, root, takeTurn, workers } from './machine.mjs';

installMissing();
const browser = needBrowser();
await takeTurn();

const asked = process.argv.slice(2);
const checks = asked.length ? { ok: true, passed: 0, failed: 0 } : await check();

// One after the other, before the walks would each ask for theirs.
if (asked.length === 0) for (const platform of ['android', 'ios']) await bundleOrExit(platform);

const env = {
  ...process.env,
  CHROMIUM_PATH: browser,
  WEB_BUILD: await bundleOrExit('web'),
  WORKERS: String(workers({ cores: 2, gigabytes: 2 })),
};
const report = inRoot('.cache/journeys.json');
rmSync(report, { force: true });
const { status } = spawnSync(process.execPath, [bin.playwright, 'test', ...asked], {
  cwd: root,
  env,
  stdio: 'inherit',
});
const { stats: journeys = { expected: 0, flaky: 0, unexpected: 0 }, suites: files = [] } = existsSync(report)
  ? JSON.parse(readFileSync(report, 'utf8'))
  : {};

const journeysOf = ({ specs = [], suites = [] }) => [...specs, ...suites.flatMap(journeysOf)];
for (const { file, line, title, tests } of files.flatMap(journeysOf)) {
  if (tests.some((test) => test.status === 'flaky'))
    console.log(`Passed only at a later try: ${file}:${line} ${title}`);
}

if (!checks.ok) console.log('\nThe checks before the journeys found faults: see ✘ above.');
console.log(
  `\n${checks.passed + journeys.expected + journeys.flaky} passed, ${checks.failed + journeys.unexpected} failed`,
);
process.exit(checks.ok && status === 0 ? 0 : 1);
