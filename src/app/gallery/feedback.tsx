import { negativeJourneyService } from '@/navigation/negativeJourney';
import { Button } from '@/ui/Button';
import { dialogPopupService } from '@/ui/dialog/dialogPopupService';
import { Icons } from '@/ui/icons/Icons';
import { colours } from '@/ui/theme';
import { toastService, type ToastOptions } from '@/ui/toast/toastService';
import type { GalleryGroup } from './entry';

const raises = (text: string, onPress: () => void) =>
  function Raise() {
    return <Button look="outlined" text={text} onPress={onPress} />;
  };

const toast = (options: ToastOptions) => () => toastService.notify(options);

export const feedback: GalleryGroup = {
  title: 'Feedback',
  entries: {
    'Toast: success': raises(
      'Add to trolley',
      toast({
        text: 'Added to trolley',
        icon: <Icons.CheckCart width={48} height={48} color={colours.selected} />,
        hapticSuccess: true,
      }),
    ),
    'Toast: failure, narrow padding': raises(
      'Fail',
      toast({ text: 'Failed to add address', minorPadding: false, hapticSuccess: false }),
    ),
    'Toast: wide': raises(
      'Apply coupon',
      toast({ text: 'Great! We have applied your discount!', setWidth: 270, hapticSuccess: true }),
    ),
    'Toast: icon alone': raises('Show icon', toast({ icon: <Icons.CheckO width={48} height={48} /> })),
    Question: raises('Remove item', () =>
      dialogPopupService.showDialog({
        title: 'Remove this item?',
        message: 'Are you sure you want to remove this item from your trolley?',
        primaryText: 'Yes',
        primaryAction: toast({ text: 'Removed from trolley' }),
        secondaryText: 'No',
        secondaryAction: () => undefined,
        onClose: () => undefined,
      }),
    ),
    'Question: one answer': raises('Tell', () =>
      dialogPopupService.showDialog({
        title: 'A long heading that needs more than one line of the card',
        message: 'There is only one answer to this.',
        primaryText: 'Ok',
        primaryAction: () => undefined,
        onClose: () => undefined,
      }),
    ),
    'Failure: acknowledge': raises('Fail to add', () =>
      negativeJourneyService.showError({
        type: 'popup',
        title: 'Failed to add to trolley',
        message: 'This product is out of stock.',
        primaryText: 'Ok',
        primaryAction: negativeJourneyService.clearError,
      }),
    ),
    'Failure: retry': raises('Fail to sign in', () =>
      negativeJourneyService.showError({
        type: 'popup',
        message: 'An error has occurred while attempting to sign in.',
        primaryAction: negativeJourneyService.clearError,
        secondaryAction: negativeJourneyService.clearError,
        secondaryText: 'Close',
      }),
    ),
    'Failure: full screen': raises('Fail wholly', () =>
      negativeJourneyService.showError({
        type: 'fullscreen',
        message: 'The shop does not answer.',
        primaryAction: negativeJourneyService.clearError,
        secondaryAction: negativeJourneyService.clearError,
      }),
    ),
  },
};
