import { BehaviorSubject, type Observable } from 'rxjs';

/** Tells an open trolley page that another screen has changed the trolley. */
export class TrolleyUpdate {
  private static myInstance: TrolleyUpdate | undefined;

  private readonly _refreshCart = new BehaviorSubject(false);

  static getInstance(): TrolleyUpdate {
    return (this.myInstance ??= new TrolleyUpdate());
  }

  /** The page lowers the flag again once it has reloaded. */
  shouldRefresh(flag: boolean): void {
    this._refreshCart.next(flag);
  }

  getRefresh(): Observable<boolean> {
    return this._refreshCart.asObservable();
  }
}
