import { isInMaintenance } from './useMaintenance';

test.each([
  [true, [], true],
  [false, ['1.1.0', '1.2.0'], true],
  [false, ['1.2.0+7'], true],
  [false, ['1.2', 'next', '1.2.1'], false],
  [false, [], false],
])('for all: %s, for versions %j: 1.2.0 is in maintenance: %s', (MAINTENANCE_MODE_ENABLED, appVersions, isClosed) =>
  expect(isInMaintenance({ MAINTENANCE_MODE_ENABLED, appVersions }, '1.2.0')).toBe(isClosed),
);
