import { expect, type Shopper, test } from './support';

async function openFromMenu(shopper: Shopper, item: string) {
  // A shelf has a button for the side menu.
  await shopper.open('/c/GCC');
  await shopper.tap('Menu');
  await shopper.tap(item, 'link');
}

test('a question stays open until another opens, also behind its link', async ({ shopper }) => {
  const open = shopper.page.getByRole('button', { expanded: true });
  await openFromMenu(shopper, 'Help');
  await shopper.tap('Registration and Sign in');
  await shopper.sees('Registration & sign in');
  await expect(open).toHaveCount(0);
  await shopper.tap('Back');

  await shopper.tap('Returns');
  await shopper.tap('How do I log a return?');
  for (let times = 0; times < 2; times++) await shopper.tap(/change my mind/);
  await shopper.tap('Return Policy', 'link');
  await shopper.sees('Return process');
  await shopper.tap('Back');
  await expect(shopper.control('Returns', 'heading')).toBeVisible();
  await expect(open).toHaveText(/change my mind/);

  for (const close of [() => shopper.text('care@telvo.example').click(), () => shopper.page.goBack()]) {
    await shopper.tap('Help');
    await shopper.sees('Contact us');
    await close();
    await shopper.seesNo('Contact us');
    await expect(open).toBeVisible();
  }
});

test("a web link opens a page on its answer's subject", async ({ shopper }) => {
  await openFromMenu(shopper, 'Help');
  for (const [topic, question, title] of [
    ['Shopping, products & licences', /supplied by someone else/, 'Marketplace sellers'],
    ['Shopping, products & licences', /no TV licence/, 'TV licences'],
    ['Order problems', /someone in a store/, 'Find a store'],
  ] as const) {
    await shopper.tap(topic);
    await shopper.tap(question);
    const [site] = await Promise.all([shopper.page.context().waitForEvent('page'), shopper.tap(/./, 'link')]);
    await expect(site).toHaveTitle(title);
    await site.close();
    await shopper.tap('Back');
  }
});

test("the terms are read without a network, and name the build's own ombud", async ({ shopper }) => {
  shopper.shop.shop.settings.ombudNumber = '0860 123 456';
  await openFromMenu(shopper, 'Ts & Cs');
  await shopper.sees('Terms of use', '30. Television licences');
  await shopper.page.context().setOffline(true);
  await shopper.tap('11. Complaints procedure');
  await shopper.sees('11.1.9', 'Share-call: 0860 123 456');
  await expect(shopper.control(/./, 'link')).toHaveCount(0);
});
