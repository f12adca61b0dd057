import { parseArgs } from 'node:util';
import { createShop } from './server';
import { compressWeb } from './web';

const { values } = parseArgs({
  options: {
    data: { type: 'string' },
    port: { type: 'string', default: '4000' },
    host: { type: 'string', default: 'localhost' },
    web: { type: 'string' },
    /** "PROD" or "QA", whatever the served app was built for. */
    environment: { type: 'string' },
    /** Any other setting of the served app, as in --set commerceUrl=http://… */
    set: { type: 'string', multiple: true, default: [] },
  },
});

const settings = Object.fromEntries(values.set.map((setting) => setting.split(/=(.*)/s).slice(0, 2)));

const app = createShop({
  dataDir: values.data,
  webDir: values.web,
  settings: values.environment ? { ...settings, environment: values.environment } : settings,
});

async function start() {
  // Once for each build: the first load is measured, and phones pay for their data.
  if (values.web) await compressWeb(values.web);
  console.log(`Telvo's local shop is ready: ${await app.listen({ port: Number(values.port), host: values.host })}`);
}

start().catch((error: Error) => {
  console.error(error.message);
  process.exitCode = 1;
});

for (const signal of ['SIGINT', 'SIGTERM'] as const) {
  process.once(signal, () => void app.close().then(() => process.exit(0)));
}
