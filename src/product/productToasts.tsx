import { negativeJourneyService } from '@/navigation/negativeJourney';
import { failureOf } from '@/platform/api/failure';
import { Icons } from '@/ui/icons/Icons';
import { colours } from '@/ui/theme';
import { toastService } from '@/ui/toast/toastService';

export const toastAddedToTrolley = () => toastTrolley('Added to trolley');
export const toastUpdatedTrolley = () => toastTrolley('Updated trolley');

function toastTrolley(text: string) {
  toastService.notify({
    text,
    icon: <Icons.CheckCart width={48} height={48} color={colours.selected} />,
    hapticSuccess: true,
  });
}

export function toastReviewsFailed() {
  toastService.notify({
    text: 'Failed to load product reviews',
    icon: <Icons.CloseX width={48} height={48} color="#f00" />,
    minorPadding: false,
    hapticSuccess: false,
  });
}

/** A refused add, in the server's words. */
export function showFailedAdd(error: unknown) {
  const failure = failureOf(error);
  if (failure.kind === 'cancelled') return;
  const said = failure.kind === 'refused' ? failure.error : undefined;
  negativeJourneyService.showError({
    type: 'popup',
    title: 'Failed to add to trolley',
    message: said?.subject ?? said?.reason ?? '',
    primaryAction: negativeJourneyService.clearError,
    primaryText: 'Ok',
  });
}
