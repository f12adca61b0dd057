/** For texts and records that name the device. What differs in behaviour lives in a pair of files instead. */
export interface DeviceInfo {
  platform: 'android' | 'ios' | 'web';
  brand: string;
  model: string;
  appVersion: string;
  /** Null where the app was not built for a store. */
  buildVersion: string | null;
  isTablet: boolean;
}
