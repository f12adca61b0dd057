import { execFileSync } from 'node:child_process';
import { copyFileSync, mkdtempSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from '@playwright/test';
import { ROOT } from './bundle';

const CONFIGURATION = [
  ...['app.json', 'app.config.js', 'firebase.json', 'firebaseFiles.js', 'package.json', 'react-native.config.js'],
];
const FIREBASE_FILES = {
  'google-services.json': '{}',
  'GoogleService-Info.plist': '<plist version="1.0"><dict></dict></plist>',
};

/** Makes both projects from a copy of the configuration, and tells what is in them. Nothing is compiled. */
function prebuild(settings: Record<string, string>, files: Record<string, string> = {}) {
  const folder = mkdtempSync(join(tmpdir(), 'telvo-projects-'));
  const machine = Object.entries(process.env).filter(([name]) => !name.startsWith('EXPO_PUBLIC_'));
  const env = { ...Object.fromEntries(machine), ...settings, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' };
  const run = (script: string, ...args: string[]) =>
    String(
      execFileSync(process.execPath, [join(ROOT, script), ...args], { cwd: folder, env: env as never, stdio: 'pipe' }),
    );
  const read = (file: string) => readFileSync(join(folder, file), 'utf8');
  const firebaseOn = (platform: string) => {
    const told = run('node_modules/expo/bin/autolinking', 'react-native-config', '--platform', platform, '--json');
    return Object.keys(JSON.parse(told).dependencies).filter((name) => name.startsWith('@react-native-firebase/'));
  };
  try {
    for (const file of CONFIGURATION) copyFileSync(join(ROOT, file), join(folder, file));
    for (const name of ['assets', 'node_modules']) symlinkSync(join(ROOT, name), join(folder, name), 'junction');
    for (const [name, text] of Object.entries(files)) writeFileSync(join(folder, name), text);
    run('node_modules/expo/bin/cli', 'prebuild', '--no-install');
    return {
      changed: CONFIGURATION.filter((file) => read(file) !== readFileSync(join(ROOT, file), 'utf8')),
      linked: { android: firebaseOn('android'), ios: firebaseOn('ios') },
      android: ['build.gradle', 'src/main/AndroidManifest.xml'].map((file) => read(`android/app/${file}`)).join(''),
      ios: ['Podfile.properties.json', 'Telvo.xcodeproj/project.pbxproj']
        .concat(['AppDelegate.swift', 'Info.plist', 'Telvo.entitlements'].map((file) => `Telvo/${file}`))
        .map((file) => read(`ios/${file}`))
        .join(''),
    };
  } finally {
    rmSync(folder, { recursive: true });
  }
}

const all = (text: string, pattern: RegExp) => [...text.matchAll(pattern)].map(([, found]) => found).sort();

test.slow();

test("a fresh clone's projects have the default id, no Firebase, and ask only for what the app uses", () => {
  const { changed, linked, android, ios } = prebuild({});
  expect(changed).toEqual([]);
  expect(linked).toEqual({ android: [], ios: [] });
  expect(android).toContain("applicationId 'example.telvo.app'");
  expect(android).toContain('usesCleartextTraffic="true"');
  expect(android).not.toMatch(/google-services|autoVerify/);
  expect(ios).toMatch(/PRODUCT_BUNDLE_IDENTIFIER = "?example\.telvo\.app/);
  expect(ios).not.toMatch(/FirebaseApp|applinks/);
  // Android up to 9 lets the camera save a picture only with the right to write.
  expect(all(android, /"android\.permission\.(\w+)"(?![^>]*"remove")/g)).toEqual([
    ...['ACCESS_COARSE_LOCATION', 'ACCESS_FINE_LOCATION', 'INTERNET', 'VIBRATE', 'WRITE_EXTERNAL_STORAGE'],
  ]);
  expect(ios).toContain('EXExpoAppSceneDelegate');
  // The App Store wants a text for motion too, since expo-location's binary refers to it.
  expect(all(ios, /NS(\w+)UsageDescription/g)).toEqual(['Camera', 'LocationWhenInUse', 'Motion', 'PhotoLibrary']);
});

test("a store's projects have their ids, Firebase and the web shop's links, and no http", () => {
  const settings = {
    EXPO_PUBLIC_ANDROID_APPLICATION_ID: 'example.telvo.store',
    EXPO_PUBLIC_IOS_BUNDLE_ID: 'example.telvo.iphone',
    EXPO_PUBLIC_SHOP_URL: '',
    EXPO_PUBLIC_WEB_SHOP_URL: 'https://www.telvo.example',
  };
  const { changed, linked, android, ios } = prebuild(settings, FIREBASE_FILES);
  expect(changed).toEqual([]);
  expect(linked.android).toContain('@react-native-firebase/app');
  expect(linked.ios).toEqual(linked.android);
  for (const line of [
    "applicationId 'example.telvo.store'",
    'usesCleartextTraffic="false"',
    'android:scheme="https" android:host="www.telvo.example"',
    ...['gms.google-services', 'firebase.crashlytics', 'firebase.firebase-perf'],
  ]) {
    expect(android).toContain(line);
  }
  for (const line of [
    'example.telvo.iphone',
    'applinks:www.telvo.example',
    'FirebaseApp.configure()',
    '"ios.useFrameworks": "static"',
  ]) {
    expect(ios).toContain(line);
  }
  expect(all(ios, /\\"(RNFB\w+)\\"/g)).toHaveLength(linked.ios.length);
});
