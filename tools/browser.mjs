// Finds Chrome or Chromium for journeys and measurements.
import { spawnSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

/**
 * Searches by looking at files, without starting any browser. An explicit path wins over the PATH
 * folders, and those over the usual places. `needBrowser` may install one between two such
 * searches, and either returns a path or ends the process.
 */
const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome', 'chrome.exe'];
/**
 * Windows' folder variables are unset elsewhere, and `join` throws on undefined, so those are
 * dropped first.
 */
const usualPlaces = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  ...[process.env.PROGRAMFILES, process.env['PROGRAMFILES(X86)'], process.env.LOCALAPPDATA]
    .filter(Boolean)
    .map((folder) => join(folder, 'Google/Chrome/Application/chrome.exe')),
];

function isProgram(path) {
  // `accessSync` returns nothing and throws on failure, so getting past it is the answer.
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

const onPath = (program) =>
  (process.env.PATH ?? '')
    .split(delimiter)
    .map((folder) => join(folder, program))
    .find(isProgram);

/** The browser's program: CHROMIUM_PATH, else what the machine has. */
const installedBrowser = () =>
  process.env.CHROMIUM_PATH ?? names.map(onPath).find(Boolean) ?? usualPlaces.find(isProgram);

/** The same, after installing Debian's where this process may; else ends with what to type. */
export function needBrowser() {
  // Windows has no `getuid`, so the optional call gives undefined and nothing is installed there.
  const mayInstall = process.getuid?.() === 0 && onPath('apt-get');
  if (!installedBrowser() && mayInstall) {
    console.log('Installing Chromium …');
    const apt = (...args) =>
      spawnSync('apt-get', ['-qq', ...args], {
        env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
        stdio: ['ignore', 'ignore', 'inherit'],
      });
    apt('update');
    apt('install', '-y', '--no-install-recommends', 'chromium');
  }
  // Neither exit status of apt is read; this second search shows whether the install worked.
  const browser = installedBrowser();
  // CHROMIUM_PATH comes back unchecked from the search, so it is tested here.
  if (browser && isProgram(browser)) return browser;
  console.error(
    browser
      ? `CHROMIUM_PATH names no program: ${browser}`
      : 'The journeys need Chrome or Chromium. Install it (Debian: sudo apt-get install chromium), or set CHROMIUM_PATH.',
  );
  process.exit(1);
}
