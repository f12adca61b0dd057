// What the shop knows of a product, whichever interface asks. How a reply looks is decided in `replies/`.

export type PictureSpec = {
  kind: string;
  /** Main colour and label colour of the drawing. */
  colour: string;
  accent: string;
};

/** The promotional sashes that the chain prints, by the key that the gateway sends. */
export type SashKey =
  | 'OnPromotion'
  | 'OnlinePromotion'
  | 'LastChance'
  | 'BlackFriday'
  | 'MyPrice'
  | 'Limited Offer'
  | 'Cyber Monday'
  | 'PERKLY'
  | 'RESTRICTEDSHOPPINGCAMPAIGN'
  | 'OnlineExclusive'
  | 'OnlineOnly'
  | 'Toy Fair Week';

/** Where a product can be had. A list of regions names those that have run out. */
export type Supply = 'plenty' | 'scarce' | 'none' | { soldOutIn: string[] };

export type ProductRecord = {
  code: string;
  /** The gateway's own number of the product. */
  itemId: string;
  brand: string;
  /** Name without brand and size, as in "Super Maize Meal". */
  title: string;
  /** "10 kg", "Size 8", "Red"; empty for a product that comes in one form. */
  size: string;
  /** Units in a case; 1 for what is sold one by one. */
  inCase: number;
  category: string;
  about: string[];
  model?: string;
  /** Rows under "Product Information". */
  features: Record<string, string>;
  classification: Record<string, string | { key: string; value: string }[]>;
  dimensions: { length: number; width: number; height: number; weight: number };
  picture: PictureSpec | undefined;
  /** Regular price in rand where no region has its own. */
  price: number;
  /** Price while the product is on promotion. */
  promotionPrice?: number;
  /** In the order in which the servers list them. */
  sashes: SashKey[];
  supply: Supply;
  variants: { code: string; names: string[] }[];
  units: { key: string; code: string }[];
  /** Most units that one customer may buy; 0 for no limit. */
  limit: number;
  liquor: boolean;
  tvLicence: boolean;
  buyNow: boolean;
  /** No courier takes it. */
  pickupOnly?: boolean;
  /** Set for goods that a marketplace seller supplies. */
  seller?: string;
  /** Fees that only the shop itself puts into a trolley. */
  fee: boolean;
  /** Number of reviews. */
  reviews: number;
};
