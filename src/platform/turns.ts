/** Work that must not overlap: each piece begins when the one before it has settled, at once when there is none. */
export class Turns {
  private last: Promise<unknown> | undefined;

  take<T>(work: () => Promise<T>): Promise<T> {
    const mine = this.last ? this.last.then(work) : work();
    const settled = mine.then(
      () => undefined,
      () => undefined,
    );
    this.last = settled;
    void settled.then(() => {
      if (this.last === settled) this.last = undefined;
    });
    return mine;
  }
}
