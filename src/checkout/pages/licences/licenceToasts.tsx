import { TrolleyUpdate } from '@/cart/trolleyRefresh';
import { Icons } from '@/ui/icons/Icons';
import { colours } from '@/ui/theme';
import { toastService } from '@/ui/toast/toastService';

export const LINKED = 'Successfully linked TV licence';

function toast(text: string, isSuccess: boolean) {
  toastService.notify({
    text,
    icon: <Icons.CheckO width={48} height={48} color={isSuccess ? colours.selected : '#f00'} />,
    minorPadding: false,
    hapticSuccess: isSuccess,
  });
}

/** Tells the shopper, and the trolley too: whoever did not wait for the answer is looking at it again. */
export function tellOfLicence(text: string): void {
  toast(text, true);
  TrolleyUpdate.getInstance().shouldRefresh(true);
}

export const tellOfFailure = (text: string): void => toast(text, false);
