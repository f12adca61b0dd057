import type { ProductSummary } from '@/product/productSummary';

export type TargetPage = 'PDP' | 'PLP' | 'CLP' | 'PCP' | 'CCP' | 'LP' | '';

/** Where a piece of content leads; empty texts when it leads nowhere. */
export interface ContentTarget {
  page: TargetPage;
  value: string;
  pageLevel: string;
}

export const CmsTypeCode = {
  bannerCollection: 'AdvancedOverlayCollectionComponent',
  twoByOneBannerCollection: 'Simple1x2BannerCollectionComponent',
  productCarousel: 'ProductCarouselComponent',
  productGrid: 'CuratedProductGridComponent',
  banner: 'SimpleBannerComponent',
  responsiveBanner: 'SimpleResponsiveBannerComponent',
  paragraph: 'CMSParagraphComponent',
  navigationCollection: 'TelvoNavigationCollectionComponent',
  imageLinkCollection: 'CMSImageLinkCollectionComponent',
} as const;

interface CmsMedia {
  url?: string;
}

export interface CmsBanner {
  name?: string;
  targetPage?: string;
  targetPageValue?: string;
  linkComponents?: { urlLink?: string }[];
  media?: CmsMedia;
}

export interface CmsImageLink {
  images?: CmsMedia;
  targetPage?: string;
  targetValue?: string;
  urlLink?: string;
  url?: string;
  displayText?: string;
}

export interface CmsNavigationLink {
  text?: string;
  targetPage?: string;
  targetPageValue?: string;
  urlLink?: string;
  url?: string;
  targetUrl?: string;
}

/** A component as the CMS sends it; which fields are there depends on its type. */
export interface CmsComponent {
  typeCode: string;
  uid: string;
  name?: string;
  targetPage?: string;
  targetPageValue?: string;
  urlLink?: string;
  url?: string;
  banners?: CmsBanner[] | CmsBanner;
  media?: CmsMedia;
  responsiveMedia?: { mobile?: CmsMedia };
  products?: ProductSummary[];
  showViewAll?: boolean;
  title?: string;
  content?: string;
  htmlId?: string;
  imageLinkComponents?: CmsImageLink[];
  telvoNavigationComponents?: CmsNavigationLink[];
}

export interface CmsContentSlot {
  slotId: string;
  position?: string;
  components?: { component?: CmsComponent[] };
}

export interface BannerItem {
  source: string;
  name: string;
  target: ContentTarget;
  isTwoByOne?: boolean;
}

export interface NavigationLink {
  active: boolean;
  target: ContentTarget;
  text: string;
  uid: string;
}

export interface CategoryTile {
  image?: string;
  isPromotion: boolean;
  target: ContentTarget;
  link: string;
  title?: string;
}

interface ComponentBase {
  uid: string;
}

export interface BannerCollection extends ComponentBase {
  typeCode: typeof CmsTypeCode.bannerCollection;
  banners: BannerItem[];
  /** Set on the home page's hero carousel. */
  mainBannerCarousel?: boolean;
}

export interface TwoByOneBannerCollection extends ComponentBase {
  typeCode: typeof CmsTypeCode.twoByOneBannerCollection;
  banners: [BannerItem, BannerItem?][];
}

export interface SingleBanner extends ComponentBase {
  typeCode: typeof CmsTypeCode.banner | typeof CmsTypeCode.responsiveBanner;
  source: string;
  name: string;
  target?: ContentTarget;
}

export interface ProductCollection extends ComponentBase {
  typeCode: typeof CmsTypeCode.productCarousel | typeof CmsTypeCode.productGrid;
  type: 'Carousel' | 'Grid' | 'List';
  name?: string;
  products: ProductSummary[];
  seeAllTarget?: ContentTarget;
  hasSeeAll: boolean;
  title?: string;
  seeAllSearchTitle?: string;
  placementId?: string;
  strategyId?: string;
}

export interface NavigationCollection extends ComponentBase {
  typeCode: typeof CmsTypeCode.navigationCollection;
  links: NavigationLink[];
  target: ContentTarget;
}

export interface ImageLinkCollection extends ComponentBase {
  typeCode: typeof CmsTypeCode.imageLinkCollection;
  data: CategoryTile[];
}

export interface Paragraph extends ComponentBase {
  typeCode: typeof CmsTypeCode.paragraph;
  text: string;
}

export type ContentComponent =
  | BannerCollection
  | TwoByOneBannerCollection
  | SingleBanner
  | ProductCollection
  | NavigationCollection
  | ImageLinkCollection
  | Paragraph;

export interface ContentSlot {
  slotId: string;
  /** A list: ready; null: held back by the server, to be fetched; absent: nothing in it can be shown. */
  components?: ContentComponent[] | null;
  /** On the home page a slot gives up one single banner to the carousel at the top. */
  hasLostBanner?: true;
}
