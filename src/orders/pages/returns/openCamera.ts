import { showAlert } from '@/platform/device/alert';
import { openAppSettings } from '@/platform/device/appSettings';
import type { PickedImage } from '@/platform/device/pictureRecords';
import { pictures } from '@/platform/device/pictures';
import { logFailure } from './returnWork';

const FAILED = 'Camera permission request failed';

/** A photo of the goods; nothing when the shopper cancels or the camera can't be had. */
export async function openCamera(): Promise<PickedImage | null> {
  try {
    const { granted, canAskAgain } = await pictures.requestCameraPermission();
    if (!canAskAgain) {
      showAlert({
        title: 'Camera permission request',
        message: 'Telvo needs permission to access your camera. Would you like to allow this in your settings?',
        buttons: [{ text: 'Okay', onPress: () => void openAppSettings() }, { text: 'Not now' }],
        cancelable: true,
      });
    }
    return granted ? await pictures.takePicture({ allowsCropping: true, quality: 0.7 }) : null;
  } catch (error) {
    showAlert({ title: FAILED });
    logFailure(FAILED, error);
    return null;
  }
}
