import { FeatureFlagStore } from '@/platform/featureFlags';
import type { OrderedEntry, ReturnEntry } from './returnRecords';
import { ReturnsMapService } from './returnsMapping';

const map = new ReturnsMapService();
const line = (entryNumber: number, more: Partial<OrderedEntry> = {}): OrderedEntry => ({
  entryNumber,
  quantity: 2,
  product: { code: `P${entryNumber}`, price: { formattedValue: 'R5.00' } },
  ...more,
});

test.each([
  [['a/medium', 'a/large', 'b/large'], 'a/large'],
  [['a/medium', undefined, 'b/medium', 'small'], 'b/medium'],
  [['medium.png', '/medium.png'], ''],
  [[], ''],
])('of the pictures %j the page shows "%s"', (urls, shown) => {
  expect(map.getImage(urls.map((url) => ({ url })))).toBe(shown);
});

test.each([
  [true, [undefined, 'Short', 'Long', expect.stringMatching(/WhatsApp us on [\d ]+ if you/)]],
  [false, [undefined, 'Short', undefined]],
])('lines that cannot be returned come last, with the flag %s', (isOn, reasons) => {
  jest.spyOn(FeatureFlagStore.getInstance(), 'isFlagEnabled').mockReturnValue(isOn);
  const reply = {
    orderData: { created: '2026-03-05T10:00:00+0000' },
    selectedReturnEntries: [{ product: { code: 'P3' } }],
    returnableEntries: [line(3)],
    nonReturnableEntries: [
      line(0, { nonReturnableReasons: [{ reasonShortDescription: 'Short', reasonLongDescription: 'Long' }] }),
      line(1, { nonReturnableReasons: [{ reasonLongDescription: 'Long' }] }),
      line(2),
    ],
  };
  const { code, items } = map.entries(reply, 'TEL1');
  expect(code).toBe('TEL1');
  expect(items.map(({ nonReturnable }) => nonReturnable?.reason)).toEqual(reasons);
  expect(items[0]).toMatchObject({ entry: 3, state: true, price: 'R5.00' });
});

test('an entry has the questions that came with a text, and its checks pass where they are missing', () => {
  const productCategoryLevels = [{ categorylevel: 'Level3', name: 'Kettles' }];
  const entry: ReturnEntry = {
    orderEntry: line(0, { product: { code: 'P', productCategoryLevels } }),
    opened: true,
    packageCourierMessage: 'Packed?',
    productPackageErrorMessage: 'Pack it',
    validateAdditionalInfoMap: [{ value: true }],
  };
  expect(map.request({ returnEntries: [entry] }).returnEntries[0]).toMatchObject({
    validations: [{ update: 'CONFIRM_PACKAGING', value: false, error: 'Pack it' }],
    requirePackaging: true,
    imageHasError: true,
    packageHasError: false,
    category: '',
    category_3: 'Kettles',
  });
});
