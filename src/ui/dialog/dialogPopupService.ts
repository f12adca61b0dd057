import { BehaviorSubject } from 'rxjs';
import type { Published } from '@/platform/useSubject';

/** A question over the whole app. Each function runs before the dialog hides. */
export interface DialogPopupOptions {
  title: string;
  message: string;
  primaryText: string;
  primaryAction: () => void;
  secondaryText?: string;
  secondaryAction?: () => void;
  onClose: () => void;
}

class DialogPopupService {
  private readonly _dialog$ = new BehaviorSubject<DialogPopupOptions | null>(null);

  readonly dialog$: Published<DialogPopupOptions | null> = this._dialog$;

  readonly showDialog = (options: DialogPopupOptions) => {
    this._dialog$.next(options);
  };

  readonly hideDialog = () => {
    this._dialog$.next(null);
  };
}

export const dialogPopupService = new DialogPopupService();
