import { type Found, findProducts } from '../../listing';
import { BANNERS, type BannerName } from '../banners';
import { categoryOf } from '../categories';
import { type Block, bannerLink, pageNamed, type Slot, slotsOf } from '../pages';
import { bannerAddress, brandAddress, categoryAddress } from '../pictures/medias';
import { listedProduct } from './commerceProduct';
import type { Asked } from './common';

// Pages as the content system of the commerce platform tells them.

/** The row that the app fills with the top sellers of the store. */
const TOP_SELLERS = 'cmsitem_002301110426';

const PRODUCTS_IN_A_ROW = 10;

const banner = (name: BannerName, shape: 'wide' | 'square', { origin }: Asked) => ({
  name: BANNERS[name].headline,
  media: { url: bannerAddress(origin, name, shape) },
});

/** A banner names its target itself, or has a link of the web shop. */
const targetFields = (name: BannerName) => {
  const { target } = BANNERS[name];
  return target && { targetPage: target.page, targetPageValue: target.value };
};

const collected = (name: BannerName, shape: 'wide' | 'square', asked: Asked) => ({
  ...banner(name, shape, asked),
  ...(targetFields(name) ?? { linkComponents: [{ urlLink: asked.origin + bannerLink(name) }] }),
});

const searchLink = (words: string, { origin }: Asked): string =>
  `${origin}/search?${new URLSearchParams({ q: `${words}:relevance`, text: words })}`;

function productsOf(category: string, promoted: boolean, asked: Asked): Found['products'] {
  const { products } = findProducts({ words: '', sort: '', filters: [], category }, asked);
  const titles = new Set<string>();
  return products
    .filter((product) => {
      // Not the same thing in four sizes.
      const fresh =
        product.picture && !titles.has(product.title) && (!promoted || product.promotionPrice !== undefined);
      if (fresh) titles.add(product.title);
      return fresh;
    })
    .slice(0, PRODUCTS_IN_A_ROW);
}

function component(block: Block, asked: Asked): object {
  const { origin } = asked;
  switch (block.kind) {
    case 'banners':
      return {
        typeCode: 'AdvancedOverlayCollectionComponent',
        name: 'Banners',
        banners: block.banners.map((name) => collected(name, 'wide', asked)),
      };
    case 'pairs':
      return {
        typeCode: 'Simple1x2BannerCollectionComponent',
        name: 'Pairs of banners',
        banners: block.banners.map((name) => collected(name, 'square', asked)),
      };
    case 'banner': {
      const single = {
        ...banner(block.banner, 'wide', asked),
        ...(targetFields(block.banner) ?? { urlLink: origin + bannerLink(block.banner) }),
      };
      return block.plain
        ? { typeCode: 'SimpleBannerComponent', ...single }
        : { typeCode: 'SimpleResponsiveBannerComponent', ...single, responsiveMedia: { mobile: single.media } };
    }
    case 'carousel':
    case 'grid':
      return {
        typeCode: block.kind === 'grid' ? 'CuratedProductGridComponent' : 'ProductCarouselComponent',
        name: block.title,
        title: block.title,
        products: productsOf(block.category, block.promoted ?? false, asked).map((product) =>
          listedProduct(product, asked),
        ),
        targetPage: 'PLP',
        targetPageValue: `${origin}/c/${block.category}`,
      };
    case 'topSellers':
      return {
        typeCode: 'ProductCarouselComponent',
        uid: TOP_SELLERS,
        name: 'Top sellers',
        title: 'Top sellers',
        products: [],
        showViewAll: false,
      };
    case 'text':
      return { typeCode: 'CMSParagraphComponent', name: 'Paragraph', content: `<p>${block.text}</p>` };
    case 'chips':
      return {
        typeCode: 'TelvoNavigationCollectionComponent',
        name: 'Seasons',
        telvoNavigationComponents: block.pages.map((label) => ({
          text: pageNamed(label)?.name ?? label,
          targetUrl: `${origin}/ccp/${label}`,
        })),
      };
    case 'categories':
      return {
        typeCode: 'CMSImageLinkCollectionComponent',
        name: 'Categories',
        htmlId: 'categoryCarouselCollection',
        imageLinkComponents: block.codes.map((code) => ({
          displayText: categoryOf(code)?.name ?? '',
          images: { url: categoryAddress(origin, code) },
          urlLink: `${origin}/c/${code}`,
        })),
      };
    case 'brands':
      return {
        typeCode: 'CMSImageLinkCollectionComponent',
        name: 'Brands',
        imageLinkComponents: block.brands.map((brand) => ({
          displayText: brand,
          images: { url: brandAddress(origin, brand) },
          targetPage: 'PLP',
          targetValue: brand,
          urlLink: searchLink(brand, asked),
        })),
      };
  }
}

export const slotComponents = ({ id, blocks }: Slot, asked: Asked): object[] =>
  blocks.map((block, i) => ({ uid: `${id}_${i + 1}`, ...component(block, asked) }));

export const slotReply = (slot: Slot, asked: Asked, whole = true) => ({
  slotId: slot.id,
  position: `Section${slot.position}`,
  ...(whole && { components: { component: slotComponents(slot, asked) } }),
});

/** The slots of a page. Those past the limit come without components until they are asked for. */
export const contentSlots = (label: string, asked: Asked, limit = Infinity) => ({
  contentSlot: slotsOf(label).map((slot) => slotReply(slot, asked, slot.position <= limit)),
});
