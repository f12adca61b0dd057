// npm run check [-- ROOM …]: types, lint, import rules, unit and service tests. With rooms, lint and tests of those alone.
import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';
import { pathToFileURL } from 'node:url';
import { bin, inRoot, installMissing, runQuietly, takeTurn, workers } from './machine.mjs';

const cruised = ['src', 'shop', 'tools', 'journeys', 'bench', 'index.ts'];
const testReport = '.cache/jest.json';

const sourcesOf = (room) =>
  [`src/${room}`, `src/app/${room}`, `shop/${room}`, `shop/${room}.ts`, room].filter((path) =>
    existsSync(inRoot(path)),
  );

/** Runs every check, prints what is wrong, and says how many tests passed and failed. */
export async function check(rooms = []) {
  const paths = rooms.flatMap((room) => {
    const found = sourcesOf(room);
    if (found.length === 0) {
      console.log(`There is no room "${room}" in src, src/app or shop.`);
      process.exit(1);
    }
    return found;
  });
  mkdirSync(inRoot('.cache'), { recursive: true });
  rmSync(inRoot(testReport), { force: true });

  const atOnce = workers();
  const importRules = [bin.depcruise, ...cruised.filter((path) => existsSync(inRoot(path))), '-T', 'err-long'];
  // A test's app may go on asking for its shop, which has closed; the run must still end.
  const tests = [
    '--passWithNoTests',
    '--forceExit',
    '--silent=false',
    '--json',
    `--outputFile=${testReport}`,
    ...paths,
  ];
  const waiting = [
    ['tests', [bin.jest, `--maxWorkers=${Math.max(1, Math.ceil(atOnce / 2))}`, ...tests]],
    ['lint', [bin.eslint, '--cache', '--cache-location', '.cache/eslint', ...(paths.length ? paths : ['.'])]],
    ['types', [bin.tsc, '--noEmit']],
    ['types, browser', [bin.tsc, '--noEmit', '-p', 'tsconfig.web.json']],
    ['import rules', importRules, { PLATFORM: 'native' }],
    ['import rules, browser', importRules],
  ];

  let failed = false;
  const said = new Set();
  const work = async () => {
    for (let next = waiting.shift(); next; next = waiting.shift()) {
      const [title, args, env] = next;
      const { ok, output, seconds } = await runQuietly(args, { FORCE_COLOR: process.stdout.isTTY ? '1' : '0', ...env });
      console.log(`${ok ? '✔' : '✘'} ${title} (${seconds.toFixed(1)} s)`);
      // Both passes of types and import rules mostly find the same.
      const complaint = withoutJson(output).trim();
      if (!ok) console.log(said.has(complaint) ? '  the same as above' : `\n${complaint}\n`);
      said.add(complaint);
      failed ||= !ok;
    }
  };
  await Promise.all(Array.from({ length: atOnce }, work));

  const report = existsSync(inRoot(testReport)) ? JSON.parse(readFileSync(inRoot(testReport), 'utf8')) : {};
  // A test file that could not even start holds no failed test, yet counts as one.
  const testsFailed = (report.numFailedTests ?? 0) + (report.numRuntimeErrorTestSuites ?? 0);
  return { ok: !failed, passed: report.numPassedTests ?? 0, failed: testsFailed };
}

const withoutJson = (output) =>
  output
    .split('\n')
    .filter((line) => !line.startsWith('{"num') && !line.startsWith('Test results written to:'))
    .join('\n');

if (import.meta.url === pathToFileURL(process.argv[1]).href) {
  installMissing();
  await takeTurn();
  const { ok, passed, failed } = await check(process.argv.slice(2));
  console.log(`${passed} tests passed, ${failed} failed${ok ? '' : '; see ✘ above'}`);
  process.exit(ok ? 0 : 1);
}
