import { randomUUID } from 'expo-crypto';
import { BehaviorSubject } from 'rxjs';
import type { Published } from '@/platform/useSubject';

/** A failure that the shopper must acknowledge. */
export interface NegativeJourneyError {
  type: 'popup' | 'fullscreen';
  /** "Ooops!" when absent. */
  title?: string;
  message: string;
  /** The buttons leave the error standing: their actions clear it. */
  primaryAction: () => void;
  /** "Try again" when absent. */
  primaryText?: string;
  secondaryAction?: () => void;
  /** "Back" when absent; shown only with an action. */
  secondaryText?: string;
}

export interface ShownError extends NegativeJourneyError {
  uuid: string;
}

class NegativeJourneyService {
  private readonly _error$ = new BehaviorSubject<ShownError | null>(null);

  readonly error$: Published<ShownError | null> = this._error$;

  showError(error: NegativeJourneyError) {
    this._error$.next({ ...error, uuid: randomUUID() });
  }

  /** Callers hand it over as a button's action, without the service. */
  readonly clearError = () => {
    this._error$.next(null);
  };
}

export const negativeJourneyService = new NegativeJourneyService();
