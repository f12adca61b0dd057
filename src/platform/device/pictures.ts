import {
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
  type ImagePickerOptions,
  type ImagePickerResult,
} from 'expo-image-picker';
import type { PickedImage, PictureOptions, PictureSource } from './pictureRecords';

const settingsOf = ({ allowsCropping = false, quality = 1 }: PictureOptions = {}): ImagePickerOptions => ({
  mediaTypes: ['images'],
  base64: true,
  allowsEditing: allowsCropping,
  aspect: [4, 3],
  quality,
});

function firstOf({ assets }: ImagePickerResult): PickedImage | null {
  const first = assets?.[0];
  return first ? { uri: first.uri, base64: first.base64 ?? undefined } : null;
}

export const pictures: PictureSource = {
  requestCameraPermission: requestCameraPermissionsAsync,
  takePicture: async (options) => firstOf(await launchCameraAsync(settingsOf(options))),
  pickPicture: async (options) => firstOf(await launchImageLibraryAsync(settingsOf(options))),
};
