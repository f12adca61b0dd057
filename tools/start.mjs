// npm start: the local shop and the app with live reload, on free ports.
import { spawn } from 'node:child_process';
import { bin, endWithNpm, expoEnv, freePort, inRoot, installMissing, root } from './machine.mjs';

endWithNpm();
installMissing();

// A taken port would make Expo ask.
const shopPort = await freePort(4000);
const appPort = await freePort(8081);
const shopUrl = `http://localhost:${shopPort}`;
const appUrl = `http://localhost:${appPort}`;

// The app finds the shop at its own address (passShop.js).
const env = {
  EXPO_PUBLIC_ENVIRONMENT: 'QA',
  ...process.env,
  ...expoEnv,
  EXPO_PUBLIC_SHOP_URL: appUrl,
  PASSED_SHOP_URL: shopUrl,
};
// CI turns live reload off.
delete env.CI;
const run = (args, output) => spawn(process.execPath, args, { cwd: root, env, stdio: ['ignore', output, 'inherit'] });
const shop = ['shop/main.ts', '--port', String(shopPort), '--data', inRoot('.shop-data')];
const children = [
  run([bin.tsx, 'watch', '--clear-screen=false', ...shop], 'ignore'),
  run([bin.expo, 'start', '--web', '--port', String(appPort)], 'inherit'),
];

let ending = false;
function end(code) {
  if (ending) return;
  ending = true;
  for (const child of children) child.kill();
  process.exitCode = code;
}
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => end(0));
for (const child of children) child.on('exit', (code) => end(code ?? 1));

const answers = (url) =>
  fetch(url).then(
    ({ ok }) => ok,
    () => false,
  );
while (!ending && !((await answers(appUrl)) && (await answers(`${shopUrl}/testers/api`)))) {
  await new Promise((wake) => setTimeout(wake, 200));
}
if (!ending)
  console.log(`\nTelvo runs at ${appUrl}; its local shop, with switches for testers, at ${appUrl}/testers\n`);
