import { BehaviorSubject } from 'rxjs';
import { authInstance } from '@/platform/api/clients';
import { keyValueStorage } from '@/platform/device/keyValueStorage';
import { position } from '@/platform/device/position';
import type { LocationPermission } from '@/platform/device/positionRecords';
import { secureStorage } from '@/platform/device/secureStorage';
import { Identity } from '@/platform/identity';
import { Logger } from '@/platform/log/logger';
import { locationPermissionGrantService } from '@/platform/permissions';
import { DEFAULT_REGION, type DetectMyLocationResult, regionService } from '@/platform/regionService';
import type { Published } from '@/platform/useSubject';
import type { GuestAddress } from './addressRecords';
import { formatAddressByKeys } from './addressText';
import { GeoAddress, type PlaceReply, type PlacesReply } from './mapsClient';
import { transformPlaceToAddress } from './placeAddress';

export type LocationType = NonNullable<GuestAddress['ftl']>['type'];
export type GrantType = NonNullable<GuestAddress['ftl']>['grantType'];
/** "denied": no permission, no position, or nothing known of it. "error": no address there. */
export type LocationResult = 'granted' | 'denied' | 'error';

const ADDRESS_KEYS = ['building', 'streetAddress', 'suburb', 'city', 'suburbPostcode'];
const LONGEST_PAUSE_MS = 4000;
const RETRY_READING_MS = 5000;
/** The first screen waits for the region; whoever asks for an address is shown that it takes a while. */
const GEOCODE_TIMEOUT_MS = { start: 5000, asked: 20000 };

/** The first run, a guest's address on the phone, and the region that follows from it. */
export class GuestLocation {
  readonly onboardingKey = 'onboarding';
  readonly onboardingAddressKey = 'onboarding.address';
  private readonly _showTips = new BehaviorSubject(false);
  private readonly _onBoarded = new BehaviorSubject<boolean | null>(null);
  private readonly _address = new BehaviorSubject<GuestAddress | null | undefined>(undefined);
  protected readonly identity = new Identity();
  /** The stored address may be read: the first run was done before this start. */
  canGetAddress = false;
  private saves = 0;
  private typedSaves = 0;
  private isCleared = false;
  private isRead = false;
  private retry: ReturnType<typeof setTimeout> | undefined;

  readonly showTips$: Published<boolean> = this._showTips;
  /** Null until it has been read. */
  readonly onBoarded$: Published<boolean | null> = this._onBoarded;
  /** Undefined while none has been read or after it was cleared, null when none is stored. */
  readonly address$: Published<GuestAddress | null | undefined> = this._address;

  get currentAddress(): GuestAddress | null | undefined {
    return this._address.value;
  }

  /** The stored address has still to be read, at a start after the first run. */
  get isAddressComing(): boolean {
    return this.canGetAddress && !this.isRead && !this.isCleared;
  }

  /** Stores a guest's address as the platform knows it, and takes up the region that it lies in. */
  async saveAddress(address: GuestAddress): Promise<void> {
    const mine = (this.saves += 1);
    if (!address.autoDetectedAddress) this.typedSaves += 1;
    const details = (await this.determineRegionFromAddress(address))?.addressDetails;
    // Of two addresses the one that came last stays.
    if (mine !== this.saves) return;
    const saved = details ? rebuilt(details, address) : address;
    await secureStorage.setItem(this.onboardingAddressKey, JSON.stringify(saved));
    if (mine !== this.saves) return;
    this.isCleared = false;
    this._address.next(saved);
  }

  async determineRegionFromAddress(address: GuestAddress): Promise<DetectMyLocationResult | undefined> {
    const hasPosition = typeof address.latitude === 'number' && typeof address.longitude === 'number';
    return hasPosition ? regionService.determineRegionAndStoreId(address) : undefined;
  }

  /** Null when there is none, undefined while the phone refuses to tell: a guest's is then read again. */
  async retrieveAddress(): Promise<GuestAddress | null | undefined> {
    const { saves } = this;
    let text: string | null;
    try {
      text = await this.readAddress();
    } catch {
      // Before the end of the first run, and once it was cleared, there is nothing to miss.
      if (!this.canGetAddress || this.isCleared) return null;
      const isAwaited = () => !this.isCleared && !authInstance.isUser && saves === this.saves;
      clearTimeout(this.retry);
      this.retry = setTimeout(() => isAwaited() && void this.readAgain(isAwaited), RETRY_READING_MS);
      return undefined;
    }
    try {
      const address: unknown = JSON.parse(text ?? 'null');
      return typeof address === 'object' ? (address as GuestAddress | null) : null;
    } catch {
      return null;
    }
  }

  /** Goes on where the start had to do without the address. */
  private async readAgain(isAwaited: () => boolean): Promise<void> {
    const address = await this.retrieveAddress();
    if (address === undefined || !isAwaited()) return;
    this._address.next(address);
    await this.initRegionLocally();
  }

  /** Who took a passing refusal for no address would write an estimate over the one that was typed. */
  private async readAddress(triesLeft = 3): Promise<string | null> {
    try {
      return await secureStorage.getItem(this.onboardingAddressKey);
    } catch (error) {
      if (triesLeft === 0) throw error;
    }
    await new Promise((resolve) => setTimeout(resolve, 100));
    return this.readAddress(triesLeft - 1);
  }

  /** The guest's address, also when it has not been published yet. */
  protected async heldAddress(): Promise<GuestAddress | null | undefined> {
    if (this.currentAddress !== undefined) return this.currentAddress;
    return this.isCleared ? null : this.retrieveAddress();
  }

  /** The first run is done. */
  async onBoarded(): Promise<void> {
    this._showTips.next(true);
    this._onBoarded.next(true);
    await keyValueStorage.setItem(this.onboardingKey, 'true');
  }

  /** Before the first run is done, the phone forgets whatever an earlier installation has left on it. */
  async retrieveOnBoarded(): Promise<boolean | null> {
    const text = await this.readOnBoarded();
    const isDone = text?.toLowerCase() === 'true';
    this._onBoarded.next(isDone);
    if (isDone) this.canGetAddress = true;
    else await this.resetLocalStorage();
    return text === null ? null : isDone;
  }

  /** A record that can't be read is not one that isn't there: the shopper would lose everything. */
  private async readOnBoarded(): Promise<string | null> {
    for (let pause = 100; ; pause = Math.min(2 * pause, LONGEST_PAUSE_MS)) {
      try {
        return await keyValueStorage.getItem(this.onboardingKey);
      } catch (error) {
        Logger.warn('Onboarding', { message: 'Unable to read the first-run record', error });
      }
      await new Promise((resolve) => setTimeout(resolve, pause));
      if (this._onBoarded.value) return 'true';
    }
  }

  async getOnboardingAddress(): Promise<void> {
    if (!this.canGetAddress) return;
    const { saves } = this;
    const address = await this.retrieveAddress();
    this.isRead = true;
    if (saves === this.saves && !this.isCleared) this._address.next(address ?? null);
  }

  hideTips(): void {
    this._showTips.next(false);
  }

  /** Begins the first run anew. Settles when everything has been removed. */
  async resetLocalStorage(): Promise<void> {
    this.identity.begin();
    this.saves += 1;
    this._showTips.next(false);
    this._onBoarded.next(false);
    this._address.next(undefined);
    const clears = await Promise.allSettled([
      keyValueStorage.clear(),
      secureStorage.removeItem(this.onboardingAddressKey),
      authInstance.authentication.storage.clear(),
    ]);
    for (const clear of clears) {
      if (clear.status === 'rejected') {
        Logger.error('Onboarding', { message: 'Unable to clear local storage', error: clear.reason as unknown });
      }
    }
    Logger.info('Onboarding', { message: 'Cleared local storage' });
  }

  async clearOnboardingAddress(): Promise<void> {
    this.isCleared = true;
    this._address.next(undefined);
    await Promise.allSettled([
      keyValueStorage.removeItem(this.onboardingAddressKey),
      secureStorage.removeItem(this.onboardingAddressKey),
    ]);
  }

  /**
   * Asks where the phone is and takes that for the guest's address. Never rejects. `longestMs` is what the position
   * and the look-up may take, each.
   */
  async getAddress(locationType: LocationType, longestMs?: number): Promise<LocationResult> {
    const { typedSaves } = this;
    // A question may stay open for a minute, and so may the search. What the shopper has typed meanwhile is the answer.
    const isTyped = () => typedSaves !== this.typedSaves;
    try {
      await locationPermissionGrantService.requestPermission();
      const permission = locationPermissionGrantService.currentResponse;
      const grantedType = this.logPermission(locationType);
      if (isTyped()) return 'granted';
      if (!permission || !grantedType) return 'denied';
      if (!permission.granted && permission.status.toLowerCase() !== 'granted') return 'denied';
      const maps = new GeoAddress({ timeout: longestMs ?? GEOCODE_TIMEOUT_MS.asked });
      const { latitude, longitude } = await maps.getUserLatLong(false, longestMs);
      const { data } = await maps.getPlaceFromCoords({ lat: latitude, long: longitude });
      if (isTyped()) return 'granted';
      return data ? await this.transformPlaceToAddressAndSave(locationType, grantedType, data) : 'denied';
    } catch {
      return isTyped() ? 'granted' : 'denied';
    }
  }

  /** Tells the log how the phone's question was answered; nothing when it could not be asked. */
  logPermission(locationType: LocationType): GrantType | undefined {
    const permission = locationPermissionGrantService.currentResponse;
    if (!permission) return undefined;
    const grantedType = grantTypeOf(permission);
    Logger.info('Location Permission', { locationType, grantedType, permissionResponse: { ...permission } });
    return grantedType;
  }

  /** Saves what the maps service says of a position as an estimate of the guest's address. */
  async transformPlaceToAddressAndSave(
    type: LocationType,
    grantType: GrantType,
    data: PlacesReply & PlaceReply,
  ): Promise<'granted' | 'error'> {
    const place = transformPlaceToAddress(data);
    if (!place) return 'error';
    const { suburb, suburbPostcode, latitude, longitude } = place;
    const kept = type === 'address' ? place : { suburb, ...(!suburb && { suburbPostcode }), latitude, longitude };
    const address: GuestAddress = { ...formatAddressByKeys(kept, ADDRESS_KEYS), autoDetectedAddress: true };
    Logger.info('Estimated Address', { autoDetectedAddress: true });
    await this.saveAddress({ ...address, ftl: { persistent: true, type, grantType } });
    return 'granted';
  }

  /**
   * The region of a guest, or of a shopper without a delivery address: that of the address that was typed, else
   * of where the phone was last, else of the estimate that is stored.
   */
  async initRegionLocally(): Promise<void> {
    const isSameShopper = this.identity.remember();
    const { saves } = this;
    // Whoever has signed in since has a delivery address, and an address entered since counts more.
    const isNeeded = () => (isSameShopper() || !authInstance.isUser) && saves === this.saves;
    const stored = await this.retrieveAddress();
    // One that can't be read may have been typed, and no estimate may take its place.
    const isTyped = stored !== null && !stored?.autoDetectedAddress;
    const isUsable = await locationPermissionGrantService.canUse();
    if (!isNeeded()) return;
    if (!isUsable || (isTyped && hasCoordinates(stored))) {
      await this.setRegionFrom(stored);
      return;
    }
    try {
      const last = await position.getLastKnownPosition();
      if (!isNeeded()) return;
      if (!hasCoordinates(last) || isTyped) {
        await this.setRegionFrom(hasCoordinates(last) ? last : stored);
        return;
      }
      const maps = new GeoAddress({ timeout: GEOCODE_TIMEOUT_MS.start });
      const { data } = await maps.getPlaceFromCoords({ lat: last.latitude, long: last.longitude });
      if (!data || !isNeeded()) return;
      if ((await this.transformPlaceToAddressAndSave('address', 'once', data)) === 'error') {
        await this.setRegionFrom(stored);
      }
    } catch {
      if (isNeeded()) await this.setRegionFrom(stored);
    }
  }

  async setRegionFromLocalAddressIfAvaiable(): Promise<void> {
    await this.setRegionFrom(await this.retrieveAddress());
  }

  private async setRegionFrom(address?: Coordinates | null): Promise<void> {
    if (hasCoordinates(address)) await regionService.detectMyLocationAndSetRegion(address);
    else regionService.setRegionFromOutside(DEFAULT_REGION);
  }
}

type Coordinates = Pick<GuestAddress, 'latitude' | 'longitude'>;

function hasCoordinates(address?: Coordinates | null): address is { latitude: number; longitude: number } {
  return !!address?.latitude && !!address.longitude;
}

/** The address as the platform keeps it. Coordinates that its reply lacks stay as they were known. */
function rebuilt(details: NonNullable<DetectMyLocationResult['addressDetails']>, known: GuestAddress): GuestAddress {
  return {
    city: details.city ?? '',
    suburbPostcode: details.suburbPostcode ?? '',
    addressName: details.addressName ?? '',
    addressId: details.addressId ?? '',
    latitude: details.latitude || known.latitude || 0,
    longitude: details.longitude || known.longitude || 0,
    streetAddress: details.streetAddress ?? '',
    suburb: details.suburb ?? '',
    autoDetectedAddress: !!known.autoDetectedAddress,
    deliveryInstructions: details.deliveryInstructions ?? '',
    building: details.building ?? '',
  };
}

function grantTypeOf({ ios, android, expires }: LocationPermission): GrantType {
  const lasting = expires === 'never' ? 'always' : 'once';
  const scopes: Partial<Record<string, GrantType>> = { always: 'always', none: 'none', whenInUse: 'once' };
  if (ios) return scopes[ios.scope] ?? lasting;
  return android ? lasting : 'none';
}
