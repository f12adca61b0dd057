import type { FastifyInstance } from 'fastify';
import { Access } from './access';
import { State } from './state';

export interface ShopOptions {
  /** Where the state is kept; without it the shop forgets everything when it ends. */
  dataDir?: string;
  /** The app built for the browser. */
  webDir?: string;
  /** Put into the served page: these win over what the app was built with. */
  settings?: Record<string, string>;
  /** The shop's clock, in milliseconds since the epoch. */
  now?: () => number;
}

/** What every room works with. */
export class Shop {
  readonly state: State;
  readonly access: Access;
  private readonly clock: () => number;

  constructor(readonly options: ShopOptions) {
    this.clock = options.now ?? Date.now;
    this.state = new State(options.dataDir);
    this.access = new Access(this);
  }

  now(): number {
    return this.clock();
  }
}

/** A room's interfaces: registers its routes on a scope of its own. */
export type Room = (app: FastifyInstance, shop: Shop) => void;
