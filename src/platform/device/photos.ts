import { Logger } from '../log/logger';
import { showAlert } from './alert';
import { openAppSettings } from './appSettings';
import type { PickedImage, PictureOptions } from './pictureRecords';
import { pictures } from './pictures';

/**
 * Null when there is none; the shopper has been told where that was a failure. Who has refused the camera for good is
 * asked `settingsQuestion`.
 */
export async function takePhoto(settingsQuestion: string, options?: PictureOptions): Promise<PickedImage | null> {
  try {
    const { granted, canAskAgain } = await pictures.requestCameraPermission();
    if (granted) return await pictures.takePicture(options);
    if (!canAskAgain) offerSettings(settingsQuestion);
    return null;
  } catch (error) {
    return failed('Camera permission request failed', error);
  }
}

export const choosePhoto = (): Promise<PickedImage | null> =>
  pictures.pickPicture().catch((error: unknown) => failed('Gallery permission request failed', error));

function offerSettings(message: string) {
  showAlert({
    title: 'Camera permission request',
    message,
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
