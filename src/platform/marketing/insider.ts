import { BehaviorSubject, type Observable } from 'rxjs';
import { firebaseRemoteConfig } from '../firebase';
import { Logger } from '../log/logger';
import {
  type MarketingEvent,
  type MarketingProduct,
  type MarketingUser,
  marketingSdk,
  NOTIFICATION_OPEN,
} from './marketingSdk';
import { getConfig } from '../remoteConfig';
import { SETTINGS } from '../settings';

export interface MarketingCustomer {
  /** Without it there is nobody to sign in. */
  customerId?: string;
  mobileNumber?: string;
  name?: string;
  lastName?: string;
  language?: { name?: string };
}

/** The marketing service hears of signed-in shoppers only, and only when remote configuration names a partner. */
export class InsiderWrapper {
  active = false;
  private readonly link = new BehaviorSubject<string | null>(null);
  /** The deep link of each opened marketing notification. */
  readonly link$: Observable<string | null> = this.link.asObservable();
  private isSignedIn: () => boolean = () => false;

  /** The commerce client, which itself reports to this service, says here who is signed in. */
  askSignedIn(isSignedIn: () => boolean): void {
    this.isSignedIn = isSignedIn;
  }

  async insiderSetup(): Promise<void> {
    try {
      await firebaseRemoteConfig?.fetch(0);
      await firebaseRemoteConfig?.activate();
      const { insiderPartnerName } = await getConfig({ defaults: { insiderPartnerName: '' } });
      const partner = insiderPartnerName.value;
      this.active = partner.length > 3 && this.isSignedIn();
      if (this.active) this.initInsider(partner);
    } catch (error) {
      Logger.error('Failed to init Insider SDK', error);
    }
  }

  initInsider(partnerName: string): void {
    if (!this.active) return;
    marketingSdk.init(partnerName, SETTINGS.marketingAppId, (type, { data }) => {
      if (type === NOTIFICATION_OPEN && data?.deeplink) this.link.next(data.deeplink);
    });
    marketingSdk.setActiveForegroundPushView();
    marketingSdk.registerWithQuietPermission(false);
  }

  loginCurrentUser({ customerId, mobileNumber, name, lastName, language }: MarketingCustomer): void {
    const user = this.getCurrentUser();
    if (!user || !customerId) return;
    user.login({ userId: customerId, phoneNumber: mobileNumber }, () => {
      if (name) user.setName(name);
      if (lastName) user.setSurname(lastName);
      if (language?.name) user.setLanguage(language.name);
    });
  }

  logoutCurrentUser(): void {
    if (!this.active) return;
    this.getCurrentUser()?.logout();
    this.deactivateInsider();
  }

  getCurrentUser(): MarketingUser | null {
    return this.active ? marketingSdk.getCurrentUser() : null;
  }

  signUpConfirmation(): void {
    if (this.active) marketingSdk.signUpConfirmation();
  }

  /** Nothing while inactive; callers then skip what they would set on the product. */
  createNewProduct(
    code: string,
    name: string,
    taxonomy: readonly string[],
    imageUrl: string,
    price: number,
    currency: string,
  ): MarketingProduct | undefined {
    return this.active ? marketingSdk.createNewProduct(code, name, taxonomy, imageUrl, price, currency) : undefined;
  }

  itemAddedToCart(product: MarketingProduct): void {
    if (this.active) marketingSdk.itemAddedToCart(product);
  }

  itemRemovedFromCart(productCode: string): void {
    if (this.active) marketingSdk.itemRemovedFromCart(productCode);
  }

  cartCleared(): void {
    if (this.active) marketingSdk.cartCleared();
  }

  itemPurchased(orderCode: string, product: MarketingProduct): void {
    if (this.active) marketingSdk.itemPurchased(orderCode, product);
  }

  visitHomePage(): void {
    if (this.active) marketingSdk.visitHomePage();
  }

  visitListingPage(taxonomy: readonly string[]): void {
    if (this.active) marketingSdk.visitListingPage(taxonomy);
  }

  visitProductDetailPage(product: MarketingProduct): void {
    if (this.active) marketingSdk.visitProductDetailPage(product);
  }

  visitCartPage(products: readonly MarketingProduct[]): void {
    if (this.active) marketingSdk.visitCartPage(products);
  }

  /** The event is sent by its `build`. */
  tagEvent(name: string): MarketingEvent | undefined {
    return this.active ? marketingSdk.tagEvent(name) : undefined;
  }

  activateInsider(): void {
    this.active = true;
  }

  deactivateInsider(): void {
    this.active = false;
  }
}

export const Insider = new InsiderWrapper();
