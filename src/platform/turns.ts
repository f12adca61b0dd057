/** Work that must not overlap: each piece begins when the one before it has settled, at once when there is none. */
export class Turns {
  private open = 0;
  private last: Promise<unknown> = Promise.resolve();

  take<T>(work: () => Promise<T>): Promise<T> {
    const begin = () => work().finally(() => (this.open -= 1));
    const mine = this.open > 0 ? this.last.then(begin, begin) : begin();
    this.open += 1;
    this.last = mine;
    return mine;
  }
}
