import { isDeepStrictEqual } from 'node:util';
import type { Locator } from '@playwright/test';
import { chance } from '../shop/range/chance';
import { DEALS } from '../shop/range/deals';
import { bracketedName } from '../shop/range/replies/common';
import { specialCode } from '../shop/range/specialCases';
import { signedInRecord } from './signedIn';
import { expect, ownCart, type Shopper, test } from './support';

const SEED = process.env.SEED ?? String(Date.now() % 1_000_000);
const STEPS = Number(process.env.STEPS ?? 36);
const PATIENCE = { timeout: 2500 };

let drawn = 0;
const below = (end: number) => Math.floor(chance(SEED, String((drawn += 1))) * end);

/** Units outside deals by product, units in deals, and what the button for the checkout says. */
async function read({ page }: Shopper) {
  const cards = await page
    .getByRole('group')
    .filter({ visible: true })
    .evaluateAll((groups) =>
      groups.map((group) => ({
        name: group.getAttribute('aria-label') ?? '',
        units: group.querySelector('[aria-label^="Quantity "]')?.textContent,
        inDeal: /(\d+) Items? in deal/.exec(group.textContent ?? '')?.[1],
      })),
    );
  const checkout = page.getByRole('button', { name: /^Checkout R/ }).filter({ visible: true });
  return {
    rows: Object.fromEntries(cards.flatMap(({ name, units }) => (units ? [[name, Number(units)]] : []))),
    inDeals: cards.reduce((sum, { inDeal }) => sum + Number(inDeal ?? 0), 0),
    total: (await checkout.count()) ? await checkout.getAttribute('aria-label') : 'nothing to pay',
  };
}

function kept(shopper: Shopper) {
  const { lines, deals, total } = shopper.shop.shop.carts.totals(ownCart(shopper), {});
  const consumed = deals.flatMap((deal) => deal.consumed);
  const sum = (code?: string) =>
    consumed
      .filter(({ productCode }) => !code || productCode === code)
      .reduce((units, { quantity }) => units + quantity, 0);
  const rows = lines.map(({ product, quantity }) => [bracketedName(product), quantity - sum(product.code)] as const);
  return {
    rows: Object.fromEntries(rows.filter(([, units]) => units > 0)),
    inDeals: sum(),
    total: lines.length > 0 ? `Checkout R ${total.toFixed(2)}` : 'nothing to pay',
  };
}

/** Whatever the page asks is answered, one way or the other. */
async function answer(shopper: Shopper) {
  const answers = shopper.control(/^(OK|Ok!?|Yes|No|No thanks|Remove|Cancel)$/);
  const dialogs = shopper.page.locator('[role=dialog], [role=alertdialog]').filter({ visible: true });
  for (let asked = 0; asked < 3 && (await dialogs.count()); asked += 1) {
    const choice = dialogs.last().getByRole('button', { name: /^(OK|Ok!?|Yes|No|No thanks|Remove|Cancel)$/ });
    const count = await choice.count();
    if (count)
      await choice
        .nth(below(count))
        .click(PATIENCE)
        .catch(() => undefined);
    await expect(answers.first())
      .toHaveCount(0, PATIENCE)
      .catch(() => undefined);
  }
}

async function press(found: Locator) {
  const count = await found.count();
  if (count) await found.nth(below(count)).click(PATIENCE);
}

test('what a shopper reads in the trolley is what the shop holds', async ({ shopper }) => {
  test.setTimeout(180_000);
  const { trouble, carts } = shopper.shop.shop;
  const goods = [
    ...DEALS.find(({ code }) => code === 'BW2001')!.products.map(({ code }) => code),
    ...DEALS.find(({ code }) => code === 'BW3002')!.products.map(({ code }) => code),
    specialCode('onPromotion'),
    specialCode('scarce'),
  ];
  const restock = () => goods.forEach((code) => carts.add(ownCart(shopper), code, 1 + below(4)));
  restock();
  await shopper.page.addInitScript(([name, text]) => localStorage.setItem(name, text), signedInRecord(shopper.shop));
  await shopper.open();
  await shopper.tap(/^Trolley/, 'tab');
  await shopper.sees(/^Checkout R/);

  const reopen = async () => {
    await press(shopper.control(/^Home/, 'tab'));
    await press(shopper.control(/^Trolley/, 'tab'));
  };
  const more = () => press(shopper.control('Increase quantity'));
  const fewer = () => press(shopper.control('Decrease quantity'));
  const calm = {
    more,
    'more and more': async () => {
      const steps = shopper.control('Increase quantity');
      const one = steps.nth(below(await steps.count()));
      for (let taps = 0; taps < 3; taps += 1) await one.click(PATIENCE);
    },
    fewer,
    'fewer of another': fewer,
    remove: () => press(shopper.control(/^Remove from trolley/)),
    'swipe away': () => press(shopper.control('Remove')),
    'remove a deal': () => press(shopper.control('Remove this deal')),
    'use a coupon': () => press(shopper.control(/^Apply ./)),
    'remove the coupon': () => press(shopper.control(/^Remove coupon/)),
    heart: () => press(shopper.control(/^(Add to|Remove from) wishlist/)),
    reopen,
  };
  const troubled = {
    ...calm,
    'refuse the next call': () => trouble.fail(500, 1, '/carts'),
    'lose the next reply': () => trouble.lose(1, '/carts'),
    'late replies': () => (trouble.lateMs = below(300)),
  };

  for (const operations of [calm, troubled]) {
    const log: string[] = [];
    for (let step = 0; step < STEPS / 2; step += 1) {
      if (ownCart(shopper).lines.length < 2) {
        restock();
        await reopen().catch(() => answer(shopper));
      }
      const names = Object.keys(operations) as (keyof typeof operations)[];
      const name = names[below(names.length)]!;
      log.push(name);
      // What a question covers can't be touched.
      await Promise.resolve(operations[name]()).catch(() => undefined);
      if (below(3) > 0) await answer(shopper);
    }
    trouble.heal();
    await expect
      .poll(
        async () => {
          await answer(shopper);
          await press(shopper.control(/^Trolley/, 'tab')).catch(() => undefined);
          await expect(shopper.control(/^Checkout R/))
            .toHaveAttribute('aria-busy', 'false', PATIENCE)
            .catch(() => null);
          const [page, shop] = [await read(shopper), kept(shopper)];
          return isDeepStrictEqual(page, shop) ? 'the same' : { SEED, log, page, shop };
        },
        { timeout: 20_000, intervals: [1500] },
      )
      .toBe('the same');
  }
});
