/*
 * Holds the fixed pages as a table and makes the pages of categories from the category tree when
 * they are asked for. A label goes through `pageNamed`, which tries the table first; `slotsOf`
 * then numbers that page's slots, and `slotOf` goes the other way, from an id to its label and
 * back through the same steps. No slot is stored, so an id holds only as long as the order of the
 * slots does.
 */
import { type BannerName, BANNERS } from './banners';
import { categoryOf } from './categories';

// What the editors have put on the home page, on the content pages and on the pages of categories.

export type Block =
  | { kind: 'banners' | 'pairs'; banners: BannerName[] }
  /** The app takes one `plain` banner out of each slot of the home page. */
  | { kind: 'banner'; banner: BannerName; plain?: true }
  | { kind: 'carousel' | 'grid'; title: string; category: string; promoted?: boolean }
  | { kind: 'topSellers' }
  | { kind: 'text'; text: string }
  /** Links to content pages, by their labels. */
  | { kind: 'chips'; pages: string[] }
  | { kind: 'categories'; codes: string[] }
  | { kind: 'brands'; brands: string[] };

/** Blocks that the server sends together. */
export type Slot = { id: string; position: number; blocks: Block[] };

/**
 * Slots have no id here: `slotsOf` gives it from their place, so a slot put in the middle renames
 * those after it.
 */
type Page = { name: string; slots: Block[][] };

const carousel = (title: string, category: string, promoted = false): Block => ({
  kind: 'carousel',
  title,
  category,
  promoted,
});

/**
 * Labels of pages, in the order of their chips; each must be a key of `PAGES` below for its chip
 * to lead to that page.
 */
const SEASONS = ['month-end', 'braai-season', 'lights-on', 'back-to-school'];

export const HOME_PAGE = 'NativeAppHomepage';

/**
 * The keys are the labels that `pageNamed` looks up before it tries categories, so a key equal to
 * a category's code would hide that category's page.
 */
const PAGES: Record<string, Page> = {
  [HOME_PAGE]: {
    name: 'Home',
    slots: [
      [
        { kind: 'banners', banners: ['month-end', 'braai', 'power', 'televisions', 'baby'] },
        { kind: 'topSellers' },
        carousel('Month-end deals', 'P', true),
      ],
      [{ kind: 'pairs', banners: ['camping', 'pets', 'laundry', 'winter'] }, carousel('Fill the pantry', 'AA')],
      [{ kind: 'banner', banner: 'school' }, carousel('For the braai', 'KA')],
      [
        { kind: 'banner', banner: 'pantry', plain: true },
        { kind: 'banner', banner: 'air-fryer', plain: true },
        carousel('Big screens', 'HA'),
      ],
      [{ kind: 'banners', banners: ['wine', 'power', 'winter'] }, carousel('For the weekend', 'B', true)],
      [carousel('Power through load shedding', 'ID'), carousel('Little ones', 'D')],
    ],
  },
  'month-end': {
    name: 'Month-end madness',
    slots: [
      [
        { kind: 'banner', banner: 'month-end' },
        { kind: 'chips', pages: SEASONS },
      ],
      [
        { kind: 'text', text: 'Prices cut until Sunday, while stocks last' },
        carousel('Groceries', 'PAA', true),
        carousel('Appliances', 'PBA', true),
        { kind: 'banners', banners: ['televisions', 'laundry', 'baby'] },
        carousel('TV & audio', 'PBB', true),
      ],
      [
        { kind: 'pairs', banners: ['pets', 'camping', 'winter'] },
        { kind: 'text', text: 'Brands that South Africa trusts' },
        {
          kind: 'brands',
          brands: ['Vuna', 'Panomax', 'Smoke & Coals', 'Voltaro', 'Krakkel', 'Uil', 'Rooikrans', 'Boorman'],
        },
        { kind: 'banner', banner: 'air-fryer', plain: true },
      ],
      [{ kind: 'grid', title: 'And much more', category: 'P', promoted: true }],
    ],
  },
  'braai-season': {
    name: 'Braai season',
    slots: [
      [
        { kind: 'banner', banner: 'braai' },
        { kind: 'chips', pages: ['braai-season', 'month-end', 'lights-on'] },
      ],
      [
        { kind: 'text', text: 'First the fire, then the salad. Here is everything for both.' },
        carousel('Braais', 'KAA'),
        carousel('Wood and charcoal', 'KAB'),
      ],
      [carousel('Sauces and spices', 'AAD'), carousel('Something cold', 'BB')],
    ],
  },
  'lights-on': {
    name: 'Lights on',
    slots: [
      [
        { kind: 'banner', banner: 'power' },
        { kind: 'chips', pages: ['lights-on', 'month-end'] },
      ],
      [carousel('Power stations', 'IDA'), carousel('Lamps', 'IDB'), carousel('Cooking with gas', 'GCA')],
    ],
  },
  'back-to-school': {
    name: 'Back to school',
    slots: [
      [
        { kind: 'banner', banner: 'school' },
        { kind: 'chips', pages: ['back-to-school', 'month-end'] },
      ],
      [carousel('Pens and pencils', 'NAA'), carousel('Books and paper', 'NAB'), carousel('Laptops', 'IAA')],
      [{ kind: 'pairs', banners: ['pantry', 'power'] }],
    ],
  },
};

/**
 * Takes the first banner, in the order of `BANNERS`, whose category is this one or lies below it:
 * a banner for `KAB` serves `K`, `KA` and `KAB`, but one for `KA` doesn't serve `KAB`.
 */
const bannerFor = (code: string): BannerName | undefined =>
  (Object.keys(BANNERS) as BannerName[]).find((name) => BANNERS[name].category.startsWith(code));

/** A department or an aisle has its parts as tiles and a row for each; a shelf has at most a banner. */
const categoryPage = (code: string): Page | undefined => {
  const category = categoryOf(code);
  if (!category) return undefined;
  const banner = bannerFor(code);
  const top: Block[] = banner ? [{ kind: 'banner', banner }] : [];
  const parts = category.children;
  if (parts.length === 0) {
    // Products stand below a shelf's page anyway.
    const grid: Block = { kind: 'grid', title: category.name, category: code };
    // A code of one or two letters without parts gets a grid of its own products, so that its page
    // isn't bare; a code of three letters keeps just the banner, if there is one.
    const blocks = code.length < 3 ? [...top, grid] : top;
    // Without blocks the page has no slots at all, rather than one empty slot.
    return { name: category.name, slots: blocks.length ? [blocks] : [] };
  }
  // The tiles come first, under the banner if there is one, then a slot for each part: four parts
  // make five slots. Rows are marked as promoted when the code begins with `P`.
  return {
    name: category.name,
    slots: [
      [...top, { kind: 'categories', codes: parts.map((part) => part.code) }],
      ...parts.map((part) => [carousel(part.name, part.code, code.startsWith('P'))]),
    ],
  };
};

/**
 * A plain lookup would also find what each object inherits, such as `constructor`; `hasOwn` sends
 * such a label on to the categories.
 */
export const pageNamed = (label: string): Page | undefined =>
  Object.hasOwn(PAGES, label) ? PAGES[label] : categoryPage(label);

const SLOT_MARK = '_slot_';

/**
 * Positions count from 1, and an unknown label gives an empty list.
 */
export const slotsOf = (label: string): Slot[] =>
  (pageNamed(label)?.slots ?? []).map((blocks, i) => ({ id: `${label}${SLOT_MARK}${i + 1}`, position: i + 1, blocks }));

/**
 * `PA_slot_2` is cut to `PA`, whose slots are built again and compared by their whole id. An id
 * without the mark loses its last letter instead, but the comparison still turns it down.
 */
export const slotOf = (id: string): Slot | undefined =>
  slotsOf(id.slice(0, id.lastIndexOf(SLOT_MARK))).find((slot) => slot.id === id);

/** Path in the web shop of the page that a banner advertises. */
export const bannerLink = (name: BannerName): string => {
  const { category, page } = BANNERS[name];
  // A banner with a page of its own leads there, even though it has a category too.
  return page ? `/ccp/${page}` : `/c/${category}`;
};
