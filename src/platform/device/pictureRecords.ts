/** A picture as the shopper picked or took it. */
export interface PickedImage {
  /** Its address on the device; the part behind the last "/" is its file name. */
  uri: string;
  /** Its bytes as Base64 text, without a "data:" head. */
  base64?: string;
}

export const fileNameOf = ({ uri }: PickedImage): string => uri.slice(uri.lastIndexOf('/') + 1);

export interface PictureOptions {
  /** The shopper may cut the picture to 4:3 first. */
  allowsCropping?: boolean;
  /** 0 to 1; 1 when left out. */
  quality?: number;
}

export interface CameraPermission {
  granted: boolean;
  canAskAgain: boolean;
}

/** Each gives null when the shopper cancels, and rejects when the platform can't open the gallery or the camera. */
export interface PictureSource {
  requestCameraPermission(): Promise<CameraPermission>;
  takePicture(options?: PictureOptions): Promise<PickedImage | null>;
  pickPicture(options?: PictureOptions): Promise<PickedImage | null>;
}
