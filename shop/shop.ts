import type { FastifyInstance } from 'fastify';
import { Access, type Caller } from './access';
import { AddressBook } from './addresses';
import { Calls } from './calls';
import { CartKeeper } from './carts';
import type { Core } from './core';
import { Gateway } from './gateway';
import { OrderKeeper } from './orders';
import { Outside } from './outside';
import { PaymentKeeper } from './payments';
import { Pins } from './pins';
import { State } from './state';
import { Testers } from './testers';
import { Trouble } from './trouble';

export interface ShopOptions {
  /** Where the state is kept; without it the shop forgets everything when it ends. */
  dataDir?: string;
  /** The app built for the browser. */
  webDir?: string;
  /** Put into the served page, where they win over what the app was built with. Testers may change them. */
  settings?: Record<string, string>;
  /** The shop's clock, in milliseconds since the epoch. */
  now?: () => number;
}

/** What every room works with. */
export class Shop implements Core {
  readonly state: State;
  readonly settings: Record<string, string>;
  readonly testers = new Testers();
  readonly trouble = new Trouble(this.testers);
  readonly outside = new Outside(this.testers);
  readonly calls = new Calls(this.testers);
  readonly gateway = new Gateway();
  readonly access: Access;
  readonly pins: Pins;
  readonly addresses = new AddressBook(this);
  readonly carts = new CartKeeper(this);
  readonly orders = new OrderKeeper(this);
  readonly payments = new PaymentKeeper(this);
  /** Units in a shopper's trolley, where there is one: the trolley's room answers. */
  unitsInCart: (caller: Caller, cartId: string) => number | undefined = () => undefined;
  /** Units of a product that a store has sold since the shop began: the orders' room answers. */
  unitsSold: (productCode: string, storeCode: string) => number = () => 0;
  /** How far the shop's clock is ahead, set by testers. */
  aheadMs = 0;
  private readonly clock: () => number;

  constructor(readonly options: ShopOptions) {
    this.clock = options.now ?? Date.now;
    this.settings = { ...options.settings };
    this.state = new State(options.dataDir);
    this.access = new Access(this);
    this.pins = new Pins(this);
    this.testers.add('shop', {
      title: 'The shop',
      switches: {
        environment: {
          kind: 'text',
          label: 'Environment of the app',
          hint: '"PROD" or "QA", which has a developer menu; empty: as it was built. Reload the app.',
          read: () => this.settings.environment ?? '',
          write: (value) => {
            if (value) this.settings.environment = value;
            else delete this.settings.environment;
          },
        },
        aheadMinutes: {
          kind: 'number',
          label: "The shop's clock is ahead (minutes)",
          hint: 'Tokens, PINs and offers run out sooner.',
          read: () => this.aheadMs / 60_000,
          write: (value) => (this.aheadMs = value * 60_000),
        },
      },
      actions: {
        reset: {
          label: 'Everything as on the first day',
          hint: 'Accounts, trolleys, orders and changed values are gone. Open apps must sign in again.',
          run: () => this.startAfresh(),
        },
      },
    });
  }

  /** Everything as on the first day, and nothing in the way. */
  startAfresh(): void {
    this.state.reset();
    this.testers.restore();
    this.trouble.heal();
    this.outside.forget();
    this.calls.forget();
  }

  now(): number {
    return this.clock() + this.aheadMs;
  }
}

/** A room's interfaces: registers its routes on a scope of its own. */
export type Room = (app: FastifyInstance, shop: Shop) => void;
