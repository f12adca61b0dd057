import type { AxiosResponse } from 'axios';
import { BehaviorSubject } from 'rxjs';
import { drawerStackService } from '@/navigation/drawerStack';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import type { AnalyticsItem } from '@/platform/analytics/events';
import { authInstance } from '@/platform/api/clients';
import { httpFailureOf } from '@/platform/api/failure';
import { CONFIG } from '@/platform/config';
import { Identity, type IsStillWanted, NewestLoad } from '@/platform/identity';
import { Logger } from '@/platform/log/logger';
import { masked } from '@/platform/log/logMasking';
import { onSignOut } from '@/platform/signOutHooks';
import type { Published } from '@/platform/useSubject';
import type { CommerceProduct } from '@/product/records';
import type { WishlistEntry, WishlistRecord, WishlistsResponse } from './records';

/** The name that makes a list the default one. */
export const DEFAULT_WISHLIST = 'Wish list';

/** What analytics hear of a product that was added; without a record they hear nothing. */
export interface AddedToWishlist {
  price?: number;
  search_term?: string;
  page?: string;
  screen_name?: string;
}

/** Holds the signed-in shopper's wishlists, and the modes of the sheet that manages them. */
export class WishlistService {
  private readonly _wishlists = new BehaviorSubject<WishlistsResponse | null>(null);
  private readonly _currentWishlist = new BehaviorSubject<WishlistRecord | null>(null);
  private readonly _productToManage = new BehaviorSubject('');
  private readonly _showWishlistDrawer = new BehaviorSubject(false);
  private readonly _closeAfterManage = new BehaviorSubject(false);
  private readonly _isUpdating = new BehaviorSubject(false);
  private readonly _canEdit = new BehaviorSubject(true);
  private readonly _isEditing = new BehaviorSubject(false);
  private readonly _isManaging = new BehaviorSubject(false);
  private readonly _isRenaming = new BehaviorSubject(false);
  private readonly _isCreating = new BehaviorSubject(false);
  private readonly _wishlistToRename = new BehaviorSubject('');
  private readonly _httpClient = authInstance.httpClient;
  private readonly identity = new Identity();
  private readonly loads = new NewestLoad<WishlistsResponse>(this.identity);
  /** Whether the lists that are shown belong to who is signed in now. */
  private isShownToOwner: IsStillWanted = () => false;

  /** The lists, the default one first and the others by name; null while none are loaded. */
  readonly wishlist$: Published<WishlistsResponse | null> = this._wishlists;
  readonly currentWishlist$: Published<WishlistRecord | null> = this._currentWishlist;
  /** The product that the sheet moves between lists. */
  readonly productToManage$: Published<string> = this._productToManage;
  readonly showWishlistDrawer$: Published<boolean> = this._showWishlistDrawer;
  readonly closeAfterManage$: Published<boolean> = this._closeAfterManage;
  readonly isUpdating$: Published<boolean> = this._isUpdating;
  readonly canEdit$: Published<boolean> = this._canEdit;
  readonly isEditing$: Published<boolean> = this._isEditing;
  readonly isManaging$: Published<boolean> = this._isManaging;
  readonly isRenaming$: Published<boolean> = this._isRenaming;
  readonly isCreating$: Published<boolean> = this._isCreating;
  /** The list whose name is edited; while a product is moved, the list that it comes from. */
  readonly wishlistToRename$: Published<string> = this._wishlistToRename;

  /** What the last load found out; the wishlist page reads both after it. */
  hasNoWishlists = false;
  failedLoadWishList = false;

  /** Null for a guest. */
  async fetchWishlists(): Promise<WishlistsResponse | null> {
    if (!authInstance.isUser) return null;
    this.hasNoWishlists = false;
    return (await this.loads.run((isWanted) => this.load(isWanted))) ?? null;
  }

  setSortedWishLists(response: WishlistsResponse | null) {
    const sorted = response && { ...response, allWishLists: [...response.allWishLists].sort(byName) };
    this._wishlists.next(sorted);
    const current = this._currentWishlist.value;
    if (current) this.setCurrentWishlist(current.name);
  }

  createWishlist(name: string, defaultWishList = false): Promise<void> {
    return this.change('createWishList', {
      data: { wishListName: name, defaultWishList },
      failure: 'Failed to create wishlist:',
      done: () => {
        const created = { count: 0, creationTime: '', defaultWishList: false, entries: [], name, visibleCount: 0 };
        this.edit((lists) => [created, ...lists]);
      },
    });
  }

  deleteWishlist(wishListName: string): Promise<void> {
    const deleted = this.lists.filter(({ name }) => name === wishListName);
    this.edit((lists) => lists.filter(({ name }) => name !== wishListName));
    if (this._currentWishlist.value?.name === wishListName) this.setCurrentWishlist(DEFAULT_WISHLIST);
    return this.change('deleteWishList', {
      data: { wishListName },
      failure: 'Failed to delete wishlist:',
      undo: () => this.edit((lists) => [...lists.filter(({ name }) => name !== wishListName), ...deleted]),
    });
  }

  /** `productCodes` is one code, or several joined by ", ". */
  addProductToWishlist(
    analytics: AddedToWishlist | null | undefined,
    productCodes: string,
    wishListName = DEFAULT_WISHLIST,
  ): Promise<void> {
    return this.change<ListReply | undefined>('createAndAddProducts', {
      data: { wishListName, productCodes, defaultWishList: false },
      failure: 'Failed to add product to wishlist:',
      done: ({ data }) => {
        if (analytics) logAdded(analytics, entriesOf(data));
      },
    });
  }

  removeProductFromWishlist(productCodes: string, wishListName = DEFAULT_WISHLIST): Promise<void> {
    const isMeant = ({ product }: WishlistEntry) => product.code === productCodes;
    const before = this.lists.find(({ name }) => name === wishListName)?.entries ?? [];
    if (wishListName === this._currentWishlist.value?.name) {
      this.editEntries(wishListName, (entries) => entries.filter((entry) => !isMeant(entry)));
    }
    return this.change('removeItemsFromWishList', {
      data: { wishListName, productCodes },
      failure: 'Failed to remove product from wishlist:',
      // The fetch that follows may fail as well.
      undo: () =>
        this.editEntries(wishListName, (entries) => {
          if (entries.some(isMeant)) return entries;
          const place = before.findIndex(isMeant);
          return [...entries.slice(0, place), ...before.filter(isMeant), ...entries.slice(place)];
        }),
    });
  }

  /** Settles at once: nobody waits for the removals. */
  async removeProductFromAllWishlists(productCode: string): Promise<void> {
    for (const list of this.lists) {
      if (holds(list, productCode)) this.removeProductFromWishlist(productCode, list.name).catch(() => undefined);
    }
  }

  updateWishlistDetails(wishListName = DEFAULT_WISHLIST, updatedWishListName: string): Promise<void> {
    return this.change('updateWishListDetails', {
      data: { wishListName, updatedWishListName },
      failure: 'Failed to update wishlist details:',
      done: () => {
        const isCurrent = this._currentWishlist.value?.name === wishListName;
        this.edit((lists) =>
          lists.map((list) => (list.name === wishListName ? { ...list, name: updatedWishListName } : list)),
        );
        if (isCurrent) this.setCurrentWishlist(updatedWishListName);
      },
    });
  }

  setCurrentWishlist(wishListName: string) {
    const list = this.lists.find(({ name }) => name === wishListName);
    if (list) this._currentWishlist.next(list);
  }

  isProductInWishlist(productCode: string, wishListName = DEFAULT_WISHLIST): boolean {
    return this.lists.some((list) => list.name === wishListName && holds(list, productCode));
  }

  isProductInAnyWishlist(productCode: string): boolean {
    return this.lists.some((list) => holds(list, productCode));
  }

  hasMultipleWishlists(): boolean {
    return this.lists.length > 1;
  }

  /** Opens the sheet to move the product between lists. */
  setProductToManage(productCode: string) {
    this._isManaging.next(true);
    this._isCreating.next(false);
    this._isEditing.next(false);
    this._isRenaming.next(false);
    this._closeAfterManage.next(true);
    this._productToManage.next(productCode);
    this.openWishlistDrawer();
  }

  openWishlistDrawer() {
    drawerStackService.openDrawer('WishlistDrawer', {});
    this._showWishlistDrawer.next(true);
  }

  closeWishlistDrawer() {
    this._isManaging.next(false);
    this._isEditing.next(false);
    this._isRenaming.next(false);
    this._isCreating.next(false);
    if (this._closeAfterManage.value) this._closeAfterManage.next(false);
    this._showWishlistDrawer.next(false);
    drawerStackService.closeDrawer();
  }

  setIsUpdating(isUpdating: boolean) {
    this._isUpdating.next(isUpdating);
  }

  setIsEditing(isEditing: boolean) {
    this._isEditing.next(isEditing);
  }

  setIsManaging(isManaging: boolean) {
    this._isManaging.next(isManaging);
  }

  setIsRenaming(isRenaming: boolean) {
    this._isRenaming.next(isRenaming);
  }

  setIsCreating(isCreating: boolean) {
    this._isCreating.next(isCreating);
  }

  setWishlistToRename(wishListName: string) {
    this._wishlistToRename.next(wishListName);
  }

  clearWishlists() {
    this.identity.begin();
    this._wishlists.next(null);
    this._currentWishlist.next(null);
    this._productToManage.next('');
    this._showWishlistDrawer.next(false);
    this._closeAfterManage.next(false);
    this._isUpdating.next(false);
    this._canEdit.next(true);
    this._isEditing.next(false);
    this._isManaging.next(false);
    this._isRenaming.next(false);
    this._isCreating.next(false);
    this._wishlistToRename.next('');
  }

  private get lists(): WishlistRecord[] {
    return this._wishlists.value?.allWishLists ?? [];
  }

  /** Shows a change before the lists have been fetched again. */
  private edit(change: (lists: WishlistRecord[]) => WishlistRecord[]) {
    const held = this._wishlists.value;
    if (held) this.setSortedWishLists({ ...held, allWishLists: change(held.allWishLists) });
  }

  private editEntries(wishListName: string, change: (entries: WishlistEntry[]) => WishlistEntry[]) {
    this.edit((lists) =>
      lists.map((list) => (list.name === wishListName ? { ...list, entries: change(list.entries) } : list)),
    );
  }

  private async load(isWanted: IsStillWanted): Promise<WishlistsResponse | undefined> {
    try {
      const { data } = await this._httpClient.get<WishlistsReply | undefined>(wishlistsPath('getAllWishLists'), {
        params: { channelType: CONFIG.channelType },
        isWanted,
      });
      if (!isWanted()) return undefined;
      if (!data) throw new Error('The reply holds no lists');
      const response = { ...data, allWishLists: (data.allWishLists ?? []).map(listOf) };
      this.isShownToOwner = this.identity.remember();
      this.setSortedWishLists(response);
      const { lists } = this;
      this._canEdit.next(lists.length > 1);
      if (lists.length <= 1) this._isEditing.next(false);
      if (lists[0] && !this._currentWishlist.value) this._currentWishlist.next(lists[0]);
      this.failedLoadWishList = false;
      return this._wishlists.value ?? undefined;
    } catch (error) {
      if (isWanted()) this.loadFailed(error);
      throw error;
    }
  }

  /** The shopper goes on seeing the lists that are there, unless the shop says that there are none. */
  private loadFailed(error: unknown) {
    const response = httpFailureOf(error)?.response;
    Logger.error('Failed to fetch wishlists:', response);
    this.failedLoadWishList = true;
    this.hasNoWishlists = response?.status === 404;
    if (this.isShownToOwner() && !this.hasNoWishlists) return;
    this._wishlists.next(null);
    this._currentWishlist.next(null);
  }

  /** Every change ends with a fetch, so that in the end the shop's lists are the ones shown. */
  private async change<Reply>(operation: string, { data, failure, done, undo }: Change<Reply>): Promise<void> {
    const isWanted = this.identity.remember();
    try {
      const reply = await this._httpClient.post<Reply>(wishlistsPath(operation), undefined, {
        params: { channelType: CONFIG.channelType, ...data },
        sendOnce: true,
        isWanted,
      });
      if (isWanted()) done?.(reply);
    } catch (error) {
      if (!isWanted()) return;
      console.debug(failure, masked(httpFailureOf(error)?.response));
      undo?.();
      throw error;
    } finally {
      if (isWanted()) this.fetchWishlists().catch(() => undefined);
    }
  }
}

interface Change<Reply> {
  /** All that a change says goes into the query. */
  data: Record<string, string | boolean>;
  /** What a failure is called in the developer's console. */
  failure: string;
  done?(reply: AxiosResponse<Reply>): void;
  undo?(): void;
}

const wishlistsPath = (operation: string) => `telhybris/v2/telvo/wishLists/${operation}`;

type ListReply = Partial<Omit<WishlistRecord, 'entries'>> & { entries?: Partial<WishlistEntry>[] };
type WishlistsReply = { allWishLists?: ListReply[] };

/** An entry whose product has left the range comes without one. */
const entriesOf = (list: ListReply | undefined): WishlistEntry[] =>
  (list?.entries ?? []).filter((entry): entry is WishlistEntry => entry.product !== undefined);

function listOf(list: ListReply): WishlistRecord {
  const entries = entriesOf(list);
  const count = entries.length;
  return { name: '', count, visibleCount: count, creationTime: '', defaultWishList: false, ...list, entries };
}

const holds = (list: WishlistRecord, productCode: string) =>
  list.entries.some(({ product }) => product.code === productCode);

function byName(a: WishlistRecord, b: WishlistRecord): number {
  if (b.name === DEFAULT_WISHLIST) return a.name === DEFAULT_WISHLIST ? 0 : 1;
  if (a.name === DEFAULT_WISHLIST) return -1;
  const [first, second] = [a.name.toLowerCase(), b.name.toLowerCase()];
  return first < second ? -1 : Number(first > second);
}

function logAdded({ price, search_term, page, screen_name }: AddedToWishlist, entries: WishlistEntry[]) {
  firebaseAnalytics.logAddToWishlist({
    currency: 'zar',
    value: price ?? 0,
    search_term,
    items: entries.map(({ product }) => analyticsItem(product, price)),
    page,
    screen_name,
  });
}

function analyticsItem(product: CommerceProduct, price: number | undefined): AnalyticsItem {
  const level = (digit: string) =>
    product.productCategoryLevels?.find(({ categorylevel }) => categorylevel?.endsWith(digit))?.name;
  return {
    item_brand: product.brandName,
    item_id: product.code,
    item_name: product.name,
    item_category: level('1'),
    item_category2: level('2'),
    item_category3: level('3'),
    item_category4: level('4'),
    price,
  };
}

export const wishlistService = new WishlistService();

onSignOut('wishlists', () => wishlistService.clearWishlists());
