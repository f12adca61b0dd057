/** Counts the shoppers of this run: a guest, who signs in, who signs out, and so on. */
let shopper = 0;

/** Every sign-in and sign-out calls this, before anybody hears of the token. A renewed token is still the same shopper. */
export function beginIdentity(): void {
  shopper += 1;
}

/** Whether things are still as they were when this was made. */
export type IsStillWanted = () => boolean;

/**
 * Whose data a service holds. Each service has its own:
 *
 *     const isWanted = this.identity.remember();
 *     const reply = await authInstance.httpClient.post(url, body, { isWanted });
 *     if (!isWanted()) return undefined;
 *
 * A reply that somebody else asked for is then dropped, and a request that still waits for a token
 * never leaves in the next shopper's name.
 */
export class Identity {
  private cleared = 0;

  /** For this service alone: when it forgets its data, what it has asked for is wanted no more. */
  begin(): void {
    this.cleared += 1;
  }

  remember(): IsStillWanted {
    const now = { shopper, cleared: this.cleared };
    return () => now.shopper === shopper && now.cleared === this.cleared;
  }
}

interface Round<T> {
  isWanted: IsStillWanted;
  newest: number;
  result: Promise<T | undefined>;
  settle(result: Promise<T | undefined> | undefined): void;
}

/**
 * Loads of one thing, of which only the newest may publish:
 *
 *     loadCart = () => this.loads.run(async (isWanted) => {
 *       const { data } = await authInstance.httpClient.get<CartResponse>(url, { isWanted });
 *       if (!isWanted()) return undefined;
 *       this._cart.next(data);
 *       return data;
 *     });
 *
 * Loads that are overtaken settle together with the newest one and with its result. A load of an older
 * identity settles without data, also when it fails.
 */
export class NewestLoad<T> {
  private round: Round<T> | undefined;

  constructor(
    private readonly identity: Identity,
    /** Told when the first load begins and when the last one has settled. */
    private readonly onLoading: (isLoading: boolean) => void = () => undefined,
  ) {}

  run(load: (isWanted: IsStillWanted) => Promise<T | undefined>): Promise<T | undefined> {
    const round = this.round?.isWanted() ? this.round : this.open();
    const mine = (round.newest += 1);
    const isNewest = () => round.newest === mine;
    this.onLoading(true);
    const work = load(() => isNewest() && round.isWanted());
    const settle = () => {
      if (!isNewest()) return;
      if (this.round === round) {
        this.round = undefined;
        this.onLoading(false);
      }
      round.settle(round.isWanted() ? work : undefined);
    };
    work.then(settle, settle);
    return round.result;
  }

  private open(): Round<T> {
    let settle: Round<T>['settle'] = () => undefined;
    const result = new Promise<T | undefined>((resolve) => (settle = resolve));
    this.round = { isWanted: this.identity.remember(), newest: 0, result, settle };
    return this.round;
  }
}
