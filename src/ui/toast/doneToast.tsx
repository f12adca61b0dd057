import { Icons } from '../icons/Icons';
import { colours } from '../theme';
import type { ToastOptions } from './toastService';

/** How a toast says that something is saved: `toastService.notify({ ...DONE, text })`. */
export const DONE: ToastOptions = {
  icon: <Icons.CheckO width={48} height={48} color={colours.selected} />,
  hapticSuccess: true,
};
