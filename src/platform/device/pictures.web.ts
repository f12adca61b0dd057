import type { PickedImage, PictureSource } from './pictureRecords';

/** The same file keeps its address, so that a page notices a picture picked twice. */
const addresses = new Map<string, string>();

function addressOf(file: File): string {
  const name = file.name.replace(/[^\w.-]+/g, '_');
  const key = `${name}/${file.size}/${file.lastModified}`;
  // The browser's own address has no file name; what follows "#" does not disturb it.
  const address = addresses.get(key) ?? `${URL.createObjectURL(file)}#/${name}`;
  addresses.set(key, address);
  return address;
}

const base64Of = (file: File): Promise<string> =>
  new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).split(',')[1] ?? '');
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(file);
  });

/** Opens the browser's file chooser; with `capture`, a phone's browser opens the camera instead. */
function choose(capture?: string): Promise<PickedImage | null> {
  return new Promise((resolve, reject) => {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = 'image/*';
    if (capture) input.setAttribute('capture', capture);
    input.addEventListener('cancel', () => resolve(null));
    input.addEventListener('change', () => {
      const file = input.files?.[0];
      if (!file) resolve(null);
      else base64Of(file).then((base64) => resolve({ uri: addressOf(file), base64 }), reject);
    });
    input.click();
  });
}

export const pictures: PictureSource = {
  // The file chooser needs no permission, and the camera behind it asks for its own.
  requestCameraPermission: async () => ({ granted: true, canAskAgain: true }),
  takePicture: () => choose('environment'),
  pickPicture: () => choose(),
};
