// Coupons that a shopper can type into the trolley. Only one counts for each order.

export type CouponRecord = {
  code: string;
  name: string;
  description: string;
  /** Rand off, or a part of the price off. */
  off: { rand: number } | { percent: number };
  /** Rand that the products it counts for must cost together. */
  from: number;
  /** Beginning of the category codes that it counts for; empty for everything. */
  category: string;
  expired: boolean;
};

const coupon = (
  code: string,
  name: string,
  description: string,
  off: CouponRecord['off'],
  { from = 0, category = '', expired = false } = {},
): CouponRecord => ({ code, name, description, off, from, category, expired });

export const COUPONS: CouponRecord[] = [
  coupon('TELVO50', 'R50 off', 'R50 off when you spend R500 or more', { rand: 50 }, { from: 500 }),
  coupon('BIGSHOP150', 'R150 off', 'R150 off when you spend R2,000 or more', { rand: 150 }, { from: 2000 }),
  coupon('BRAAI10', '10% off braai', '10% off everything for the braai', { percent: 10 }, { category: 'KA' }),
  coupon('PANTRY5', '5% off groceries', '5% off groceries from R200', { percent: 5 }, { from: 200, category: 'A' }),
  coupon('BABY15', '15% off baby', '15% off everything for baby', { percent: 15 }, { category: 'D' }),
  coupon('TECH300', 'R300 off laptops', 'R300 off laptops from R5,000', { rand: 300 }, { from: 5000, category: 'IAA' }),
  coupon(
    'TECH100',
    'R100 off computers',
    'R100 off computer goods from R1,000',
    { rand: 100 },
    { from: 1000, category: 'IA' },
  ),
  coupon(
    'WINTER25',
    '25% off heaters',
    '25% off heaters until the end of July',
    { percent: 25 },
    { category: 'GDD', expired: true },
  ),
];

export const couponOf = (code: string): CouponRecord | undefined =>
  COUPONS.find((candidate) => candidate.code === code.trim().toUpperCase());

/** The coupons that a product's page offers: those made for its category. */
export const couponsForCategory = (category: string): CouponRecord[] =>
  COUPONS.filter((candidate) => !candidate.expired && candidate.category && category.startsWith(candidate.category));
