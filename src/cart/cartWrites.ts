import { BehaviorSubject, distinctUntilChanged, filter, firstValueFrom, map, type Observable } from 'rxjs';
import { Identity } from '@/platform/identity';

interface Write {
  by: object | undefined;
}

/**
 * Who is changing the shopper's cart right now. An order names only its cart, so whatever is sent that may change one
 * goes through here: meanwhile nothing is ordered, and the checkout on the screen then loads again.
 */
class CartWrites {
  private readonly open = new BehaviorSubject<readonly Write[]>([]);

  /** Whether its goods may be changing. A checkout looks after its own writes, and leaves them alone. */
  readonly isFilling$ = this.open.pipe(
    map((writes) => writes.some(({ by }) => !by)),
    distinctUntilChanged(),
  );

  constructor() {
    // Another shopper has another cart.
    new Identity().ended$.subscribe(() => this.open.next([]));
  }

  /** Lasts until all is answered that `write` sends, repeats included. `by` looks after the outcome itself. */
  async follow<Reply>(write: () => Promise<Reply>, by?: object): Promise<Reply> {
    const mine = { by };
    this.open.next([...this.open.value, mine]);
    try {
      return await write();
    } finally {
      this.open.next(this.open.value.filter((each) => each !== mine));
    }
  }

  /** Whether somebody else than `by` is changing it. */
  isChanging(by: object): boolean {
    return this.open.value.some((write) => write.by !== by);
  }

  isChanging$(by: object): Observable<boolean> {
    return this.open.pipe(
      map(() => this.isChanging(by)),
      distinctUntilChanged(),
    );
  }

  /**
   * Resolves once nobody else than `by` is changing it. The next write may begin before the caller goes on:
   *
   *     while (cartWrites.isChanging(this)) await cartWrites.othersEnd(this);
   */
  async othersEnd(by: object): Promise<void> {
    await firstValueFrom(this.isChanging$(by).pipe(filter((isChanging) => !isChanging)));
  }
}

export const cartWrites = new CartWrites();
