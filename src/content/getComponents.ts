import {
  type BannerItem,
  CmsTypeCode,
  type ContentComponent,
  type ContentSlot,
  type ContentTarget,
  type ProductCollection,
  type SingleBanner,
  type TargetPage,
} from './records';

type TypeCode = ContentComponent['typeCode'];

interface ComponentsRequest {
  page: readonly ContentSlot[];
  type?: TypeCode;
  /** Takes the related types too: all banners, or all product rows. */
  concatSimilarTypes?: boolean;
  target: TargetPage | readonly TargetPage[];
}

export interface FoundComponents {
  components: ContentComponent[];
  /** Each single thing that leads to such a page. */
  items: (BannerItem | SingleBanner | ProductCollection)[];
}

const BANNERS: readonly TypeCode[] = [
  CmsTypeCode.bannerCollection,
  CmsTypeCode.twoByOneBannerCollection,
  CmsTypeCode.banner,
  CmsTypeCode.responsiveBanner,
];
const PRODUCTS: readonly TypeCode[] = [CmsTypeCode.productGrid, CmsTypeCode.productCarousel];

/** The banners and product rows of a page that lead to pages of some kind. */
export async function getComponents({
  page,
  type,
  concatSimilarTypes = false,
  target,
}: ComponentsRequest): Promise<FoundComponents | undefined> {
  if (concatSimilarTypes && !type) console.warn('Ignoring `concatSimilarTypes` as `type` not specified.');
  const targets = [target].flat().map((each) => each.toUpperCase());
  const leadsThere = (to: ContentTarget | undefined) => !!to && targets.includes(to.page.toUpperCase());
  const isWanted = (typeCode: TypeCode) =>
    !type ||
    typeCode === type ||
    (concatSimilarTypes && [BANNERS, PRODUCTS].some((family) => family.includes(typeCode) && family.includes(type)));

  const found: FoundComponents = { components: [], items: [] };
  for (const component of page.flatMap(({ components }) => components ?? [])) {
    if (!isWanted(component.typeCode)) continue;
    const { kept, items } = partOf(component, leadsThere);
    if (items.length === 0) continue;
    found.components.push(kept);
    found.items.push(...items);
  }
  return found.components.length > 0 ? found : undefined;
}

/** A copy of the component with only what leads there. */
function partOf(
  component: ContentComponent,
  leadsThere: (to: ContentTarget | undefined) => boolean,
): { kept: ContentComponent; items: FoundComponents['items'] } {
  switch (component.typeCode) {
    case CmsTypeCode.bannerCollection: {
      const banners = component.banners.filter(({ target }) => leadsThere(target));
      return { kept: { ...component, banners }, items: banners };
    }
    case CmsTypeCode.twoByOneBannerCollection: {
      const pairs = component.banners
        .map((pair) =>
          pair.filter((item) => item && leadsThere(item.target)).map((item) => ({ ...item!, isTwoByOne: true })),
        )
        .filter((pair) => pair.length > 0);
      return { kept: { ...component, banners: pairs as [BannerItem, BannerItem?][] }, items: pairs.flat() };
    }
    case CmsTypeCode.banner:
    case CmsTypeCode.responsiveBanner: {
      const kept = { ...component };
      return { kept, items: leadsThere(component.target) ? [kept] : [] };
    }
    case CmsTypeCode.productGrid:
    case CmsTypeCode.productCarousel: {
      const kept = { ...component, products: [] };
      return { kept, items: component.hasSeeAll && leadsThere(component.seeAllTarget) ? [kept] : [] };
    }
    default:
      return { kept: component, items: [] };
  }
}
