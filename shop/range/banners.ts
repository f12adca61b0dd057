import { codeOf } from './codes';

// The chain's banners. The pages that show them decide where they lead, unless they say so here.

export type BannerRecord = {
  headline: string;
  text: string;
  /** Colours of the background, from left to right. */
  colours: [string, string];
  /** Up to three products that are pictured. */
  products: string[];
  /** Category that the banner advertises, and the content page about it, if there is one. */
  category: string;
  page?: string;
  /** A product or a search that it leads to instead. */
  target?: { page: 'PDP' | 'PLP'; value: string };
};

const banner = (
  category: string,
  headline: string,
  text: string,
  colours: [string, string],
  products: string,
  page?: string,
): BannerRecord => ({ headline, text, colours, products: products.split(' ').map(codeOf), category, page });

/** One that leads to a product or a search, not to its category. */
const leadingTo = (page: 'PDP' | 'PLP', value: string, record: BannerRecord): BannerRecord => ({
  ...record,
  target: { page, value },
});

const banners = {
  'month-end': banner(
    'P',
    'Month-end madness',
    'Hundreds of prices cut until Sunday',
    ['#ffdd00', '#ffb400'],
    'G13 A1-4 H3-2',
    'month-end',
  ),
  braai: banner(
    'KA',
    'Light the fire',
    'Braais, wood and everything for the grid',
    ['#3a1c12', '#c8401f'],
    'K1 K6 A16',
    'braai-season',
  ),
  pantry: banner(
    'A',
    'Fill the pantry',
    'Bulk prices on what you eat every day',
    ['#0f6b3c', '#5fae3a'],
    'A1-4 A18-2 A21-2',
  ),
  power: banner(
    'ID',
    'Lights stay on',
    'Inverters, lanterns and power stations',
    ['#14213d', '#31507f'],
    'I17-2 I19 I20',
    'lights-on',
  ),
  televisions: leadingTo(
    'PLP',
    'tv',
    banner('HA', 'Front row at home', 'TVs from R1,799', ['#2b1055', '#7597de'], 'H3-2 H7 H14'),
  ),
  'air-fryer': leadingTo(
    'PDP',
    codeOf('G13'),
    banner('GCC', 'Crisp in minutes', 'The air fryer that everybody talks about', ['#0b7285', '#66d9e8'], 'G13'),
  ),
  baby: leadingTo(
    'PLP',
    'baby',
    banner('D', 'Small feet, big savings', 'Nappies, wipes and first spoons', ['#7fc8e8', '#d9f0fa'], 'D2 D5 D10'),
  ),
  school: banner(
    'N',
    'Back to school',
    'Books, pens and calculators, ready and covered',
    ['#d6336c', '#f59f00'],
    'N5 N1 N16',
    'back-to-school',
  ),
  camping: banner(
    'LA',
    'Sleep under stars',
    'Tents, coolers and chairs for the long weekend',
    ['#1d4d33', '#7aa95c'],
    'L1-2 L5 L6',
  ),
  laundry: banner(
    'C',
    'Whiter than white',
    'Stock up on washing powder and softener',
    ['#1864ab', '#74c0fc'],
    'C1-3 C5-2 C3',
  ),
  wine: banner(
    'BA',
    'From the Cape',
    'Wine by the case. Not for persons under 18.',
    ['#4a0d1f', '#a33b57'],
    'B1 B5 B8',
  ),
  pets: banner('F', 'Good boy!', 'Food, beds and toys for every tail', ['#e8590c', '#ffc078'], 'F1 F7 F6'),
  winter: leadingTo(
    'PLP',
    'heater',
    banner('GDD', 'Winter warmers', 'Heaters, blankets and soup pots', ['#364fc7', '#91a7ff'], 'G20 J23 J12'),
  ),
};

export type BannerName = keyof typeof banners;

export const BANNERS: Readonly<Record<BannerName, BannerRecord>> = banners;
