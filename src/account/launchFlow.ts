import { Logger } from '@/platform/log/logger';
import { locationPermissionGrantService } from '@/platform/permissions';
import { toastService } from '@/ui/toast/toastService';
import { GeoAddress } from './mapsClient';
import { askForNotifications } from './notificationStep';
import { onboardingService } from './onboardingService';
import type { UserInfo } from './userRecords';

/** The shopper sees nothing but the splash picture: no single step may take longer, nor all of them together. */
const STEP_MS = 5000;
const SEARCH_MS = 10000;

/** The first run without pages: the phone's own questions, one after the other. It always ends. */
export async function runLaunchFlow(readUser: () => UserInfo | undefined): Promise<void> {
  // The shopper may take long to answer, but a question that a browser leaves open holds nothing back.
  const isAllowed = await locationPermissionGrantService.requestPermission(SEARCH_MS);
  // A second question would be one too many.
  if (!isAllowed) onboardingService.logPermission('address');
  await Promise.race([findAddress(isAllowed), new Promise((resolve) => setTimeout(resolve, SEARCH_MS))]);
  await askForNotifications(readUser()).catch(() => undefined);
  await onboardingService.onBoarded().catch(() => undefined);
}

async function findAddress(isAllowed: boolean): Promise<void> {
  const result = isAllowed ? await onboardingService.getAddress('address', STEP_MS) : 'denied';
  if (result === 'error') tellOfMissingLocation();
  if (result === 'denied') await estimateFromNetwork().catch(() => undefined);
}

export function tellOfMissingLocation(): void {
  toastService.notify({ text: 'An error occurred', hapticSuccess: false });
  Logger.error('Location Permission', 'An error occurred while retrieving location');
}

async function estimateFromNetwork(): Promise<void> {
  const { lat, lng } = await new GeoAddress({ isLocationOnIP: true, timeout: STEP_MS }).getLocationOnIP();
  const { data } = await new GeoAddress({ timeout: STEP_MS }).getPlaceFromCoords({ lat, long: lng });
  if (data) await onboardingService.transformPlaceToAddressAndSave('address', 'none', data);
}
