import { parseArgs } from 'node:util';
import { createShop } from './server';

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

app.listen({ port: Number(values.port), host: values.host }).then(
  (address) => console.log(`Telvo's local shop is ready: ${address}`),
  (error: Error) => {
    console.error(error.message);
    process.exitCode = 1;
  },
);

for (const signal of ['SIGINT', 'SIGTERM'] as const) {
  process.once(signal, () => void app.close().then(() => process.exit(0)));
}
