import type { QuickLink } from '../followTarget';
import { type FoundComponents, getComponents } from '../getComponents';
import { CmsTypeCode, type ContentComponent, type ContentSlot } from '../records';
import type { ContentListItem, HomeQuickLinks } from '../widgets/ComponentRender';

export const isMainCarousel = (component: ContentComponent) =>
  'mainBannerCarousel' in component && component.mainBannerCarousel === true;

/** What of the page leads to product lists: there each becomes a chip that leads on to the others. */
export async function quickLinksOf(page: readonly ContentSlot[]): Promise<HomeQuickLinks> {
  const leadingToLists = { page, target: 'PLP', concatSimilarTypes: true } as const;
  const banners = await getComponents({ ...leadingToLists, type: CmsTypeCode.bannerCollection });
  const products = await getComponents({ ...leadingToLists, type: CmsTypeCode.productCarousel });
  return { banner: (banners?.items ?? []).map(bannerLink), products: (products?.items ?? []).map(productLink) };
}

type Found = FoundComponents['items'][number];

function bannerLink(item: Found): QuickLink {
  if ('products' in item) return productLink(item);
  const isTwoByOne = 'isTwoByOne' in item && item.isTwoByOne === true;
  return { query: item.target?.value ?? '', title: item.name, bannerImage: item.source, isTwoByOne };
}

const productLink = (item: Found): QuickLink =>
  'products' in item ? { query: item.seeAllTarget?.value ?? '', title: item.title } : bannerLink(item);

/**
 * The page as one list, without its main carousel. An item that has not changed stays the same record, so that only
 * what is new is drawn when the page grows.
 */
export function contentList(
  page: readonly ContentSlot[],
  quickLinks: HomeQuickLinks,
  before: readonly ContentListItem[],
  sources: WeakMap<ContentListItem, ContentComponent>,
): ContentListItem[] {
  const known = new Map(before.map((item) => [sources.get(item), item]));
  return page.flatMap(({ slotId, components }) =>
    (components ?? [])
      .filter((component) => !isMainCarousel(component))
      .map((component) => {
        const same = known.get(component);
        if (same?.quickLinks === quickLinks) return same;
        const item = { ...component, renderKey: `${slotId}__${component.uid}`, quickLinks };
        sources.set(item, component);
        return item;
      }),
  );
}
