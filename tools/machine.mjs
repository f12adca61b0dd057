// What the commands need of the machine: packages, workers, ports, turns, child processes.
import { spawn, spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { createServer } from 'node:net';
import { availableParallelism, freemem, tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';

export const root = fileURLToPath(new URL('..', import.meta.url));
export const inRoot = (...path) => join(root, ...path);
/** The script behind a package's command, to be run by node itself. */
export const bin = {
  depcruise: 'node_modules/dependency-cruiser/bin/dependency-cruise.mjs',
  eslint: 'node_modules/eslint/bin/eslint.js',
  expo: 'node_modules/expo/bin/cli',
  jest: 'node_modules/jest/bin/jest.js',
  playwright: 'node_modules/@playwright/test/cli.js',
  tsc: 'node_modules/typescript/bin/tsc',
  tsx: 'node_modules/tsx/dist/cli.mjs',
};

/** With these Expo asks no question and fetches nothing. */
export const expoEnv = {
  BROWSER: 'none',
  EXPO_NO_TELEMETRY: '1',
  EXPO_OFFLINE: '1',
  EXPO_UNSTABLE_HEADLESS: '1',
};

/** How many things to run at once: WORKERS, else as many as find the cores and free memory that each needs. */
export function workers({ cores = 1, gigabytes = 1.5 } = {}) {
  const asked = Number(process.env.WORKERS);
  if (asked >= 1) return Math.floor(asked);
  return Math.max(1, Math.floor(Math.min(availableParallelism() / cores, freemem() / 2 ** 30 / gigabytes)));
}

/** Installs the packages when one that the lock file names is missing or has another version. */
export function installMissing() {
  const packagesOf = (file) =>
    existsSync(inRoot(file)) ? JSON.parse(readFileSync(inRoot(file), 'utf8')).packages : {};
  const installed = packagesOf('node_modules/.package-lock.json');
  const missing = Object.entries(packagesOf('package-lock.json')).some(
    ([path, { version, optional }]) => path && !optional && installed[path]?.version !== version,
  );
  if (!missing) return;
  console.log('Installing packages …');
  // With most packages there, adding the missing ones is faster than a clean start.
  const how = existsSync(inRoot('node_modules')) ? ['install', '--no-save'] : ['ci'];
  const { status } = spawnSync('npm', [...how, '--no-audit', '--no-fund', '--loglevel=error'], {
    cwd: root,
    stdio: ['ignore', 'inherit', 'inherit'],
    shell: process.platform === 'win32',
  });
  if (status !== 0) process.exit(status ?? 1);
}

/** Loads a TypeScript file of the project. Its loader is a package, so not before `installMissing`. */
export async function load(path) {
  const { tsImport } = await import('tsx/esm/api');
  return tsImport(pathToFileURL(inRoot(path)).href, import.meta.url);
}

/** The first free port from `port` on. */
export const freePort = (port) =>
  new Promise((found) => {
    const server = createServer().once('error', () => found(freePort(port + 1)));
    server.listen(port, () => server.close(() => found(port)));
  });

/**
 * Waits until fewer than two full runs go on this machine, whatever folder they run in.
 * `flock` holds the turn as long as this process lives: its end closes the child's input, however it ended.
 */
export async function takeTurn() {
  const taken = 75;
  const tryTurn = (number) =>
    new Promise((done) => {
      const file = join(tmpdir(), `telvo-run-${number}.lock`);
      const child = spawn('flock', ['-n', '-E', String(taken), file, 'sh', '-c', 'echo mine; cat'], {
        stdio: ['pipe', 'pipe', 'ignore'],
      });
      child.stdout.once('data', () => {
        for (const handle of [child, child.stdin, child.stdout]) handle.unref();
        done(true);
      });
      // Without flock (macOS, Windows) nobody waits.
      child.once('error', () => done(true));
      child.once('exit', (code) => done(code !== taken));
    });
  for (let round = 0; !((await tryTurn(1)) || (await tryTurn(2))); round++) {
    if (round === 0) console.log('Two other runs go on this machine: waiting for one to end …');
    await new Promise((wake) => setTimeout(wake, 500));
  }
}

/** npm's own end does not reach the script behind the shell that it starts: look whether that shell still lives. */
export function endWithNpm() {
  const shell = process.ppid;
  const look = () => process.ppid !== shell && process.kill(process.pid, 'SIGTERM');
  if (process.env.npm_lifecycle_event) setInterval(look, 300).unref();
}

/** Runs a node script of a package and keeps what it prints. */
export const runQuietly = (args, env = {}, cwd = root) =>
  new Promise((done) => {
    const started = Date.now();
    const child = spawn(process.execPath, args, {
      cwd,
      env: { ...process.env, ...env },
      stdio: ['ignore', 'pipe', 'pipe'],
    });
    let output = '';
    for (const stream of [child.stdout, child.stderr]) stream.on('data', (text) => (output += text));
    child.on('close', (code) => done({ ok: code === 0, output, seconds: (Date.now() - started) / 1000 }));
  });
