import { FIXED_BUNDLE_PROMOTION } from '@/product/fixedBundle';
import type { AppliedProductPromotion, CartResponse } from './records';
import { regroupBundles } from './regroupBundles';

/** "X1 Y1" consumes one unit of X and one of Y, at R10 each. */
const deal = (code: string, consumed: string, promotionType = FIXED_BUNDLE_PROMOTION): AppliedProductPromotion => ({
  promotion: { code, promotionType },
  consumedEntries: consumed.split(' ').map(([productCode = '', units]) => ({
    productCode,
    quantity: Number(units),
    adjustedUnitPrice: 10,
  })),
});

const refused = (code: string, statusCode: string) => ({ value: { statusCode, entry: { product: { code } } } });

const response = (
  lines: string,
  deals: AppliedProductPromotion[],
  invalidCartModifications: CartResponse['invalidCartModifications'] = [],
): CartResponse => ({
  cart: {
    entries: lines.split(' ').map(([code = '', units], entryNumber) => ({
      entryNumber,
      quantity: Number(units),
      product: { code },
    })),
    appliedProductPromotions: deals,
  },
  invalidCartModifications,
});

/** "X1/3" is one unit outside deals of three, "Z2 other" a line that no deal touches. */
const linesOf = ({ cart }: CartResponse) =>
  cart?.entries?.map(({ product, quantity, trueQuantity, prodCheck }) => {
    const whole = trueQuantity === undefined ? '' : `/${trueQuantity}`;
    return `${product.code}${quantity}${whole}${prodCheck ? ' other' : ''}`;
  });

/** "P x2: X2=10" is a deal earned twice that takes two units of X; its price is that of one copy. */
const dealsOf = ({ cart }: CartResponse) =>
  cart?.appliedProductPromotions?.map((place) => {
    if (!place) return 'empty';
    const units = place.consumedEntries?.map(
      ({ productCode, quantity, adjustedEntryPrice = '' }) => `${productCode}${quantity}=${adjustedEntryPrice}`,
    );
    return `${place.promotion?.code}${place.bundle ? ` x${place.bundle}` : ''}: ${units?.join(' ')}`;
  });

test.each([
  ['no deal', response('X3', []), ['X3'], []],
  ['one deal', response('X3 Z2', [deal('P', 'X1')]), ['X2/3', 'Z2 other'], ['P: X1=']],
  ['one deal that names a product twice', response('X3', [deal('P', 'X1 X1')]), ['X1/3'], ['P: X1= X1=']],
  [
    'two copies of a deal',
    response('X3 Y2', [deal('P', 'X1 Y1'), deal('P', 'X1 Y1')]),
    ['X1/3', 'Y0/2'],
    ['P x2: X2=10 Y2=10', 'empty'],
  ],
  [
    'three copies with another deal between them',
    response('X9', [deal('P', 'X1 X1'), deal('Q', 'X1', 'other'), deal('P', 'X2'), deal('P', 'X2')]),
    ['X2/9'],
    ['P x3: X6=20', 'Q: X1=10', 'empty', 'empty'],
  ],
  [
    'two copies of a choice, each of other products',
    response('X3 Y2', [deal('P', 'X2', 'other'), deal('P', 'X1 Y1', 'other')]),
    ['X0/3', 'Y1/2'],
    ['P x2: X3=20 Y1=10', 'empty'],
  ],
  [
    'a bundle with a sold-out product',
    response('X3 Y2 Z1', [deal('P', 'X1 Y1'), deal('Q', 'Z1', 'other')], [refused('Y', 'noStock')]),
    ['X3/3', 'Y2/2', 'Z0/1'],
    ['P: X1=10 Y1=10', 'Q: Z1=10'],
  ],
  [
    'a bundle that lacks a licence',
    response('X3', [deal('P', 'X1')], [refused('X', 'noTvLicence')]),
    ['X2/3'],
    ['P: X1='],
  ],
  [
    'a bundle that lacks a licence and a product',
    response('X3 Y1', [deal('P', 'X1 Y1')], [refused('X', 'noTvLicence'), refused('Y', 'noStock')]),
    ['X2/3', 'Y0/1'],
    ['P: X1= Y1='],
  ],
  [
    'a deal that consumes nothing',
    response('X3', [{ promotion: { code: 'P' } }, deal('Q', 'X1')]),
    ['X2/3'],
    ['empty', 'Q: X1=10'],
  ],
])('%s', (_name, regrouped, lines, deals) => {
  regroupBundles(regrouped);
  expect({ lines: linesOf(regrouped), deals: dealsOf(regrouped) }).toEqual({ lines, deals });

  const once = structuredClone(regrouped);
  regroupBundles(regrouped);
  expect(regrouped).toEqual(once);
});
