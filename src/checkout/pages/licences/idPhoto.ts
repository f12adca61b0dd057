import { showAlert } from '@/platform/device/alert';
import { openAppSettings } from '@/platform/device/appSettings';
import type { PickedImage } from '@/platform/device/pictureRecords';
import { pictures } from '@/platform/device/pictures';
import { Logger } from '@/platform/log/logger';

/** Null when there is none; the shopper has been told where that was a failure. */
export async function takePhoto(): Promise<PickedImage | null> {
  try {
    const { granted, canAskAgain } = await pictures.requestCameraPermission();
    if (granted) return await pictures.takePicture();
    if (!canAskAgain) offerSettings();
    return null;
  } catch (error) {
    return failed('Camera permission request failed', error);
  }
}

export const choosePhoto = (): Promise<PickedImage | null> =>
  pictures.pickPicture().catch((error: unknown) => failed('Gallery permission request failed', error));

function offerSettings() {
  showAlert({
    title: 'Camera permission request',
    message: 'Telvo needs permission to use your camera. Would you like to allow this in your settings?',
    buttons: [
      { text: 'Okay', onPress: () => void openAppSettings().catch(() => undefined) },
      { text: 'Not now', style: 'cancel' },
    ],
    cancelable: true,
  });
}

function failed(title: string, error: unknown): null {
  showAlert({ title });
  Logger.error(title, error);
  return null;
}
