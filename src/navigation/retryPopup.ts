import { negativeJourneyService } from './negativeJourney';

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
export function showPopup(title: string | undefined, message = ''): void {
  const primaryAction = negativeJourneyService.clearError;
  negativeJourneyService.showError({ type: 'popup', title, message, primaryText: 'Ok', primaryAction });
}
