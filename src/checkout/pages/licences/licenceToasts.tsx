import { TrolleyUpdate } from '@/cart/trolleyRefresh';
import { Icons } from '@/ui/icons/Icons';
import { DONE } from '@/ui/toast/doneToast';
import { toastService } from '@/ui/toast/toastService';

export const LINKED = 'Successfully linked TV licence';

/** Tells the shopper, and the trolley too: whoever did not wait for the answer is looking at it again. */
export function tellOfLicence(text: string): void {
  toastService.notify({ ...DONE, text, minorPadding: false });
  TrolleyUpdate.getInstance().shouldRefresh(true);
}

export function tellOfFailure(text: string): void {
  const icon = <Icons.CheckO width={48} height={48} color="#f00" />;
  toastService.notify({ text, icon, minorPadding: false, hapticSuccess: false });
}
