/*
 * Keeps the region whose store serves the shopper and offers it through synchronous getters and
 * streams. A region comes from storage when the service is built, from a setter, or from a request
 * that sends an address. Each route ends in `choose`, where a number decides whether a late result
 * still counts. An accepted region goes to analytics, then to subscribers, one of which writes it
 * to storage for the next run. The address request also brings the user type, the trolley's unit
 * count and the names for the log.
 */
import { BehaviorSubject, concatMap, filter } from 'rxjs';
import { firebaseAnalytics } from './analytics/analytics';
import { authInstance } from './api/clients';
import { userPath } from './api/userPath';
import { keyValueStorage } from './device/keyValueStorage';
import { Identity } from './identity';
import { Logger } from './log/logger';
import { trolley } from './trolleyHook';
import type { Published } from './useSubject';

/** The store that serves everybody whose own is not known. */
export const DEFAULT_REGION = 'T10';

export interface RegionRecord {
  name?: string;
  isocode?: string;
  defaultPointOfService?: string;
  closestPointOfService?: string;
}

/** What the platform says of an address, or a bare store id. */
export type Region = RegionRecord | string;

/** What is known of an address whose store is wanted. */
export interface DetectionAddress {
  streetAddress?: string | null;
  suburb?: string | null;
  building?: string | null;
  city?: string | null;
  suburbPostcode?: string | null;
  addressName?: string | null;
  deliveryInstructions?: string | null;
  latitude?: number | null;
  longitude?: number | null;
}

export interface DetectMyLocationResult {
  region?: RegionRecord;
  userDetails?: {
    firstName?: string;
    lastName?: string;
    customerUid?: string;
    customerId?: string;
    customerType?: string;
    staffPensionerType?: string;
  };
  cartDetails?: { totalUnitCount?: number };
  addressDetails?: {
    addressId?: string;
    addressName?: string;
    streetAddress?: string;
    suburb?: string;
    building?: string;
    city?: string;
    suburbPostcode?: string;
    latitude?: number;
    longitude?: number;
    deliveryInstructions?: string;
  };
}

/** Knows which region and store serve the shopper. */
export class RegionService {
  private readonly storageKey = 'region';
  private readonly _currentRegion = new BehaviorSubject<Region | null>(null);
  private readonly _userType = new BehaviorSubject<string | null>(null);
  private readonly _activeRegions = new BehaviorSubject<unknown>(null);
  private readonly identity = new Identity();
  /** Choices of a region are numbered as they begin; of those that took effect the newest stands. */
  private choices = 0;
  private newestChoice = 0;

  readonly currentRegion$: Published<Region | null> = this._currentRegion;
  /** "staff" or "pensioner", in any case of letters; null for everybody else. */
  readonly userType$: Published<string | null> = this._userType;
  readonly activeRegions$: Published<unknown> = this._activeRegions;

  constructor() {
    // One write after the other, so that the newest region is the one that stays.
    this._currentRegion
      .pipe(
        filter((region): region is Region => !!region),
        concatMap((region) => this.storeRegion(region)),
      )
      .subscribe();
    // Not waited for: until the read ends or a region is chosen, `region` is null and `store`
    // answers 'T10'.
    void this.restore();
  }

  /** The store that catalogue, trolley, checkout and orders are asked for. */
  get store(): string {
    return storeOf(this.region) || DEFAULT_REGION;
  }

  get storeISO(): string | undefined {
    return typeof this.region === 'string' ? undefined : this.region?.isocode;
  }

  /**
   * A bare id stands for itself and null gives 'T10', but a record without this field gives
   * undefined; `store` would fall back to 'T10' there.
   */
  get default(): string | undefined {
    return typeof this.region === 'object' && this.region
      ? this.region.defaultPointOfService
      : (this.region ?? DEFAULT_REGION);
  }

  get closest(): string | undefined {
    return typeof this.region === 'object' && this.region
      ? this.region.closestPointOfService
      : (this.region ?? DEFAULT_REGION);
  }

  get region(): Region | null {
    return this._currentRegion.value;
  }

  get userType(): string | null {
    return this._userType.value;
  }

  /**
   * Takes the next number, so it outranks a detection that began earlier and is still waiting for
   * its reply.
   */
  setRegion(region: Region | null) {
    this.choose(region, (this.choices += 1));
  }

  /**
   * An older choice is dropped whole. Say a detection begins as 1 and a store is picked as 2
   * before the reply: `newestChoice` is then 2, and the reply's 1 < 2 leaves the picked store in
   * place. Equal numbers pass, which lets the restored region in with 0.
   */
  private choose(region: Region | null, choice: number) {
    if (choice < this.newestChoice) return;
    this.newestChoice = choice;
    // Comes before `next`, which calls subscribers at once, so analytics has the new store id by
    // the time they react.
    firebaseAnalytics.setStoreId(typeof region === 'string' ? region : storeOf(region) || DEFAULT_REGION);
    this._currentRegion.next(region);
  }

  setRegionFromOutside(region: Region | null) {
    this.setRegion(region);
  }

  setUserType(type: unknown) {
    if (typeof type === 'string') this._userType.next(type);
  }

  /** Asks which store serves the address. Without an answer the shopper goes on with the default one. */
  async detectMyLocationAndSetRegion(address: DetectionAddress): Promise<DetectMyLocationResult> {
    // Number and shopper are both noted before the request, because either can change while it is
    // under way.
    const choice = (this.choices += 1);
    const isSameShopper = this.identity.remember();
    let result: DetectMyLocationResult;
    try {
      const reply = await authInstance.httpClient.post<DetectMyLocationResult>(
        userPath`detectMyLocation`,
        detectionBody(address),
        { params: { fields: 'DEFAULT', cartId: trolley.cartId() } },
      );
      result = reply.data;
    } catch {
      // A failed request still yields to a newer choice. The caller gets a result that names the
      // default store, not an error.
      this.choose(DEFAULT_REGION, choice);
      return { region: { name: 'Default', defaultPointOfService: DEFAULT_REGION } };
    }
    const { region, userDetails, cartDetails } = result;
    this.choose(region ?? DEFAULT_REGION, choice);
    // The region above counts even if the shopper has changed meanwhile; user type, unit count and
    // log names are then left alone.
    if (!isSameShopper()) return result;
    if (userDetails?.staffPensionerType) this.setUserType(userDetails.staffPensionerType);
    // Without `cartDetails` the count stays as it was; with them but without a total, null is
    // passed on.
    if (cartDetails) trolley.showUnitCount(cartDetails.totalUnitCount ?? null);
    if (userDetails?.firstName) Logger.setUserName(`${userDetails.firstName} ${userDetails.lastName ?? ''}`);
    Logger.setUserEmail(userDetails?.customerUid || 'anonymous');
    return result;
  }

  /**
   * A failed request does not reach the catch here, since detection has already turned it into the
   * default region. A reply without a region is returned but not logged, and a latitude of 0 is
   * logged as 'Default', like a missing one.
   */
  async determineRegionAndStoreId(address: DetectionAddress): Promise<DetectMyLocationResult | undefined> {
    try {
      const result = await this.detectMyLocationAndSetRegion(address);
      if (result.region) {
        const retrievedFrom = address.latitude ? 'Coordinates' : 'Default';
        Logger.info('Region set', { region: result.region, retrievedFrom });
      }
      return result;
    } catch (error) {
      Logger.error('Regions', { message: 'Failed to get region and store id for user', error });
      return undefined;
    }
  }

  /**
   * On failure subscribers get null in place of an earlier answer, and the caller still gets the
   * error.
   */
  async getActiveRegions(): Promise<unknown> {
    try {
      const { data } = await authInstance.httpClient.get<unknown>('telhybris/v2/telvo/regions', {
        params: { fields: 'DEFAULT' },
      });
      this._activeRegions.next(data ?? null);
      return data;
    } catch (error) {
      this._activeRegions.next(null);
      throw error;
    }
  }

  /** Takes up the region of the last run, unless somebody has chosen another one meanwhile. */
  private async restore() {
    const text = await keyValueStorage.getItem(this.storageKey).catch(() => null);
    // Checked after the read, as a choice may have taken effect during it. A detection still
    // waiting has not raised `newestChoice`, so the stored region fills the gap until the reply
    // replaces it.
    if (this.newestChoice > 0) return;
    if (text === null) {
      this.choose(DEFAULT_REGION, 0);
      return;
    }
    const region = parseRegion(text);
    if (region === undefined) return;
    this.choose(region, 0);
    Logger.info('Region set', { region, retrievedFrom: 'Storage' });
  }

  /**
   * Failures of storage end here: a rejection would end the constructor's subscription and with it
   * all later writes. The comparison spares a write when the text is already stored, as it usually
   * is after a restore.
   */
  private async storeRegion(region: Region) {
    const text = JSON.stringify(region);
    try {
      if ((await keyValueStorage.getItem(this.storageKey)) !== text) {
        await keyValueStorage.setItem(this.storageKey, text);
      }
    } catch (error) {
      Logger.warn('Regions', { message: 'Unable to store the region', error });
    }
  }
}

/**
 * The closest store wins; `||` passes over an empty id too, so '' as closest and 'T20' as default
 * give 'T20'.
 */
function storeOf(region: Region | null): string | undefined {
  return typeof region === 'string' ? region : region?.closestPointOfService || region?.defaultPointOfService;
}

/**
 * Stored text is JSON, so a bare id has its quotes: '"T10"' gives T10, while T10 without them
 * fails to parse and gives undefined, as do numbers and null.
 */
function parseRegion(text: string): Region | undefined {
  try {
    const region: unknown = JSON.parse(text);
    const isRegion = typeof region === 'string' || (typeof region === 'object' && region !== null);
    return isRegion ? (region as Region) : undefined;
  } catch {
    return undefined;
  }
}

/**
 * Fills each gap, so that no field is left out: a suburb of ' Woodmead ' with a null latitude and
 * no name is sent as 'Woodmead', 0 and 'Default'.
 */
function detectionBody(address: DetectionAddress) {
  return {
    activeOnly: true,
    addressId: '',
    streetAddress: address.streetAddress?.trim() ?? '',
    suburb: address.suburb?.trim() ?? '',
    building: address.building || '',
    city: address.city || '',
    suburbPostcode: address.suburbPostcode || '',
    addressName: address.addressName || 'Default',
    deliveryInstructions: address.deliveryInstructions || '',
    latitude: address.latitude || 0,
    longitude: address.longitude || 0,
    defaultAddress: false,
    verifyAddressRegion: false,
    verifyAddressViolation: false,
    verifyAddressHomestoreRegion: false,
    validated: true,
    countryIso: 'ZA',
    useThisAsLastSelectedAddress: true,
    autoDetectedAddress: false,
  };
}

export const regionService = new RegionService();
