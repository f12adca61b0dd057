import { appWidth } from '@/ui/appSize';
import { Icons } from '@/ui/icons/Icons';
import { colours } from '@/ui/theme';
import { toastService } from '@/ui/toast/toastService';

const bin = <Icons.DeleteCart width={48} height={48} color={colours.error} />;

export const toastRemoved = () =>
  toastService.notify({ text: 'Removed from trolley', icon: bin, hapticSuccess: false });

export const toastCouponApplied = () =>
  toastService.notify({
    text: 'Great! We have applied your discount!',
    icon: <Icons.Coupon />,
    hapticSuccess: true,
    setWidth: appWidth() * 0.7,
  });

export const toastCouponRemoved = () =>
  toastService.notify({ text: 'Removed Coupon', icon: bin, hapticSuccess: false });

export const toastFailure = (text: string) => toastService.notify({ text, minorPadding: false, hapticSuccess: false });
