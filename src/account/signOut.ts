import { authInstance } from '@/platform/api/clients';
import { keyValueStorage } from '@/platform/device/keyValueStorage';
import { clearSession } from '@/platform/signOutHooks';
import { onboardingService } from './onboardingService';

/** What belongs to the phone and not to who was signed in. */
const KEPT = ['onboarding', 'recentlyViewed', 'App-review', '@RecentSearches'];

async function forgetRecords(): Promise<void> {
  const keys = await keyValueStorage.getAllKeys();
  await Promise.all(keys.filter((key) => !KEPT.includes(key)).map((key) => keyValueStorage.removeItem(key)));
}

/**
 * Signs the shopper out and leaves nothing of theirs for the next one. False when no guest's token could be had: they
 * are then still signed in, with everything in its place.
 */
export async function signOutShopper(): Promise<boolean> {
  try {
    await authInstance.requestAndSaveGuestToken();
  } catch {
    return false;
  }
  clearSession();
  await Promise.allSettled([forgetRecords(), onboardingService.clearOnboardingAddress()]);
  void onboardingService.initRegionLocally();
  return true;
}
