// npm run build [-- PLATFORM …]: production bundles for the browser, Android and iOS. Journeys, serve and bench share them.
import { execFileSync } from 'node:child_process';
import { createHash, randomUUID } from 'node:crypto';
import {
  existsSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  utimesSync,
  writeFileSync,
} from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { parseArgs } from 'node:util';
import { bin, expoEnv, inRoot, installMissing, load, runQuietly, workers } from './machine.mjs';

/** What is built: its folder, the start of its bundles' names, and all that goes into them. */
const app = {
  folder: '.',
  name: '',
  sources: [
    ...['src', 'assets', 'public', 'index.ts', 'babel.config.js', 'metro.config.js', 'tsconfig.json'],
    ...['app.json', 'app.config.js', 'react-native.config.js', 'package-lock.json', '.env', '.env.local'],
  ],
};
/** The one-screen app that the bench compares with. */
export const bareApp = { folder: 'bench/bare', name: 'bare-', sources: ['bench/bare', 'package-lock.json'] };

const kept = 3;

/** A short name for the state of all that goes into a bundle. */
function fingerprint(sources) {
  const hash = createHash('sha256');
  const add = (path) => {
    if (!existsSync(inRoot(path))) return;
    if (statSync(inRoot(path)).isDirectory()) {
      const names = readdirSync(inRoot(path)).filter((name) => name !== '.expo');
      for (const name of names.sort()) add(`${path}/${name}`);
    } else if (!/\.test\.(web\.)?tsx?$/.test(path)) {
      hash
        .update(`${path}\0`)
        .update(readFileSync(inRoot(path)))
        .update('\0');
    }
  };
  sources.forEach(add);
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
  return hash.update(JSON.stringify(settings.sort())).digest('hex').slice(0, 12);
}

/** The folder with a fresh bundle for `platform` ("web", "android" or "ios"), built only when there is none. */
export async function bundle(platform, { folder: project, name, sources } = app) {
  const kind = `${name}${platform}`;
  const folder = `dist/${kind}-${fingerprint(sources)}`;
  if (existsSync(inRoot(folder))) {
    utimesSync(inRoot(folder), new Date(), new Date());
    return inRoot(folder);
  }
  console.error(`Building the ${name && 'bare '}app for ${platform} …`);
  const draft = `dist/${randomUUID()}`;
  const output = ['--output-dir', inRoot(draft), '--max-workers', String(workers())];
  // Plain JavaScript, which the phones' walk can run; `bytecode` goes on from there.
  const plain = platform === 'web' ? [] : ['--no-bytecode', '--source-maps'];
  const args = [inRoot(bin.expo), 'export', '--platform', platform, ...plain, ...output];
  const result = await runQuietly(args, expoEnv, inRoot(project));
  if (!result.ok) {
    rmSync(inRoot(draft), { recursive: true, force: true });
    throw new Error(`The app does not build for ${platform}:\n${result.output.trim()}`);
  }
  if (platform === 'web' && project === app.folder) arrangeStart(draft);
  if (platform === 'web') {
    // Here, once, and not when several shops start to serve it at the same time.
    const { compressWeb } = await load('shop/web.ts');
    await compressWeb(inRoot(draft));
  }
  // Another command may have built the same meanwhile.
  if (existsSync(inRoot(folder))) rmSync(inRoot(draft), { recursive: true });
  else renameSync(inRoot(draft), inRoot(folder));
  forgetOld(kind);
  console.error(`Built in ${result.seconds.toFixed(0)} s`);
  return inRoot(folder);
}

/**
 * Lets the browser fetch the typefaces that the first screen waits for beside the program, not after it, and leaves the
 * code that only later pages share to `src/platform/importCode.js`.
 */
function arrangeStart(folder) {
  const file = inRoot(folder, 'index.html');
  const links = readdirSync(inRoot(folder, 'assets/assets/fonts'))
    .filter((name) => /^Quillon(Bold)?\./.test(name))
    .map((name) => `<link rel="preload" as="font" type="font/otf" crossorigin href="/assets/assets/fonts/${name}" />`);
  const page = readFileSync(file, 'utf8')
    .replace('</head>', `${links.join('')}</head>`)
    .replace(/<script (?=src="[^"]+__common-)/, '<script type="shared-code" ');
  writeFileSync(file, page);
}

const HERMES_COMPILERS = { darwin: 'osx-bin/hermesc', linux: 'linux64-bin/hermesc', win32: 'win64-bin/hermesc.exe' };

/** The file that a phone loads, compiled from the script in a bundle's folder. */
export function bytecode(folder) {
  const { fileMetadata } = JSON.parse(readFileSync(join(folder, 'metadata.json'), 'utf8'));
  const script = join(folder, Object.values(fileMetadata)[0].bundle);
  const file = script.replace(/\.js$/, '.hbc');
  if (existsSync(file)) return file;
  const compiler = inRoot('node_modules/hermes-compiler/hermesc', HERMES_COMPILERS[process.platform]);
  const draft = join(folder, randomUUID());
  // As a store's build: the line numbers lie in a map beside the bytecode, not in what a phone loads.
  execFileSync(compiler, ['-O', '-w', '-emit-binary', '-output-source-map', '-out', draft, script]);
  renameSync(`${draft}.map`, `${file}.map`);
  renameSync(draft, file);
  return file;
}

function forgetOld(kind) {
  const builds = readdirSync(inRoot('dist'))
    .filter((name) => name.startsWith(`${kind}-`))
    .map((name) => ({ path: inRoot('dist', name), time: statSync(inRoot('dist', name)).mtimeMs }))
    .sort((a, b) => b.time - a.time);
  for (const { path } of builds.slice(kept)) rmSync(path, { recursive: true, force: true });
}

/** Ends the command with a plain message when a build fails. */
export const bundleOrExit = (platform, project) =>
  bundle(platform, project).catch((error) => {
    console.error(error.message);
    process.exit(1);
  });

if (import.meta.url === pathToFileURL(process.argv[1]).href) {
  installMissing();
  const { values, positionals } = parseArgs({
    options: { 'no-bytecode': { type: 'boolean' } },
    allowPositionals: true,
  });
  for (const platform of positionals.length ? positionals : ['web', 'android', 'ios']) {
    const folder = await bundleOrExit(platform);
    if (platform !== 'web' && !values['no-bytecode']) bytecode(folder);
    console.log(`${platform}: ${folder}`);
  }
}
