// The category tree. A code's length is its level: "A" is a department, "AB" an aisle, "ABC" a shelf.
// Codes are in addresses, banners and saved lists: add new ones, never renumber.

export type CategoryRecord = {
  /**
   * Begins with the parent's code, and other code relies on that: `categoryPath` finds ancestors
   * by cutting letters off the end, and coupons match by prefix, so one for "KA" also covers
   * "KAB".
   */
  code: string;
  name: string;
  /**
   * Empty for a shelf, and for an aisle without shelves such as "PC". It is never undefined, so
   * walking the tree needs no check.
   */
  children: CategoryRecord[];
};

// Written as "code name", the shelves of an aisle in one list.
type Aisles = Record<string, string[]>;

/**
 * The order written here is the order of the tree, because `Object.entries` keeps insertion order
 * for keys like these. Departments A to O are the letters that `codeOf` accepts in product names;
 * P is outside that range. Each code may appear only once, since a repeated one would replace the
 * earlier entry in `byCode` while both stayed in the tree.
 */
const DEPARTMENTS: Record<string, Aisles> = {
  'A Groceries': {
    'AA Pantry': [
      'AAA Maize Meal & Rice',
      'AAB Pasta & Noodles',
      'AAC Tinned Food',
      'AAD Sauces & Spices',
      'AAE Baking',
    ],
    'AB Breakfast': ['ABA Cereals', 'ABB Spreads & Jam', 'ABC Coffee & Tea', 'ABD Rusks & Biscuits'],
    'AC Dairy & Chilled': ['ACA Milk', 'ACB Cheese & Yoghurt', 'ACC Eggs & Butter'],
    'AD Snacks & Sweets': ['ADA Chips & Popcorn', 'ADB Chocolates & Sweets', 'ADC Biltong & Nuts'],
    'AE Cold Drinks': ['AEA Soft Drinks', 'AEB Juice', 'AEC Water'],
  },
  'B Liquor': {
    'BA Wine': ['BAA Red Wine', 'BAB White & Rosé Wine', 'BAC Sparkling Wine'],
    'BB Beer & Cider': ['BBA Beer', 'BBB Cider'],
    'BC Spirits': ['BCA Brandy & Whisky', 'BCB Gin & Vodka', 'BCC Liqueurs'],
  },
  'C Household': {
    'CA Laundry': ['CAA Washing Powder', 'CAB Fabric Softener'],
    'CB Cleaning': ['CBA Dishwashing', 'CBB Surface Cleaners', 'CBC Mops & Brooms'],
    'CC Paper & Bags': ['CCA Toilet Paper', 'CCB Kitchen Towel', 'CCC Refuse Bags'],
  },
  'D Baby': {
    'DA Nappies & Wipes': ['DAA Nappies', 'DAB Baby Wipes'],
    'DB Feeding': ['DBA Baby Food', 'DBB Bottles & Cups'],
    'DC Nursery & Travel': ['DCA Prams & Car Seats', 'DCB Cots & Bedding'],
  },
  'E Health & Beauty': {
    'EA Bath & Body': ['EAA Soap & Body Wash', 'EAB Deodorant', 'EAC Body Lotion'],
    'EB Hair & Mouth': ['EBA Shampoo', 'EBB Toothpaste'],
    'EC Pharmacy': ['ECA Vitamins', 'ECB First Aid'],
  },
  'F Pets': {
    'FA Dogs': ['FAA Dog Food', 'FAB Dog Treats & Toys', 'FAC Kennels & Beds'],
    'FB Cats': ['FBA Cat Food', 'FBB Cat Litter'],
    'FC Birds & Fish': ['FCA Bird Seed', 'FCB Aquariums'],
  },
  'G Appliances': {
    'GA Fridges & Freezers': ['GAA Fridges', 'GAB Freezers'],
    'GB Washing & Drying': ['GBA Washing Machines', 'GBB Tumble Dryers', 'GBC Dishwashers'],
    'GC Cooking': ['GCA Stoves & Ovens', 'GCB Microwaves', 'GCC Air Fryers'],
    'GD Small Appliances': [
      'GDA Kettles & Toasters',
      'GDB Blenders & Mixers',
      'GDC Irons & Vacuums',
      'GDD Heaters & Fans',
    ],
  },
  'H TV & Audio': {
    'HA TVs': ['HAA Small TVs', 'HAB 4K TVs', 'HAC QLED & OLED TVs'],
    'HB Audio': ['HBA Soundbars', 'HBB Bluetooth Speakers', 'HBC Headphones'],
    'HC TV Accessories': ['HCA Wall Brackets', 'HCB Cables & Remotes'],
  },
  'I Computers & Phones': {
    'IA Computers': ['IAA Laptops', 'IAB Monitors', 'IAC Keyboards & Mice'],
    'IB Cellphones': ['IBA Smartphones', 'IBB Covers & Chargers', 'IBC Smartwatches'],
    'IC Gaming & Cameras': ['ICA Consoles & Controllers', 'ICB Cameras'],
    'ID Power Backup': ['IDA Inverters & Power Stations', 'IDB Rechargeable Lights'],
  },
  'J Furniture & Home': {
    'JA Living Room': ['JAA Couches & Chairs', 'JAB Tables & TV Stands'],
    'JB Bedroom': ['JBA Beds & Mattresses', 'JBB Duvets & Pillows', 'JBC Towels'],
    'JC Kitchen': ['JCA Pots & Pans', 'JCB Dinnerware & Glasses', 'JCC Food Storage'],
    'JD Clothing': ['JDA T-Shirts & Hoodies', 'JDB Shoes'],
  },
  'K Garden & Pool': {
    'KA Braai': ['KAA Braais', 'KAB Charcoal & Wood', 'KAC Braai Tools'],
    'KB Gardening': ['KBA Garden Tools', 'KBB Lawnmowers', 'KBC Seeds & Compost'],
    'KC Patio & Pool': ['KCA Patio Furniture', 'KCB Pool Care'],
  },
  'L Camping & Sport': {
    'LA Camping': ['LAA Tents & Gazebos', 'LAB Sleeping Bags', 'LAC Cooler Boxes', 'LAD Camping Chairs'],
    'LB Sport': ['LBA Balls & Bats', 'LBB Fitness', 'LBC Bicycles'],
  },
  'M Toys & Games': {
    'MA Toys': ['MAA Dolls & Soft Toys', 'MAB Building Blocks', 'MAC Cars & Trucks'],
    'MB Games': ['MBA Board Games', 'MBB Puzzles'],
  },
  'N Office & School': {
    'NA Stationery': ['NAA Pens & Pencils', 'NAB Books & Paper', 'NAC Filing'],
    'NB Office': ['NBA Desks & Office Chairs', 'NBB Printers & Ink'],
  },
  'O Hardware & Auto': {
    'OA Tools': ['OAA Power Tools', 'OAB Hand Tools', 'OAC Ladders'],
    'OB Paint & Electrical': ['OBA Paint', 'OBB Bulbs & Batteries'],
    'OC Car Care': ['OCA Oil & Fluids', 'OCB Car Batteries & Tyres', 'OCC Car Cleaning'],
  },
  // Holds no products of its own: it lists what is on promotion in the departments it names.
  'P Promotions': {
    'PA Food & Drink Deals': ['PAA Grocery Deals', 'PAB Liquor Deals'],
    'PB Home & Tech Deals': ['PBA Appliance Deals', 'PBB TV & Audio Deals', 'PBC Outdoor Deals'],
    'PC Baby & Pet Deals': [],
  },
};

/** The departments whose promotions a category below "P" lists. */
export const PROMOTED_DEPARTMENTS: Record<string, string> = {
  P: 'ABCDEFGHIJKLMNO',
  PA: 'AB',
  PAA: 'A',
  PAB: 'B',
  PB: 'GHKL',
  PBA: 'G',
  PBB: 'H',
  PBC: 'KL',
  PC: 'DF',
};

/**
 * Turns one "code name" text into a record; the caller supplies the children already built.
 */
const record = (text: string, children: CategoryRecord[]): CategoryRecord => {
  // Only the first space separates, so names may hold spaces themselves: "AAA Maize Meal & Rice"
  // gives "AAA" and "Maize Meal & Rice". A text without a space raises no error: the gap is then
  // -1, the code loses its last letter and the name is the whole text.
  const gap = text.indexOf(' ');
  return { code: text.slice(0, gap), name: text.slice(gap + 1), children };
};

/**
 * Built from the inside out: the shelves of an aisle exist before the aisle's record, and the
 * aisles before their department's. Shelves get an empty list, which ends the tree at the third
 * level.
 */
export const CATEGORY_TREE: CategoryRecord[] = Object.entries(DEPARTMENTS).map(([department, aisles]) =>
  record(
    department,
    Object.entries(aisles).map(([aisle, shelves]) =>
      record(
        aisle,
        shelves.map((shelf) => record(shelf, [])),
      ),
    ),
  ),
);

/**
 * Finds a category at any level without walking the tree. It holds the same objects as
 * `CATEGORY_TREE`, not copies, so a change made through one shows in the other.
 */
const byCode = new Map<string, CategoryRecord>();
/**
 * Enters a category and then everything below it, calling itself for each child. For "A" that
 * means "A", "AA", "AAA" and so on, down to "ADC" and finally "AEC".
 */
const note = (category: CategoryRecord): void => {
  byCode.set(category.code, category);
  category.children.forEach(note);
};
// Runs once while the module loads, and has to stand after the tree, the map and `note`, since a
// `const` can't be used before its line has run. Importing modules therefore find the index
// complete.
CATEGORY_TREE.forEach(note);

/**
 * Needs the exact code, in capitals; an unknown one gives undefined. `categoryPath` is more
 * lenient and leaves out the levels it can't find: for "AAZ" it still returns "A" and "AA", where
 * this returns nothing.
 */
export const categoryOf = (code: string): CategoryRecord | undefined => byCode.get(code);

/** The categories from the department down to `code` itself. */
export const categoryPath = (code: string): CategoryRecord[] =>
  [...code].flatMap((_, i) => byCode.get(code.slice(0, i + 1)) ?? []);
