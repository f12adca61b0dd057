import { BehaviorSubject } from 'rxjs';
import { Turns } from '@/platform/turns';
import type { Published } from '@/platform/useSubject';
import { cartService, type ReplaceCouponBody } from '../cartService';
import type { Voucher } from '../records';
import type { TappedRow } from './trolleyRows';

export interface TrolleyView {
  /** No other page lies over it. */
  isOnScreen: boolean;
  isValidAddress: boolean;
  /** Every control is off: something is being changed, or a sign-in or a merge is awaited. */
  isCartDisabled: boolean;
  /** Something is being added, or was since the trolley was loaded: who taps on a quantity goes by the one shown. */
  isOutdated: boolean;
  /** A line is being changed; "Checkout" shows a spinner. */
  isCartUpdating: boolean;
  /** Also while nobody knows what the platform holds. */
  loading: boolean;
  /** The platform could not be asked; the page tries again by itself. */
  isUnreachable: boolean;
  /** The shopper has yet to see that the trolleys were merged. */
  hasMergedCart: boolean;
  /** Quantities that were tapped, by the key of their row, until the platform has answered them. */
  wanted: Readonly<Record<string, TappedRow>>;
  coupons: readonly Voucher[];
  isCouponsLoading: boolean;
  isUpdatingCoupons: boolean;
  couponToApply?: string;
  isRemovingAppliedCoupon: boolean;
  /** What is typed in the coupon field. */
  couponCode: string;
  /** The typed code was refused; `message` says why. */
  invalidCode: boolean;
  message: string;
  /** The shopper is asked whether one coupon shall take another one's place. */
  replaceCoupon?: ReplaceCouponBody;
}

const START: TrolleyView = {
  isOnScreen: false,
  isValidAddress: false,
  isCartDisabled: false,
  isOutdated: false,
  isCartUpdating: false,
  loading: true,
  isUnreachable: false,
  hasMergedCart: false,
  wanted: {},
  coupons: [],
  isCouponsLoading: false,
  isUpdatingCoupons: false,
  isRemovingAppliedCoupon: false,
  couponCode: '',
  invalidCode: false,
  message: '',
};

/** What an open trolley shows beside the trolley itself, and its changes, one after the other. */
export class TrolleyWork {
  private readonly _view = new BehaviorSubject(START);
  readonly view$: Published<TrolleyView> = this._view;

  private readonly turns = new Turns();
  private openChanges = 0;

  get view(): TrolleyView {
    return this._view.value;
  }

  protected get isIdle(): boolean {
    return this.openChanges === 0;
  }

  /** Something else than a change keeps the controls off. */
  protected isHeld(): boolean {
    return false;
  }

  protected patch(changes: Partial<TrolleyView> = {}): void {
    const view = { ...this.view, ...changes };
    this._view.next({ ...view, isCartDisabled: !this.isIdle || this.isHeld() });
  }

  /** Runs when the changes before it have ended. Until then, and until its own end, every control is off. */
  protected async change<T>(work: () => Promise<T>): Promise<T> {
    this.openChanges += 1;
    this.patch();
    try {
      return await this.turns.take(work);
    } finally {
      this.openChanges -= 1;
      this.patch(this.isIdle ? { isCartUpdating: false } : {});
    }
  }

  /** A change of the lines, after which other coupons may fit. */
  protected changeLines<T>(work: () => Promise<T>): Promise<T> {
    this.patch({ isCartUpdating: true });
    return this.change(async () => {
      try {
        return await work();
      } finally {
        await this.loadCoupons();
      }
    });
  }

  /** Never rejects: without an answer the list stays as it was. */
  protected async loadCoupons(): Promise<void> {
    const coupons = await cartService.getCartCoupons().catch(() => undefined);
    if (coupons) this.patch({ coupons });
  }
}
