import type { CommerceProduct } from '@/product/records';

export interface WishlistEntry {
  product: CommerceProduct;
}

/** One list; its name is its key everywhere. */
export interface WishlistRecord {
  name: string;
  count: number;
  visibleCount: number;
  creationTime: string;
  defaultWishList: boolean;
  entries: WishlistEntry[];
}

export interface WishlistsResponse {
  allWishLists: WishlistRecord[];
}
