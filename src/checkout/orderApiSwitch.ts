import { firebaseRemoteConfig } from '@/platform/firebase';
import { getConfig } from '@/platform/remoteConfig';

/** Fetches the remote configuration afresh, and tells a moment later if it asks for the newer order interfaces. */
export async function readOrderApiSwitch(turnOn: () => void): Promise<void> {
  if (firebaseRemoteConfig) {
    await firebaseRemoteConfig.fetch(0);
    await firebaseRemoteConfig.activate();
  }
  void getConfig({ defaults: { useOrderAPI: false } }).then(({ useOrderAPI }) => {
    if (useOrderAPI.value === true) turnOn();
  });
}
