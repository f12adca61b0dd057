import { negativeJourneyService } from './negativeJourney';

export const TRY_LATER = 'An error occurred. Please try again later.';

interface RetryPopup {
  title?: string;
  message: string;
  /** The button that tries again. */
  text?: 'Try again' | 'Retry';
  retry: () => void;
}

/** Tells of a failed call and offers it once more. */
export function offerRetry({ title = 'Ooops!', message, text = 'Try again', retry }: RetryPopup): void {
  negativeJourneyService.showError({
    type: 'popup',
    title,
    message,
    primaryText: text,
    primaryAction: () => {
      negativeJourneyService.clearError();
      retry();
    },
    secondaryText: 'Close',
    secondaryAction: negativeJourneyService.clearError,
  });
}

/** Tells of a failure that trying again would not mend. */
export function showPopup(title: string | undefined, said: string | undefined): void {
  const message = said || TRY_LATER;
  const primaryAction = negativeJourneyService.clearError;
  negativeJourneyService.showError({ type: 'popup', title, message, primaryText: 'Ok', primaryAction });
}
