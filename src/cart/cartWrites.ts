import { BehaviorSubject, distinctUntilChanged, map, type Observable } from 'rxjs';
import { Identity } from '@/platform/identity';

/** Longer than a checkout waits for any answer of its own. A lost connection must not keep the shopper from paying. */
const PATIENCE_MS = 30_000;

interface Write {
  by: object | undefined;
}

/**
 * Who is changing the shopper's cart right now. An order names only its cart, so whatever is sent that may change one
 * goes through here: meanwhile nothing is ordered, and the checkout on the screen then loads again.
 */
export class CartWrites {
  private readonly open = new BehaviorSubject<readonly Write[]>([]);

  constructor() {
    // Another shopper has another cart.
    new Identity().ended$.subscribe(() => this.open.next([]));
  }

  /** Lasts until all is answered that `write` sends, repeats included. `by` looks after the outcome itself. */
  async follow<Reply>(write: () => Promise<Reply>, by?: object): Promise<Reply> {
    const mine = { by };
    const begin = () => this.open.next([...this.open.value, mine]);
    const end = () => this.open.next(this.open.value.filter((each) => each !== mine));
    begin();
    const patience = setTimeout(end, PATIENCE_MS);
    try {
      return await write();
    } finally {
      clearTimeout(patience);
      // Also one that nobody has waited for may have changed the cart just now.
      begin();
      end();
    }
  }

  /** Whether somebody else than `by` is changing it. */
  isChanging$(by: object): Observable<boolean> {
    return this.open.pipe(
      map((writes) => writes.some((write) => write.by !== by)),
      distinctUntilChanged(),
    );
  }
}

export const cartWrites = new CartWrites();
