/*
 * Runs the remote configuration provider against a shop server through three app starts: offline,
 * answering, and slow. The starts share that server and build on each other, since the third
 * expects what the second activated.
 */
import type { FastifyInstance } from 'fastify';
import { openShop } from '../../shop/serviceTest';

let shop: FastifyInstance;

beforeAll(async () => {
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });
  // The renderer says on every use that it is deprecated; the usual one needs a phone's modules.
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  shop = await openShop();
});
afterAll(() => shop.close());

const set = (key: string, value: string) =>
  shop.inject({ method: 'POST', url: '/testers/api/remoteConfig/set', payload: { key, value } });

/** What the first screen sees when the provider has finished. */
async function start() {
  // Must come before the imports: each start then gets fresh modules, and the provider, the
  // renderer and this function share one copy of React, without which hooks fail.
  jest.resetModules();
  const { createElement } = await import('react');
  const { act, create } = await import('react-test-renderer');
  const { REMOTE_CONFIG_DEFAULT: defaults } = await import('./config');
  const { RemoteConfigProvider, useRemoteConfig } = await import('./remoteConfig');
  const { FeatureFlagStore } = await import('./featureFlags');
  // One entry for each render, so the first shows the state before any answer.
  const seen: ReturnType<typeof useRemoteConfig>['config'][] = [];
  function Screen() {
    seen.push(useRemoteConfig().config);
    return null;
  }
  await act(async () => {
    create(createElement(RemoteConfigProvider, { defaults, children: createElement(Screen) }));
  });
  expect(seen[0]).toMatchObject({ fetching: true, maintenanceMode: { value: { appVersions: [] }, source: 'default' } });
  // Waits inside `act`, so that the provider's state update is rendered before `fetching` is
  // looked at again.
  while (seen.at(-1)!.fetching) await act(() => new Promise((resolve) => setTimeout(resolve, 20)));
  return { config: seen.at(-1)!, flags: FeatureFlagStore.getInstance() };
}

test('without an answer the defaults count, then the values activated last', async () => {
  shop.shop.trouble.offline = true;
  const first = await start();
  expect(first.config).toMatchObject({ typeahead_config: { value: 'KSV' }, enableReorder: { value: false } });
  expect(first.flags.isFlagEnabled('isCustomContentPageEnabled')).toBe(true);
  expect(first.flags.isFlagEnabled('isNewPDPEnabled')).toBe(false);
  expect(first.flags.isPlpRedesignEnabled()).toBe(true);

  shop.shop.trouble.heal();
  // The closing brace is left out on purpose: the text says true but does not parse.
  await set('maintenanceMode', '{"MAINTENANCE_MODE_ENABLED": true');
  const second = await start();
  expect(second.config).toMatchObject({
    enableReorder: { value: true, source: 'remote' },
    // The broken record gives way to the default, which every start reads.
    maintenanceMode: { value: { MAINTENANCE_MODE_ENABLED: false } },
    search_endpoint_config: { value: { method: 'GET' } },
  });

  // Longer than Jest's usual limit of 5 seconds for a test, hence the 15 seconds allowed at the
  // end.
  shop.shop.trouble.delayMs = 5_200;
  const third = await start();
  expect(third.config.enableReorder).toEqual({ value: true, source: 'remote' });
  // Was false under the defaults of the first start, so true shows that the activated values still
  // hold.
  expect(third.flags.isFlagEnabled('isNewPDPEnabled')).toBe(true);
}, 15_000);
