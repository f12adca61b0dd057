import { BehaviorSubject } from 'rxjs';
import { showAlert } from './device/alert';
import { openAppSettings } from './device/appSettings';
import { position } from './device/position';
import type { LocationPermission } from './device/positionRecords';
import { pushPermission } from './device/pushPermission';
import type { PushPermissionStatus } from './device/pushPermissionStatus';
import { Logger } from './log/logger';
import type { Published } from './useSubject';

/** Whether the app may know where the phone is. */
export class LocationPermissionGrantService {
  private readonly _permission = new BehaviorSubject<LocationPermission | null>(null);
  /** The platform's last answer. */
  readonly permission$: Published<LocationPermission | null> = this._permission;

  get currentResponse(): LocationPermission | null {
    return this._permission.value;
  }

  /** Looks without asking the shopper. */
  async hasPermission(): Promise<boolean> {
    return this.answer('Location: hasPermission', position.getPermission);
  }

  canUse(): Promise<boolean> {
    return this.hasPermission();
  }

  async requestPermission(longestMs?: number): Promise<boolean> {
    return this.answer('Location: requestPermission', () => position.requestPermission(longestMs));
  }

  /** Sends the shopper to the app's settings. Rejects when the shopper would rather not. */
  showDeniedPopup(): Promise<void> {
    return new Promise((resolve, reject) => {
      const decline = () => reject(new Error('The shopper keeps the location private'));
      showAlert({
        title: 'Location permission request',
        message: 'Telvo needs permission to use your location. Would you like to allow this in your settings?',
        buttons: [
          { text: 'Okay', onPress: () => void openAppSettings().then(resolve, reject) },
          { text: 'Not now', style: 'destructive', onPress: decline },
        ],
        cancelable: true,
        onDismiss: decline,
      });
    });
  }

  private async answer(topic: string, ask: () => Promise<LocationPermission>): Promise<boolean> {
    try {
      const response = await ask();
      this._permission.next(response);
      return response.granted;
    } catch (error) {
      Logger.error(topic, error);
      return false;
    }
  }
}

/** Whether the app may show push notifications. */
export class NotificationPermission {
  private readonly _permission = new BehaviorSubject<PushPermissionStatus | null>(null);
  readonly permission$: Published<PushPermissionStatus | null> = this._permission;

  async hasPermission(): Promise<boolean> {
    try {
      return this.take(await pushPermission.read());
    } catch (error) {
      Logger.error('Notification: hasPermission', error);
      return false;
    }
  }

  canUse(): Promise<boolean> {
    return this.hasPermission();
  }

  async requestPermission(): Promise<boolean> {
    try {
      const status = await pushPermission.ask();
      Logger.warn('NOTIFICATION AUTH STATUS', status);
      return this.take(status);
    } catch (error) {
      Logger.error('Notification: requestPermission', error);
      return false;
    }
  }

  private take(status: PushPermissionStatus): boolean {
    this._permission.next(status);
    return status === 'authorized' || status === 'provisional';
  }
}

export const locationPermissionGrantService = new LocationPermissionGrantService();
export const notification = new NotificationPermission();
