import { recordOutside } from '../outsideRecords';

/** What the app expects of the Insider SDK. */
export interface MarketingSdk {
  init(partnerName: string, appId: string, onCallback: (type: string, data: MarketingCallbackData) => void): void;
  setActiveForegroundPushView(): void;
  registerWithQuietPermission(enabled: boolean): void;
  getCurrentUser(): MarketingUser | null;
  signUpConfirmation(): void;
  createNewProduct(
    code: string,
    name: string,
    taxonomy: readonly string[],
    imageUrl: string,
    price: number,
    currency: string,
  ): MarketingProduct;
  itemAddedToCart(product: MarketingProduct): void;
  itemRemovedFromCart(productCode: string): void;
  cartCleared(): void;
  itemPurchased(saleId: string, product: MarketingProduct): void;
  visitHomePage(): void;
  visitListingPage(taxonomy: readonly string[]): void;
  visitProductDetailPage(product: MarketingProduct): void;
  visitCartPage(products: readonly MarketingProduct[]): void;
  tagEvent(name: string): MarketingEvent;
}

export interface MarketingCallbackData {
  data?: { deeplink?: string };
}

export interface MarketingIdentifiers {
  userId: string;
  phoneNumber?: string;
}

export interface MarketingUser {
  login(identifiers: MarketingIdentifiers, onDone: () => void): void;
  logout(): void;
  setName(name: string): void;
  setSurname(surname: string): void;
  setLanguage(language: string): void;
}

export interface MarketingProduct {
  setQuantity(quantity: number): MarketingProduct;
  setPromotionName(name: string): MarketingProduct;
  setSalePrice(price: number): MarketingProduct;
}

/** A custom event; `build` sends it. */
export interface MarketingEvent {
  build(): void;
}

export const NOTIFICATION_OPEN = 'NOTIFICATION_OPEN';

/** A product whose fields lie open, so that they show in the record. */
class RecordedProduct implements MarketingProduct {
  quantity?: number;
  promotionName?: string;
  salePrice?: number;

  constructor(
    readonly code: string,
    readonly name: string,
    readonly taxonomy: readonly string[],
    readonly imageUrl: string,
    readonly price: number,
    readonly currency: string,
  ) {}

  setQuantity(quantity: number) {
    this.quantity = quantity;
    return this;
  }

  setPromotionName(name: string) {
    this.promotionName = name;
    return this;
  }

  setSalePrice(price: number) {
    this.salePrice = price;
    return this;
  }
}

/** The SDK has no package of its own here: what it would be told is left with the local shop. */
class RecordingSdk implements MarketingSdk {
  private onCallback: ((type: string, data: MarketingCallbackData) => void) | undefined;

  private readonly user: MarketingUser = {
    login: ({ userId }, onDone) => {
      this.record('login', { userId });
      onDone();
    },
    logout: () => this.record('logout'),
    // That a name was passed on is worth a record, the name is not.
    setName: () => this.record('setName'),
    setSurname: () => this.record('setSurname'),
    setLanguage: (language) => this.record('setLanguage', { language }),
  };

  init(partnerName: string, appId: string, onCallback: (type: string, data: MarketingCallbackData) => void) {
    this.onCallback = onCallback;
    this.record('init', { partnerName, appId });
  }

  /** What the SDK does when the shopper presses one of its notifications. */
  openNotification(data: MarketingCallbackData) {
    this.onCallback?.(NOTIFICATION_OPEN, data);
  }

  setActiveForegroundPushView() {
    this.record('setActiveForegroundPushView');
  }

  registerWithQuietPermission(enabled: boolean) {
    this.record('registerWithQuietPermission', { enabled });
  }

  getCurrentUser() {
    return this.user;
  }

  signUpConfirmation() {
    this.record('signUpConfirmation');
  }

  createNewProduct(...product: ConstructorParameters<typeof RecordedProduct>) {
    return new RecordedProduct(...product);
  }

  itemAddedToCart(product: MarketingProduct) {
    this.record('itemAddedToCart', { product });
  }

  itemRemovedFromCart(productCode: string) {
    this.record('itemRemovedFromCart', { productCode });
  }

  cartCleared() {
    this.record('cartCleared');
  }

  itemPurchased(saleId: string, product: MarketingProduct) {
    this.record('itemPurchased', { saleId, product });
  }

  visitHomePage() {
    this.record('visitHomePage');
  }

  visitListingPage(taxonomy: readonly string[]) {
    this.record('visitListingPage', { taxonomy });
  }

  visitProductDetailPage(product: MarketingProduct) {
    this.record('visitProductDetailPage', { product });
  }

  visitCartPage(products: readonly MarketingProduct[]) {
    this.record('visitCartPage', { products });
  }

  tagEvent(name: string): MarketingEvent {
    return { build: () => this.record('tagEvent', { name }) };
  }

  private record(call: string, details: object = {}) {
    recordOutside('marketing', { call, ...details });
  }
}

export const marketingSdk = new RecordingSdk();
