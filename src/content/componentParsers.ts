import { isValidUrl, urlTransform } from '@/navigation/links';
import { isFalsey } from '@/platform/emptiness';
import { FeatureFlagStore } from '@/platform/featureFlags';
import { getTarget, isComplete, lastSegment, targetOf, TOP_SELLER_COMPONENT_ID } from './contentTarget';
import { ParserErrorHandler } from './parserErrors';
import {
  type BannerCollection,
  type BannerItem,
  type CmsBanner,
  type CmsComponent,
  CmsTypeCode,
  type ContentTarget,
  type ImageLinkCollection,
  type NavigationCollection,
  type NavigationLink,
  type Paragraph,
  type ProductCollection,
  type SingleBanner,
  type TwoByOneBannerCollection,
} from './records';

// One parser for each kind of component that the app can show. Undefined: there is nothing to show.

const warns = (condition: boolean, message: string, meta?: unknown) =>
  ParserErrorHandler.sendError('warning', condition, meta === undefined ? { message } : { message, meta });
const fails = (condition: boolean, message: string, meta?: unknown) =>
  ParserErrorHandler.sendError('error', condition, meta === undefined ? { message } : { message, meta });

function bannersOf(component: CmsComponent): BannerItem[] | undefined {
  const { banners } = component;
  if (warns(!banners, 'Missing "banners"', component) || !banners) return undefined;
  fails(!Array.isArray(banners), '"banners" is not an array/list', component);
  const items = [banners].flat().flatMap(bannerOf);
  return warns(items.length === 0, 'no banners remaining after parsing') ? undefined : items;
}

function bannerOf(banner: CmsBanner): BannerItem | [] {
  const target = targetOf(banner.targetPage, banner.targetPageValue, banner.linkComponents?.[0]?.urlLink);
  const source = banner.media?.url ?? '';
  const isUnusable =
    warns(!target.page, 'banner does not have a target page', banner) ||
    warns(!target.value, 'banner does not have a target value', banner) ||
    warns(!source, 'banner is missing an image', banner) ||
    warns(source.includes(' '), 'banner has space in image URL', banner);
  return isUnusable ? [] : { source, name: banner.name ?? '', target };
}

export function ParserCarouselBanner(component: CmsComponent): BannerCollection | undefined {
  const banners = bannersOf(component);
  return banners && { typeCode: CmsTypeCode.bannerCollection, uid: component.uid, banners };
}

export function ParserCarouselTwoOneBanner(component: CmsComponent): TwoByOneBannerCollection | undefined {
  const banners = bannersOf(component);
  if (!banners) return undefined;
  const pairs: TwoByOneBannerCollection['banners'] = [];
  for (let first = 0; first < banners.length; first += 2) pairs.push([banners[first]!, banners[first + 1]]);
  return { typeCode: CmsTypeCode.twoByOneBannerCollection, uid: component.uid, banners: pairs };
}

export function ParserCarouselProduct(component: CmsComponent): ProductCollection | undefined {
  const { uid, name, title, products, showViewAll, targetPage, targetPageValue } = component;
  const typeCode = component.typeCode as ProductCollection['typeCode'];
  const type =
    typeCode === CmsTypeCode.productGrid ? 'Grid' : typeCode === CmsTypeCode.productCarousel ? 'Carousel' : 'List';
  const own: ContentTarget = {
    page: (targetPage ?? '') as ContentTarget['page'],
    value: targetPageValue ?? '',
    pageLevel: '',
  };

  if (uid === TOP_SELLER_COMPONENT_ID) {
    const seeAllTarget = isComplete(own) ? own : undefined;
    const hasSeeAll = showViewAll === true && !!seeAllTarget;
    return { type, name, products: [], seeAllTarget, hasSeeAll, typeCode, uid, title };
  }

  if (warns(!products, 'Missing "products"', component) || !products) return undefined;
  if (fails(!Array.isArray(products), '"products" is not an array/list', component)) return undefined;
  const complete = products.filter(
    (product) =>
      !(
        warns(!product.code, 'product missing product code', product) ||
        warns(!product.price, 'product missing price', product) ||
        warns(!product.formattedProductName || !product.name, 'product missing name', product) ||
        warns(!product.images?.length, 'product missing images', product)
      ),
  );
  if (warns(complete.length === 0, 'no products remaining after parsing')) return undefined;

  const { target, seeAllSearchTitle } = seeAllOf(own);
  const hasSeeAll = isComplete(target);
  return {
    type,
    name,
    products: complete,
    seeAllTarget: hasSeeAll ? target : undefined,
    hasSeeAll,
    typeCode,
    uid,
    title,
    seeAllSearchTitle,
  };
}

/** Editors may paste a whole address where a search query is wanted. */
function seeAllOf(own: ContentTarget): { target: ContentTarget; seeAllSearchTitle?: string } {
  const isAddress = own.page === 'PLP' && isValidUrl(own.value);
  if (!isAddress || !FeatureFlagStore.getInstance().seeAllContentPageEnabled()) return { target: own };
  const target = getTarget(own.value);
  if (target.value) return { target };
  const link = urlTransform(own.value);
  if (link?.type !== 'search') return { target };
  const { text, searchQuery } = link.params;
  return {
    target: { page: 'PLP', value: searchQuery ?? '', pageLevel: '' },
    seeAllSearchTitle: text ? (text.charAt(0).toUpperCase() + text.slice(1)).replaceAll('+', ' ') : 'Search results',
  };
}

export function ParserSingleBanner(component: CmsComponent): SingleBanner | undefined {
  // The web shop's own logo stands among the banners of many pages.
  if (JSON.stringify(component).toLowerCase().includes('logo')) return undefined;
  const { uid, name, media, responsiveMedia, targetPage, targetPageValue, urlLink, url } = component;
  if (warns(!media, 'Missing "media"')) return undefined;
  const address = (responsiveMedia?.mobile ?? media)?.url;
  if (warns(!address, 'no image url') || !address) return undefined;
  const target = targetOf(targetPage, targetPageValue, urlLink, url);
  const typeCode = component.typeCode as SingleBanner['typeCode'];
  return {
    // Some addresses come encoded.
    source: encodeURI(address).replaceAll('%25', '%'),
    name: name ?? '',
    typeCode,
    uid,
    ...(isComplete(target) && { target }),
  };
}

export function ParserText({ uid, name, content }: CmsComponent): Paragraph | undefined {
  if (FeatureFlagStore.getInstance().isHideCmsParagraphComponent()) return undefined;
  if (warns(!content, 'Missing "content"')) return undefined;
  if (name?.toLowerCase().includes('breadcrumb')) return undefined;
  if (warns(typeof content !== 'string', '"content" is not a string') || typeof content !== 'string') return undefined;
  const lines = content
    .replace(/<[^<>]*>/g, '')
    .split(/\r\n|\r|\n/)
    .map((line) => line.trim());
  return { typeCode: CmsTypeCode.paragraph, uid, text: lines.filter(Boolean).join('\n') };
}

export function ParserCarouselNavigation(component: CmsComponent): NavigationCollection | undefined {
  const { uid, telvoNavigationComponents: entries, targetPage, targetPageValue, urlLink, url } = component;
  if (warns(!entries, 'navigation component not supported', component) || !entries) return undefined;
  const target = targetOf(targetPage, targetPageValue, urlLink, url);
  const links = entries.flatMap((entry): NavigationLink | [] => {
    const label = lastSegment(entry.targetUrl ?? '');
    const own: ContentTarget = label
      ? { page: 'CCP', value: label, pageLevel: '' }
      : targetOf(entry.targetPage, entry.targetPageValue, entry.urlLink, entry.url);
    if (!isComplete(own) || !entry.text) return [];
    return { active: own.page === target.page && own.value === target.value, target: own, text: entry.text, uid };
  });
  const [first] = links;
  if (warns(!first, 'no navigations remaining after parsing') || !first) return undefined;
  first.active = true;
  return { links, typeCode: CmsTypeCode.navigationCollection, uid, target };
}

export function ParserCMSLinkCollection({
  htmlId,
  imageLinkComponents,
}: CmsComponent): ImageLinkCollection | undefined {
  if (!isFalsey(htmlId) && htmlId !== 'categoryCarouselCollection') return undefined;
  const data = (imageLinkComponents ?? []).map(({ images, targetPage, targetValue, urlLink, url, displayText }) => ({
    image: images?.url || undefined,
    isPromotion: false,
    target: targetOf(targetPage, targetValue, urlLink, url),
    link: '',
    title: displayText || undefined,
  }));
  return { typeCode: CmsTypeCode.imageLinkCollection, uid: '', data };
}
