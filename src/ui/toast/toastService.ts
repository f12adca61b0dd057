import type { ReactElement } from 'react';
import { BehaviorSubject } from 'rxjs';
import type { Published } from '@/platform/useSubject';

export interface ToastOptions {
  text?: string;
  /** Drawn under the text. */
  icon?: ReactElement;
  hapticSuccess?: boolean;
  /** `false` leaves the text more room. */
  minorPadding?: boolean;
  /** The card's width; 45 % of the app's width when absent. */
  setWidth?: number;
}

class ToastService {
  private readonly _toast$ = new BehaviorSubject<ToastOptions | null>(null);

  readonly toast$: Published<ToastOptions | null> = this._toast$;

  /** Shows a toast; one that is on show gives way. */
  readonly notify = (options: ToastOptions) => {
    this._toast$.next(options);
  };

  readonly clearMessage = () => {
    this._toast$.next(null);
  };
}

export const toastService = new ToastService();
