import { FeatureFlagStore } from '@/platform/featureFlags';
import { Logger } from '@/platform/log/logger';
import { getTarget, TOP_SELLER_COMPONENT_ID } from './contentTarget';
import { getComponents } from './getComponents';
import type { CmsComponent, CmsContentSlot, ContentComponent } from './records';
import { extractComponentsForPage, extractComponentsForSingleSlot, sortComponents } from './slotParsing';

const flags = new Set<string>();
let warnings: unknown[];
beforeEach(() => {
  flags.clear();
  warnings = [];
  jest.spyOn(FeatureFlagStore.getInstance(), 'isFlagEnabled').mockImplementation((name) => flags.has(name));
  jest.spyOn(Logger, 'info').mockImplementation(() => undefined);
  jest.spyOn(Logger, 'error').mockImplementation(() => undefined);
  jest.spyOn(Logger, 'warn').mockImplementation((_, data) => {
    warnings.push((data as { message: string }).message);
  });
});

const none = { page: '', value: '', pageLevel: '' };
test.each([
  ['https://shop/ccp/p/braai', false, { page: 'CCP', value: 'braai', pageLevel: '' }],
  ['https://shop/cheese/p/100_EA?x=1', false, { page: 'PDP', value: '100_EA', pageLevel: '' }],
  ['https://shop/p/', false, none],
  ['https://shop/ccp/braai?from=/mail', false, { page: 'CCP', value: 'braai', pageLevel: '' }],
  ['/c/AB?q=1', false, { page: 'CLP', value: 'AB', pageLevel: 'AB' }],
  ['/drinks/c/ABC', false, { page: 'PCP', value: 'ABC', pageLevel: 'ABC' }],
  ['/c/ABCD', false, { page: '', value: 'ABCD', pageLevel: '' }],
  ['/c/ABCD', true, { page: 'PCP', value: 'ABCD', pageLevel: 'ABCD' }],
  ['https://shop/braai', true, { page: 'CCP', value: 'braai', pageLevel: '' }],
  ['https://shop/braai', false, none],
  ['https://shop/braai/wood', true, none],
  ['https://shop/search?q=braai', true, none],
])('the link %s, with deep category pages %s', (link, deep, target) => {
  if (deep) flags.add('isContentPageL4Enabled');
  expect(getTarget(link)).toEqual(target);
});

const parse = (fields: Partial<CmsComponent>): ContentComponent | undefined =>
  extractComponentsForSingleSlot({ data: { component: [{ typeCode: '', uid: 'c1', ...fields }] } }, 's1')?.[0]
    ?.components?.[0];
const banner = (name: string, fields = {}) => ({
  name,
  targetPage: 'PDP',
  targetPageValue: '100',
  media: { url: '/a.webp' },
  ...fields,
});

test('banners come in pairs, without those that cannot be shown or followed', () => {
  const banners = [banner('A'), banner('B', { media: {} }), banner('C'), banner('D', { targetPage: '' }), banner('E')];
  const pairs = parse({ typeCode: 'Simple1x2BannerCollectionComponent', banners });
  expect(pairs).toMatchObject({
    banners: [
      [{ name: 'A' }, { name: 'C' }],
      [{ name: 'E' }, undefined],
    ],
  });
  expect(warnings).toEqual(['banner is missing an image', 'banner does not have a target page']);

  const alone = parse({ typeCode: 'AdvancedOverlayCollectionComponent', banners: banner('A') });
  expect(alone).toMatchObject({ banners: [{ name: 'A', source: '/a.webp' }] });
  const nothing = parse({ typeCode: 'AdvancedOverlayCollectionComponent', banners: [banner('A', { media: {} })] });
  expect(nothing).toBeUndefined();
  expect(warnings.at(-1)).toBe('no banners remaining after parsing');
});

test('an incomplete target gives way to the link', () => {
  const fields = {
    typeCode: 'SimpleBannerComponent',
    media: { url: '/a b%20c.webp' },
    targetPage: 'PDP',
    urlLink: '/c/AB',
  };
  expect(parse(fields)).toEqual({ typeCode: 'SimpleBannerComponent', uid: 'c1', name: '', source: '/a%20b%20c.webp' });
  flags.add('isNewContentPageEnabled');
  expect(parse(fields)).toMatchObject({ target: { page: 'CLP', pageLevel: 'AB' } });
  expect(parse({ ...fields, name: 'Our LOGO' })).toBeUndefined();
});

const product = { code: '100', name: 'A', formattedProductName: 'A', price: { value: 1 }, images: [{ url: '/a' }] };
test('a row keeps complete products, and "See all" leads to a search that was pasted as an address', () => {
  flags.add('isSeeAllContentPageEnabled');
  const row = parse({
    typeCode: 'ProductCarouselComponent',
    products: [product, { ...product, price: undefined }, { ...product, formattedProductName: '' }],
    targetPage: 'PLP',
    targetPageValue: 'https://shop.example/search?q=red+wine:relevance&text=red+wine',
  });
  expect(row).toMatchObject({
    type: 'Carousel',
    products: [product],
    hasSeeAll: true,
    seeAllTarget: { page: 'PLP', value: 'red+wine:relevance' },
    seeAllSearchTitle: 'Red wine',
  });
  expect(warnings).toEqual(['product missing price', 'product missing name']);
  const placeholder = { typeCode: 'ProductCarouselComponent', uid: TOP_SELLER_COMPONENT_ID, targetPage: 'PLP' };
  expect(parse({ ...placeholder, targetPageValue: 'x' })).toMatchObject({ products: [], hasSeeAll: false });
  expect(parse({ ...placeholder, targetPageValue: 'x', showViewAll: true })).toMatchObject({ hasSeeAll: true });
});

test('paragraphs, chips and tiles', () => {
  const content = '<p>First</p>\r\n\r\n<p>  <b>second</b> </p>';
  expect(parse({ typeCode: 'CMSParagraphComponent', content })).toMatchObject({ text: 'First\nsecond' });
  flags.add('isHideCMSParagraphComponentEnabled');
  expect(parse({ typeCode: 'CMSParagraphComponent', content })).toBeUndefined();

  const telvoNavigationComponents = [
    { text: 'One', targetUrl: '/ccp/one' },
    { text: 'Nowhere' },
    { text: 'Two', targetPage: 'CCP', targetPageValue: 'two' },
  ];
  const chips = { typeCode: 'TelvoNavigationCollectionComponent', telvoNavigationComponents };
  expect(parse({ ...chips, targetPage: 'CCP', targetPageValue: 'two' })).toMatchObject({
    links: [
      { text: 'One', active: true },
      { text: 'Two', active: true },
    ],
  });

  const tiles = { typeCode: 'CMSImageLinkCollectionComponent', imageLinkComponents: [{ displayText: 'Vuna' }] };
  expect(parse(tiles)).toMatchObject({ uid: '', data: [{ title: 'Vuna', link: '' }] });
  expect(parse({ ...tiles, htmlId: 'footer' })).toBeUndefined();
});

test('slots: held back, not to be shown, and in the order of their positions as texts', () => {
  const slot = (slotId: string, position?: string, component?: CmsComponent[]): CmsContentSlot => ({
    slotId,
    position,
    components: component && { component },
  });
  const contentSlot = [
    slot('two', 'Section2'),
    slot('top', 'TopHeader'),
    slot('ten', 'Section10', [{ typeCode: 'Unknown', uid: 'x' }]),
    slot('none'),
  ];
  const response = { data: { contentSlots: { contentSlot } } };
  expect(extractComponentsForPage(sortComponents(response))).toEqual([
    { slotId: 'ten' },
    { slotId: 'two', components: null },
  ]);
  expect(() => extractComponentsForPage({ data: {} })).toThrow("Couldn't find contentSlots data");
});

test('what of a page leads to product lists', async () => {
  const to = (page: string) => ({ targetPage: page, targetPageValue: 'x' });
  const page = extractComponentsForPage({
    data: {
      contentSlots: {
        contentSlot: [
          {
            slotId: 's',
            components: {
              component: [
                {
                  typeCode: 'AdvancedOverlayCollectionComponent',
                  uid: 'a',
                  banners: [banner('A', to('PLP')), banner('B')],
                },
                {
                  typeCode: 'Simple1x2BannerCollectionComponent',
                  uid: 'b',
                  banners: [banner('C'), banner('D', to('PLP'))],
                },
                { typeCode: 'ProductCarouselComponent', uid: 'c', title: 'E', products: [product], ...to('PLP') },
              ],
            },
          },
        ],
      },
    },
  });
  const banners = await getComponents({
    page,
    target: 'PLP',
    type: 'AdvancedOverlayCollectionComponent',
    concatSimilarTypes: true,
  });
  expect(banners?.items).toMatchObject([{ name: 'A' }, { name: 'D', isTwoByOne: true }]);
  expect((await getComponents({ page, target: ['PLP'] }))?.items).toHaveLength(3);
  expect(await getComponents({ page, target: 'CCP' })).toBeUndefined();
});
