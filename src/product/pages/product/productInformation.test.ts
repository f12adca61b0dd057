import type { BffItemInfo } from '@/product/records';
import { bulkwiseBannerDescription } from './BulkwiseBanner';
import { descriptionLines, informationOf, rowLabel } from './productInformation';

test.each([
  ['One\n\nTwo', ['One', '', 'Two']],
  [' <p>One</p><p>Two &amp; three</p> ', ['OneTwo &amp; three']],
  ['Less than 4 < 5 m', ['Less than 4 &lt; 5 m']],
  ['<img src=x onerror="go()">Kettle<script>go()</script', ['Kettlego()&lt;/script']],
  ['<<b>iframe src="//elsewhere"', ['iframe src="//elsewhere"']],
  ['<br>', []],
  [undefined, []],
])('the description %j', (description, lines) => {
  expect(descriptionLines(description)).toEqual(lines);
});

test('what is known of an item, row by row', () => {
  const itemInfo: BffItemInfo = {
    code: '1',
    shopTicketDesc: 'PX-F 43',
    productSpecifications: {
      classificationInfo: { countryOfOrigin: 'China', ports: [{ key: 'hdmiPorts', value: '3' }] },
      features: [
        { key: 'HDMI', value: 'N/A' },
        { key: 'Sound', value: '' },
      ],
      specialFeatures: [
        { key: 'Warranty', value: 'N/A' },
        { key: 'Stand', value: 'na' },
        { key: 'Remote', value: 'n/a' },
      ],
      packagingInfo: {
        shippingDimensions: {
          itemLength: 30,
          itemWidth: 20,
          itemDimensionUnit: 'CM',
          itemWeight: 2.5,
          itemWeightUnit: 'KG',
        },
      },
    },
  };
  expect(informationOf({ itemDetails: { itemInfo } }).map((row) => `${rowLabel(row)}: ${row.value}`)).toEqual([
    'Country Of Origin: China',
    'hdmiPorts: 3',
    'Model: PX-F 43',
    'HDMI: N/A',
    'Shipping Weight: 2.5kg',
    'Remote: n/a',
  ]);
});

test.each([
  ['20240315', 'Promotion Ends in', '3 days', '15th Mar'],
  ['2024-03-15T10:00:00', 'Promotion Ends in', '3 days', '15th Mar'],
  ['20240312', 'Promotion Ends', 'Today', '12th Mar'],
  // Without a distance the banner has no line for the end.
  ['20240301', 'Promotion Ends in', '', '1st Mar'],
  [undefined, 'Promotion Ends in', '', ''],
])('a deal that ends on %s', (endDate, promotionEndsString, promoEndingDays, finalDate) => {
  jest.useFakeTimers({ now: new Date(2024, 2, 12, 9) });
  const sashOverlays = [{ type: 'SAVING' }, { type: 'BULKWISE', label: 'Any 3 for R50', endDate }];
  expect(bulkwiseBannerDescription({ itemDetails: { itemInfo: { code: '1', sashOverlays } } })).toEqual({
    label: 'Any 3 for R50',
    promotionEndsString,
    promoEndingDays,
    finalDate,
  });
  jest.useRealTimers();
});
