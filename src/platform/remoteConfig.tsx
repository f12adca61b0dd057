import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { REMOTE_CONFIG_DEFAULT } from './config';
import { firebaseRemoteConfig } from './firebase';
import { type RemoteValuesOf, remoteValues } from './remoteValues';

type AppDefaults = typeof REMOTE_CONFIG_DEFAULT;

/** The values by key, and whether the start's fetch is still under way. */
export type RemoteConfigValues = RemoteValuesOf<AppDefaults> & { fetching: boolean };

const RemoteConfigContext = createContext<RemoteConfigValues | undefined>(undefined);

export function RemoteConfigProvider({ defaults, children }: { defaults: AppDefaults; children: ReactNode }) {
  const [config, setConfig] = useState<RemoteConfigValues>(() => ({ ...remoteValues(defaults), fetching: true }));

  // Asked for at once, not after the first picture is drawn: the pages wait for it.
  const [refreshed] = useState(() => refresh(defaults));

  useEffect(() => {
    let mounted = true;
    void refreshed.then(() => {
      if (mounted) setConfig({ ...remoteValues(defaults), fetching: false });
    });
    return () => {
      mounted = false;
    };
  }, [defaults, refreshed]);

  return <RemoteConfigContext value={config}>{children}</RemoteConfigContext>;
}

export function useRemoteConfig(): { config: RemoteConfigValues } {
  const config = useContext(RemoteConfigContext);
  if (!config) throw new Error('useRemoteConfig needs a RemoteConfigProvider above it');
  return { config };
}

/** Every current value, and the given defaults for keys that have none. */
export async function getConfig<Defaults extends object>({
  defaults,
}: {
  defaults: Defaults;
}): Promise<RemoteValuesOf<Defaults>> {
  return remoteValues(defaults);
}

/** What counts for the key until the service has a value of its own; the other defaults stay. */
export async function changeDefault(key: string, value: string): Promise<void> {
  await firebaseRemoteConfig?.setDefaults({ ...textsOf(REMOTE_CONFIG_DEFAULT), [key]: value });
}

/** Never fails: without an answer the last activated values stay, or the defaults. */
async function refresh(defaults: AppDefaults): Promise<void> {
  if (!firebaseRemoteConfig) return;
  try {
    await firebaseRemoteConfig.setDefaults(textsOf(defaults));
    await firebaseRemoteConfig.ready().catch(() => undefined);
    await firebaseRemoteConfig.fetch(0);
    await firebaseRemoteConfig.activate();
  } catch {
    // The values in force are as good as it gets.
  }
}

function textsOf(defaults: object): Record<string, string | number | boolean> {
  const known = Object.entries(defaults).filter(([, value]) => value !== undefined);
  return Object.fromEntries(
    known.map(([key, value]) => [key, typeof value === 'object' ? JSON.stringify(value) : value]),
  );
}
