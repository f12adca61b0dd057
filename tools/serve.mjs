// npm run serve -- --port N --data DIR: the built app and the local shop at one address.
import { bundleOrExit } from './build.mjs';
import { endWithNpm, freePort, inRoot, installMissing, load } from './machine.mjs';

endWithNpm();
installMissing();
const asked = process.argv.slice(2);
const web = await bundleOrExit('web');
const defaults = {
  '--port': asked.includes('--port') ? undefined : await freePort(4000),
  '--data': inRoot('.shop-data'),
  '--web': web,
};
const rest = Object.entries(defaults).flatMap(([name, value]) => (asked.includes(name) ? [] : [name, String(value)]));

// The shop reads its options from the command line, and stops with this process.
process.argv = [process.argv[0], inRoot('shop/main.ts'), ...asked, ...rest];
await load('shop/main.ts');
