/** "provisional": iOS delivers quietly until the shopper decides. */
export type PushPermissionStatus = 'authorized' | 'provisional' | 'denied' | 'undetermined';

export interface PushPermission {
  read(): Promise<PushPermissionStatus>;
  /** Shows the platform's own question when it may still be asked. */
  ask(): Promise<PushPermissionStatus>;
}
