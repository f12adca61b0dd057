import { Logger } from '@/platform/logger';
import { locationPermissionGrantService } from '@/platform/permissions';
import { toastService } from '@/ui/toast/toastService';
import { GeoAddress } from './mapsClient';
import { askForNotifications } from './notificationStep';
import { onboardingService } from './onboardingService';
import type { UserInfo } from './userRecords';

/** Nobody sees that the network is asked where the phone is, so it may not take long. */
const ESTIMATE_TIMEOUT_MS = 5000;

/** The first run without pages: the phone's own questions, one after the other. It always ends. */
export async function runLaunchFlow(readUser: () => UserInfo | undefined): Promise<void> {
  await locationPermissionGrantService.hasPermission();
  const result = await onboardingService.getAddress('address');
  if (result === 'error') tellOfMissingLocation();
  if (result === 'denied') await estimateFromNetwork().catch(() => undefined);
  await askForNotifications(readUser()).catch(() => undefined);
  await onboardingService.onBoarded().catch(() => undefined);
}

export function tellOfMissingLocation(): void {
  toastService.notify({ text: 'An error occurred', hapticSuccess: false });
  Logger.error('Location Permission', 'An error occurred while retrieving location');
}

async function estimateFromNetwork(): Promise<void> {
  const { lat, lng } = await new GeoAddress({ isLocationOnIP: true, timeout: ESTIMATE_TIMEOUT_MS }).getLocationOnIP();
  const { data } = await new GeoAddress({ timeout: ESTIMATE_TIMEOUT_MS }).getPlaceFromCoords({ lat, long: lng });
  if (data) await onboardingService.transformPlaceToAddressAndSave('address', 'none', data);
}
