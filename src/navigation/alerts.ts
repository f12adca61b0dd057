import { BehaviorSubject } from 'rxjs';
import { changesOf, type Published } from '@/platform/useSubject';

export enum AlertType {
  warning,
  info,
  error,
}

export interface ShownAlert {
  id: string;
  type: AlertType;
  message: string;
  /** A tap on the strip; without one it puts the alert away. */
  onPress?: () => void;
}

export type ShowAlert = (id: string, type: AlertType, message: string, onPress?: () => void) => void;
export type HideAlert = (id: string) => void;

/** Watches a condition of the whole app, and shows and hides the alert that tells of it. */
export type AlertRegistrant = (show: ShowAlert, hide: HideAlert) => void;

/** A condition that comes and goes within this time does not make the strip flicker. */
const HIDE_AFTER_MS = 300;

/** The one alert above the app's bars. What comes while another one is up is lost: its source tells of the next change. */
export class AlertService {
  private readonly _alert = new BehaviorSubject<ShownAlert | null>(null);
  /** By the alert's id. */
  private readonly hides = new Map<string, ReturnType<typeof setTimeout>>();
  private readonly waiting: AlertRegistrant[] = [];
  private isStarted = false;

  readonly alert$: Published<ShownAlert | null> = this._alert;

  /** Each source is called once: now, or when the strip is there. */
  register(source: AlertRegistrant): void {
    if (this.isStarted) source(this.show, this.hide);
    else this.waiting.push(source);
  }

  start(): void {
    this.isStarted = true;
    for (const source of this.waiting.splice(0)) source(this.show, this.hide);
  }

  readonly show: ShowAlert = (id, type, message, onPress) => {
    if (message.trim() === '') return;
    const { value } = this._alert;
    if (value && value.id !== id) return;
    this.keep(id);
    this._alert.next({ id, type, message, onPress });
  };

  readonly hide: HideAlert = (id) => {
    this.keep(id);
    const isUp = () => this._alert.value?.id === id;
    if (!isUp()) return;
    const hide = () => {
      this.hides.delete(id);
      if (isUp()) this._alert.next(null);
    };
    this.hides.set(id, setTimeout(hide, HIDE_AFTER_MS));
  };

  press(): void {
    const { value } = this._alert;
    if (value?.onPress) value.onPress();
    else this._alert.next(null);
  }

  /** Ends a hide of this alert that still waits. */
  private keep(id: string) {
    clearTimeout(this.hides.get(id));
    this.hides.delete(id);
  }
}

export const alertService = new AlertService();

export const registerAlert = (source: AlertRegistrant): void => alertService.register(source);

const _isDebugAlertOn = new BehaviorSubject(false);
export const isDebugAlertOn$ = changesOf(_isDebugAlertOn);

/** Shows or hides the way into the developer menu; builds for shoppers have none. */
export function toggleDebugAlert(): void {
  _isDebugAlertOn.next(!_isDebugAlertOn.value);
}
