/*
 * Builds the replies for the home page, for the pages that banners name and for the top two levels
 * of the category tree, then searches each as text for addresses that lead nowhere. A second test
 * follows a slot from a limited reply back to its components by its id. Both share one fixed
 * request.
 */
import { BANNERS } from './banners';
import { CATEGORY_TREE } from './categories';
import { HOME_PAGE, pageNamed, slotOf } from './pages';
import { drawingAt } from './pictures/medias';
import { contentSlots, slotComponents } from './replies/content';
import { storeOrFallback } from './stores';

/**
 * The patterns below look for this origin literally, so change them together.
 */
const asked = { store: storeOrFallback('T10'), now: Date.parse('2026-03-02T10:00:00Z'), origin: 'http://shop' };

it('has only pages whose pictures are there, whose links lead somewhere and whose rows hold products', () => {
  const labels = [HOME_PAGE, ...Object.values(BANNERS).flatMap(({ page = [] }) => page)];
  const categories = CATEGORY_TREE.flatMap(({ code, children }) => [code, ...children.map((aisle) => aisle.code)]);
  for (const label of [...labels, ...categories]) {
    const { contentSlot } = contentSlots(label, asked);
    expect(contentSlot.length).toBeGreaterThan(0);
    // As one text, addresses are found at whatever depth a component holds them.
    const text = JSON.stringify(contentSlot);
    for (const [, path = ''] of text.matchAll(/http:\/\/shop\/medias\/([^"]+)/g)) {
      // Paths under `products/` are left out of this check.
      if (!path.startsWith('products/') && !drawingAt(path)) throw new Error(`${label}: no picture ${path}`);
    }
    for (const [, page = ''] of text.matchAll(/http:\/\/shop\/(?:c|ccp)\/([^"]+)/g)) {
      if (!pageNamed(page)) throw new Error(`${label}: no page ${page}`);
    }
    // Only the row of top sellers is filled by the app.
    expect([label, text.match(/"products":\[\]/g)?.length ?? 0]).toEqual([label, label === HOME_PAGE ? 1 : 0]);
  }
});

it('holds back the slots past the limit until they are asked for', () => {
  const { contentSlot } = contentSlots(HOME_PAGE, asked, 1);
  expect(contentSlot.map((slot) => 'components' in slot)).toEqual(contentSlot.map((_, i) => i === 0));
  // The second slot came without components, so its id alone must lead back to them.
  const second = slotOf(contentSlot[1]!.slotId)!;
  expect(slotComponents(second, asked)[0]).toMatchObject({ typeCode: 'Simple1x2BannerCollectionComponent' });
  expect(slotOf('nothing')).toBeUndefined();
});
