import { CouponAction, firebaseAnalytics } from '@/platform/analytics/analytics';
import { failureOf } from '@/platform/api/failure';
import { cartService } from '../cartService';
import type { CouponReply, Voucher } from '../records';
import { skipsLiquorLicence } from '../trolleyState';
import { toastCouponApplied, toastCouponRemoved, toastFailure } from './cartToasts';
import { TrolleyWork } from './trolleyWork';

/** The sheet with the question slides away first. */
const AFTER_QUESTION_MS = 100;

const FAILED_TO_APPLY = 'Failed to Apply';
const FAILED_TO_REMOVE = 'Failed to Remove';

const bodyFor = (couponCode: string) => ({ couponCode, skipLiquorLicense: skipsLiquorLicence() });
const isApplied = ({ status, couponApplied }: CouponReply) => status === 'Success' && !!couponApplied;
const messageOf = (error: unknown) => {
  const failure = failureOf(error);
  return (failure.kind === 'refused' && failure.message) || FAILED_TO_APPLY;
};

interface CouponChange {
  code?: string;
  send: () => Promise<{ data: CouponReply }>;
  answered: (reply: CouponReply) => void;
  failed: (error: unknown) => void;
  /** The coupons stay off until their list is there again. */
  waitsForList?: boolean;
}

/** The coupons of an open trolley. An order takes one. */
export class TrolleyCoupons extends TrolleyWork {
  private get appliedCode(): string | undefined {
    return cartService.cartValue?.cart?.appliedVouchers?.[0]?.voucherCode;
  }

  /** Somebody else uses the app now. */
  forgetCoupons(): void {
    this.patch({ coupons: [], couponCode: '', invalidCode: false, message: '', replaceCoupon: undefined });
  }

  typeCoupon(couponCode: string): void {
    this.patch({ couponCode });
  }

  /** The button of a coupon's card. */
  async chooseCoupon({ voucherCode, description }: Voucher): Promise<void> {
    const { appliedCode } = this;
    if (appliedCode) {
      this.patch({ replaceCoupon: { couponCode: voucherCode, removeCouponCode: appliedCode } });
      return;
    }
    await this.changeCoupon({
      code: voucherCode,
      send: () => cartService.addCartCoupons(bodyFor(voucherCode)),
      answered: (reply) => {
        firebaseAnalytics.logCoupon({
          coupon_action: CouponAction.Apply,
          coupon: voucherCode,
          coupon_description: description,
          coupon_status: isApplied(reply) ? 'valid' : 'invalid',
        });
        if (isApplied(reply)) toastCouponApplied();
        else toastFailure(reply.message || FAILED_TO_APPLY);
      },
      failed: (error) => toastFailure(messageOf(error)),
      waitsForList: true,
    });
    this.patch({ invalidCode: false });
  }

  /** The button beside the field. */
  async applyTypedCoupon(): Promise<void> {
    const { loading, isCartDisabled, couponCode } = this.view;
    if (loading || isCartDisabled) return;
    await this.changeCoupon({
      code: couponCode,
      send: () => cartService.addCartCoupons(bodyFor(couponCode)),
      answered: (reply) => {
        firebaseAnalytics.logCoupon({
          coupon_action: CouponAction.Apply,
          coupon: couponCode,
          coupon_status: isApplied(reply) ? 'valid' : 'invalid',
        });
        const { status, couponApplied } = reply;
        const message = reply.message || FAILED_TO_APPLY;
        this.patch({ message });
        if (isApplied(reply)) {
          toastCouponApplied();
          this.patch({ couponCode: '' });
        } else if (status === 'Failure' || !couponApplied) this.patch({ invalidCode: true });
        else toastFailure(message);
      },
      failed: (error) => toastFailure(messageOf(error)),
    });
  }

  async removeCoupon(): Promise<void> {
    const code = this.appliedCode;
    if (!code) return;
    this.patch({ isRemovingAppliedCoupon: true });
    await this.changeCoupon({
      send: () => cartService.removeCartCoupons(bodyFor(code)),
      answered: ({ status }) => {
        if (status !== 'Success') {
          toastFailure(FAILED_TO_REMOVE);
          return;
        }
        firebaseAnalytics.logCoupon({ coupon_action: CouponAction.Remove, coupon: code });
        toastCouponRemoved();
      },
      failed: () => toastFailure(FAILED_TO_REMOVE),
    });
    this.patch({ invalidCode: false, isRemovingAppliedCoupon: false });
  }

  keepCoupon(): void {
    this.patch({ replaceCoupon: undefined });
  }

  async replaceCoupon(): Promise<void> {
    const { replaceCoupon: body } = this.view;
    this.keepCoupon();
    if (!body) return;
    await new Promise((resolve) => setTimeout(resolve, AFTER_QUESTION_MS));
    await this.changeCoupon({
      code: body.couponCode,
      send: () => cartService.replaceCartCoupons(body),
      answered: ({ status }) => {
        if (status !== 'Success') {
          toastFailure(FAILED_TO_APPLY);
          return;
        }
        firebaseAnalytics.logCoupon({ coupon_action: CouponAction.Replace, coupon: body.couponCode });
        toastCouponApplied();
      },
      failed: () => toastFailure(FAILED_TO_APPLY),
      waitsForList: true,
    });
    this.patch({ invalidCode: false });
  }

  /** The rest of the trolley can be used again at the reply; totals and coupons follow. */
  private async changeCoupon({ code, send, answered, failed, waitsForList }: CouponChange): Promise<void> {
    this.patch({ isUpdatingCoupons: true, couponToApply: code });
    const hasReply = await this.change(async () => {
      try {
        answered((await send()).data);
        return true;
      } catch (error) {
        failed(error);
        return false;
      }
    });
    this.patch({ couponToApply: undefined, isUpdatingCoupons: hasReply && !!waitsForList });
    if (!hasReply) return;
    void cartService.loadCart();
    void this.loadCoupons().then(() => this.patch({ isUpdatingCoupons: false }));
  }
}
