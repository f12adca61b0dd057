import { merge, type Observable, Subject } from 'rxjs';

/** Counts the shoppers of this run: a guest, who signs in, who signs out, and so on. */
let shopper = 0;
const nextShopper = new Subject<void>();

/** Every sign-in and sign-out calls this, before anybody hears of the token. A renewed token is still the same shopper. */
export function beginIdentity(): void {
  shopper += 1;
  nextShopper.next();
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
  private readonly clears = new Subject<void>();
  /** Tells that nothing is wanted any more of what was asked for. */
  readonly ended$: Observable<void> = merge(nextShopper, this.clears);

  /** For this service alone: when it forgets its data, what it has asked for is wanted no more. */
  begin(): void {
    this.cleared += 1;
    this.clears.next();
  }

  remember(): IsStillWanted {
    const now = { shopper, cleared: this.cleared };
    return () => now.shopper === shopper && now.cleared === this.cleared;
  }
}

/** Loads that overlap. They have one result. */
interface Round<T> {
  newest: number;
  result: Promise<T | undefined>;
  settle(result?: Promise<T | undefined>): void;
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
 * Loads that are overtaken settle together with the newest one and with its result. When another identity
 * begins, loads settle at once and without data.
 */
export class NewestLoad<T> {
  private round: Round<T> | undefined;

  constructor(
    private readonly identity: Identity,
    /** Told when the first load begins and when the last one has settled. */
    private readonly onLoading: (isLoading: boolean) => void = () => undefined,
  ) {}

  run(load: (isWanted: IsStillWanted) => Promise<T | undefined>): Promise<T | undefined> {
    const round = (this.round ??= this.open());
    const mine = (round.newest += 1);
    const isWanted = () => this.round === round && round.newest === mine;
    const work = load(isWanted);
    const settle = () => {
      if (isWanted()) round.settle(work);
    };
    work.then(settle, settle);
    return round.result;
  }

  private open(): Round<T> {
    let resolve: (result?: Promise<T | undefined>) => void;
    const result = new Promise<T | undefined>((settled) => (resolve = settled));
    const settle: Round<T>['settle'] = (loaded) => {
      ended.unsubscribe();
      this.round = undefined;
      resolve(loaded);
      this.onLoading(false);
    };
    const ended = this.identity.ended$.subscribe(() => settle());
    this.onLoading(true);
    return { newest: 0, result, settle };
  }
}
