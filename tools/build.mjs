// npm run build: production bundles for the browser, Android and iOS. Journeys, serve and bench share the browser's.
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
import { pathToFileURL } from 'node:url';
import { bin, expoEnv, inRoot, installMissing, runQuietly, workers } from './machine.mjs';

const sources = [
  'src',
  'assets',
  'public',
  'index.ts',
  'app.json',
  'babel.config.js',
  'metro.config.js',
  'tsconfig.json',
  'package-lock.json',
  '.env',
  '.env.local',
];
const kept = 3;

/** A short name for the state of all that goes into a bundle. */
function fingerprint() {
  const hash = createHash('sha256');
  const add = (path) => {
    if (!existsSync(inRoot(path))) return;
    if (statSync(inRoot(path)).isDirectory()) {
      for (const name of readdirSync(inRoot(path)).sort()) add(`${path}/${name}`);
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
export async function bundle(platform) {
  const folder = `dist/${platform}-${fingerprint()}`;
  if (existsSync(inRoot(folder))) {
    utimesSync(inRoot(folder), new Date(), new Date());
    return inRoot(folder);
  }
  console.error(`Building the app for ${platform} …`);
  const draft = `dist/${randomUUID()}`;
  const args = [bin.expo, 'export', '--platform', platform, '--output-dir', draft, '--max-workers', String(workers())];
  const { ok, output, seconds } = await runQuietly(args, expoEnv);
  if (!ok) {
    rmSync(inRoot(draft), { recursive: true, force: true });
    throw new Error(`The app does not build for ${platform}:\n${output.trim()}`);
  }
  if (platform === 'web') preloadTypefaces(draft);
  // Another command may have built the same meanwhile.
  if (existsSync(inRoot(folder))) rmSync(inRoot(draft), { recursive: true });
  else renameSync(inRoot(draft), inRoot(folder));
  forgetOld(platform);
  console.error(`Built in ${seconds.toFixed(0)} s`);
  return inRoot(folder);
}

/** Lets the browser fetch the typefaces that the first screen waits for beside the program, not after it. */
function preloadTypefaces(folder) {
  const page = inRoot(folder, 'index.html');
  const links = readdirSync(inRoot(folder, 'assets/assets/fonts'))
    .filter((name) => /^Quillon(Bold)?\./.test(name))
    .map((name) => `<link rel="preload" as="font" type="font/otf" crossorigin href="/assets/assets/fonts/${name}" />`);
  writeFileSync(page, readFileSync(page, 'utf8').replace('</head>', `${links.join('')}</head>`));
}

function forgetOld(platform) {
  const builds = readdirSync(inRoot('dist'))
    .filter((name) => name.startsWith(`${platform}-`))
    .map((name) => ({ path: inRoot('dist', name), time: statSync(inRoot('dist', name)).mtimeMs }))
    .sort((a, b) => b.time - a.time);
  for (const { path } of builds.slice(kept)) rmSync(path, { recursive: true, force: true });
}

/** Ends the command with a plain message when a build fails. */
export const bundleOrExit = (platform) =>
  bundle(platform).catch((error) => {
    console.error(error.message);
    process.exit(1);
  });

if (import.meta.url === pathToFileURL(process.argv[1]).href) {
  installMissing();
  for (const platform of ['web', 'android', 'ios']) console.log(`${platform}: ${await bundleOrExit(platform)}`);
}
