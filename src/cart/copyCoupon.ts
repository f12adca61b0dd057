import { CouponAction, firebaseAnalytics } from '@/platform/analytics/analytics';
import { copyText } from '@/platform/device/clipboard';
import { toastService } from '@/ui/toast/toastService';

/** Puts a coupon's code on the clipboard. Analytics knows some coupons by another name than that code. */
export function copyCoupon(code: string, description = '', coupon = code) {
  void copyText(code);
  firebaseAnalytics.logCoupon({ coupon_action: CouponAction.Copy, coupon, coupon_description: description });
  toastService.notify({ text: 'Copied to clipboard', minorPadding: false, hapticSuccess: true });
}
