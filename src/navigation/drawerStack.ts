import type { ReactElement } from 'react';
import { BehaviorSubject } from 'rxjs';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { Crash } from '@/platform/crash';
import { isFalsey } from '@/platform/emptiness';
import { Logger } from '@/platform/log/logger';
import type { Published } from '@/platform/useSubject';
import { eNavPages } from './routes';

export interface DrawerSettings {
  /** Heights of the sheet: a share of the window or layout units. */
  snapPoints: (string | number)[];
  title?: string;
  background?: string;
}

export const DrawerStackConfig = {
  Product: { snapPoints: ['90%'] },
  CartDrawer: { snapPoints: ['75%'] },
  OnboardingAddress: { snapPoints: ['90%'] },
  Filters: { snapPoints: ['90%'] },
  Sorts: { snapPoints: [300] },
  CustomBottomSheet: { snapPoints: [261] },
  AddressDrawer: { snapPoints: [650] },
  QuickAddToTrolley: { snapPoints: [410] },
  WishlistDrawer: { snapPoints: [340] },
  CustomDrawer: { snapPoints: [250] },
  [eNavPages.CheckoutConsignmentDeliver]: { snapPoints: ['70%'], title: 'Delivery', background: '#F5F5F5' },
  [eNavPages.CheckoutConsignmentCollection]: {
    snapPoints: ['70%'],
    title: 'Collect-in-store',
    background: '#F5F5F5',
  },
  [eNavPages.CatDrawer]: { snapPoints: ['70%'] },
  [eNavPages.NotificationSetupDrawer]: { snapPoints: [340] },
  [eNavPages.PaymentSelection]: { snapPoints: ['70%'], title: 'Payment method' },
} satisfies Record<string, DrawerSettings>;

export type DrawerKey = keyof typeof DrawerStackConfig;

/**
 * What the page of each drawer is given. Every room adds the rows of its own drawers:
 *
 *     declare module '@/navigation/drawerStack' {
 *       interface DrawerProps {
 *         Product: { productCode: string };
 *       }
 *     }
 *
 * A drawer without a row is given none.
 */
export interface DrawerProps {
  Filters: object;
  /** Shows what its caller built. */
  CustomDrawer: { drawerContent: ReactElement };
}

/** `onClose` is called when the sheet has closed. */
export type DrawerPropsOf<Key extends DrawerKey> = (Key extends keyof DrawerProps ? DrawerProps[Key] : object) & {
  onClose?: () => void;
};

type Arguments<Key extends DrawerKey> =
  Partial<DrawerPropsOf<Key>> extends DrawerPropsOf<Key> ? [params?: DrawerPropsOf<Key>] : [params: DrawerPropsOf<Key>];

/** The sheet as it is: open on a key, or closed with every field null. */
export type DrawerData =
  | {
      key: DrawerKey;
      snapPoints: (string | number)[];
      title?: string;
      background?: string;
      componentProps: object;
      index: 0;
    }
  | { key: null; snapPoints: null; title: null; background: null; componentProps: null; index: -1 };

const CLOSED: DrawerData = {
  key: null,
  snapPoints: null,
  title: null,
  background: null,
  componentProps: null,
  index: -1,
};

/** Opens and closes the app's one bottom sheet; opening a second drawer replaces the first. */
export class DrawerStackService {
  private readonly _dataObj$ = new BehaviorSubject<DrawerData | null>(null);
  private _previousPage = '';
  /** The page that the sheet lies over. The previous one may be a drawer that has been replaced. */
  private _pageBelow = '';

  readonly dataObj$: Published<DrawerData | null> = this._dataObj$;

  constructor(private readonly _configuration: Readonly<Record<string, DrawerSettings | undefined>>) {}

  openDrawer<Key extends DrawerKey>(key: Key, ...[params]: Arguments<Key>) {
    // Links and notifications name drawers too, so a key can be one that nobody knows.
    const settings = Object.hasOwn(this._configuration, key) ? this._configuration[key] : undefined;
    if (isFalsey(key) || !settings) return;
    const page = Logger.getPage();
    // A closed drawer's name can linger until the next page opens.
    if (this.getIndex() === -1 && page !== this._previousPage) this._pageBelow = page;
    this._previousPage = page;
    Logger.setPage(key);
    Crash.recordAttributes(Crash.transformRouteInfo({ key, name: key, isDrawer: true, params }));
    const { snapPoints, title, background } = settings;
    this._dataObj$.next({ key, snapPoints, title, background, componentProps: params ?? {}, index: 0 });
  }

  /** A close of a sheet that is already closed leaves the page name alone: another page may have taken it. */
  closeDrawer(restorePage = true) {
    if (this.getIndex() === 0) {
      if (restorePage) Logger.setPage(this._previousPage);
      firebaseAnalytics.switchPages(restorePage ? this._pageBelow : undefined);
    }
    this._dataObj$.next({ ...CLOSED });
  }

  getIndex(): 0 | -1 {
    return this._dataObj$.getValue()?.index ?? -1;
  }
}

export const drawerStackService = new DrawerStackService(DrawerStackConfig);
