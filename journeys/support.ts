import { test as base, expect, type Locator, type Page } from '@playwright/test';
import type { FastifyInstance } from 'fastify';
import { createShop } from '../shop/server';
import { signedInRecord } from './signedIn';

export { expect };

type Role = Parameters<Page['getByRole']>[0];

/** A name is meant whole, but for the count that a tab or an icon may say after it. */
const withAnyCount = (name: string | RegExp) =>
  typeof name === 'string' ? new RegExp(`^${name.replace(/[^\w ]/g, '\\$&')}( \\d+\\+?)?$`) : name;

/** Somebody with a phone: finds things by the words they read and by what a screen reader calls them. */
export class Shopper {
  private isNew = false;

  constructor(
    readonly page: Page,
    /** The running shop: `shop.shop` has its state, its clock and its troubles. */
    readonly shop: FastifyInstance,
  ) {}

  /** The app that is opened next is a test build, with its gallery of widgets and its developer menu. */
  async getTestBuild(): Promise<void> {
    this.shop.shop.settings.environment = 'QA';
  }

  /** The app that is opened next has never run on this phone, and begins with its first run. */
  getNewPhone(): void {
    this.isNew = true;
  }

  /** The browser may tell the app that its phone is here. */
  async standIn(latitude: number, longitude: number): Promise<void> {
    await this.page.context().grantPermissions(['geolocation']);
    await this.page.context().setGeolocation({ latitude, longitude });
  }

  /** The shopper has signed in on this phone before. */
  async isSignedIn(email?: string): Promise<void> {
    const record = signedInRecord(this.shop, email);
    await this.page.addInitScript(([key, text]) => {
      // Not again after a later sign-out.
      if (!sessionStorage.getItem(key)) localStorage.setItem(key, text);
      sessionStorage.setItem(key, 'known');
    }, record);
  }

  /** Opens the app as a visitor does, at its first page or at a link. */
  async open(link = '/'): Promise<void> {
    if (!this.isNew) await this.page.addInitScript(() => localStorage.setItem('telvo/onboarding', 'true'));
    await this.page.goto(link);
  }

  /** What can be touched under this name. Screens below the top one stay in the page, hidden. */
  control(name: string | RegExp, role: Role = 'button'): Locator {
    return this.page.getByRole(role, { name: withAnyCount(name) }).filter({ visible: true });
  }

  text(words: string | RegExp): Locator {
    return this.page.getByText(words, { exact: typeof words === 'string' }).filter({ visible: true });
  }

  /** Touches the first control of that name. */
  async tap(name: string | RegExp, role?: Role): Promise<void> {
    await this.control(name, role).first().click();
  }

  /** Drags what is there under the finger or the mouse, by this much. */
  async drag(what: Locator, byX: number, byY = 0): Promise<void> {
    await what.hover();
    const { x, y, width, height } = (await what.boundingBox())!;
    const { mouse } = this.page;
    await mouse.down();
    await mouse.move(x + width / 2 + byX, y + height / 2 + byY, { steps: 8 });
    await mouse.up();
  }

  /** On the sign-in page. */
  async enterAccount(email: string, password: string): Promise<void> {
    await this.tap('Sign in');
    await this.fill('Email', email);
    await this.tap('Continue');
    // The field is there before its step, for password managers.
    await this.sees('Your registered email address');
    // Typed, since a password that comes at once has a way of its own.
    await this.page.getByLabel('Password', { exact: true }).filter({ visible: true }).pressSequentially(password);
    await this.tap('Sign in');
  }

  async fill(label: string | RegExp, value: string): Promise<void> {
    await this.page.getByLabel(label).filter({ visible: true }).first().fill(value);
  }

  async sees(...words: (string | RegExp)[]): Promise<void> {
    for (const each of words) await expect(this.text(each).first()).toBeVisible();
  }

  async seesNo(words: string | RegExp): Promise<void> {
    await expect(this.text(words)).toHaveCount(0);
  }
}

/** The customer number of `shopper@telvo.example`. */
export const SHOPPER = '0010000001';

/** The trolley that the shop keeps for that shopper. */
export const ownCart = ({ shop }: Shopper) => shop.shop.carts.ofShopper(SHOPPER);

/** The parameters of each event of that name that analytics have received. */
export const reported = ({ shop }: Shopper, name: string) =>
  (shop.shop.outside.records('analytics') as { event?: string; parameters?: Record<string, unknown> }[])
    .filter(({ event }) => event === name)
    .map(({ parameters }) => parameters);

/**
 * A journey gets a shopper whose phone holds nothing but the app, its first run done, and a shop as on its first day.
 * Each worker has a shop of its own, so journeys run side by side.
 */
export const test = base.extend<{ shopper: Shopper }, { shop: FastifyInstance }>({
  shop: [
    // eslint-disable-next-line no-empty-pattern -- the runner reads the names that a fixture needs from this pattern
    async ({}, use) => {
      const shop = createShop({ webDir: process.env.WEB_BUILD });
      await shop.listen({ port: 0, host: 'localhost' });
      await use(shop);
      await shop.close();
    },
    { scope: 'worker' },
  ],
  baseURL: async ({ shop }, use) => use(shop.listeningOrigin),
  shopper: async ({ page, shop }, use) => {
    shop.shop.startAfresh();
    await use(new Shopper(page, shop));
  },
});
