import Constants from 'expo-constants';
import { useSyncExternalStore } from 'react';
import eq from 'semver/functions/eq';
import valid from 'semver/functions/valid';
import { eNavPages, navigationRef } from '@/navigation/navigation';
import { deviceInfo } from '@/platform/device/deviceInfo';
import { useRemoteConfig } from '@/platform/remoteConfig';

export const runningVersion = (): string =>
  Constants.expoConfig?.version ?? (deviceInfo.buildVersion || deviceInfo.appVersion || '1.0.0');

const isSameVersion = (one: string, other: string) => valid(one) !== null && valid(other) !== null && eq(one, other);

export function isInMaintenance(
  { MAINTENANCE_MODE_ENABLED, appVersions }: { MAINTENANCE_MODE_ENABLED: boolean; appVersions: string[] },
  version: string,
): boolean {
  return MAINTENANCE_MODE_ENABLED || appVersions.some((listed) => isSameVersion(listed, version));
}

/** Whether one of these pages is on show; until there is a page, the launch screen counts. */
export function useIsOn(...pages: string[]): boolean {
  return useSyncExternalStore(
    (changed) => navigationRef.addListener('state', changed),
    () => pages.includes((navigationRef.isReady() && navigationRef.getCurrentRoute()?.name) || eNavPages.Launch),
  );
}

/** Remote configuration can close the shop, for everybody or for some versions of the app. */
export function useMaintenance() {
  const { config } = useRemoteConfig();
  // Nobody is thrown out of the page that they are on.
  const canShow = useIsOn(eNavPages.Launch, eNavPages.Maintenance);
  return {
    maintenance: isInMaintenance(config.maintenanceMode.value, runningVersion()),
    canShow,
    fetchingConfig: config.fetching,
  };
}
