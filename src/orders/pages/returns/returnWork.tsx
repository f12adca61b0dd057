import { BehaviorSubject } from 'rxjs';
import { failureOf } from '@/platform/api/failure';
import { showAlert } from '@/platform/device/alert';
import { Logger } from '@/platform/log/logger';
import { Turns } from '@/platform/turns';
import type { Published } from '@/platform/useSubject';
import { Icons } from '@/ui/icons/Icons';
import { colours } from '@/ui/theme';
import { DONE } from '@/ui/toast/doneToast';
import { type ToastOptions, toastService } from '@/ui/toast/toastService';
import { ReturnsService } from '../../returnsService';

export function tellSubmitted(onPress?: () => void): void {
  showAlert({
    title: 'Already being processed',
    message: 'It seems the item selected is already being processed.',
    buttons: [{ text: 'Ok', style: 'default', onPress }],
  });
}

export const REMOVED: ToastOptions = {
  icon: <Icons.Delete width={48} height={48} color={colours.error} />,
  hapticSuccess: false,
};

/** A refusal may quote the notes, the address or the contact details that it refuses: its texts stay out of the log. */
export function logFailure(message: string, error: unknown): void {
  const failure = failureOf(error);
  if (failure.kind === 'cancelled') return;
  if (failure.kind !== 'refused') return Logger.error(message, failure);
  Logger.error(message, { status: failure.status, type: failure.error?.type });
}

/** What a page of the returns shows, and its calls, one after the other. It draws nothing. */
export abstract class ReturnWork<View> {
  private readonly _view: BehaviorSubject<View>;
  readonly view$: Published<View>;

  protected readonly service = new ReturnsService();
  /** How often the shopper was told of a failure. */
  protected failures = 0;
  private isOpen = false;

  constructor(
    start: View,
    protected readonly turns = new Turns(),
  ) {
    this._view = new BehaviorSubject(start);
    this.view$ = this._view;
  }

  get view(): View {
    return this._view.value;
  }

  /** When it comes on the screen. Returns what tells that it has left; changes under way are still sent then. */
  open(): () => void {
    this.isOpen = true;
    void this.load();
    return () => (this.isOpen = false);
  }

  protected abstract load(): Promise<void>;

  /** On the screen, for the shopper who opened it. Otherwise a reply shows and opens nothing. */
  protected get isShown(): boolean {
    return this.isOpen && this.service.isWanted();
  }

  protected patch(changes: Partial<View>): void {
    if (this.service.isWanted()) this._view.next({ ...this.view, ...changes });
  }

  protected toast(text: string, look = DONE): void {
    if (this.service.isWanted()) toastService.notify({ ...look, text });
  }

  protected tellFailure(): void {
    this.failures += 1;
    if (this.isShown)
      showAlert({ title: 'An error occurred', message: 'An error has occurred. Please try again later' });
  }
}
