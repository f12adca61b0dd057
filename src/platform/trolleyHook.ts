/** What region detection needs of the trolley, which lies a floor above it. */
export interface TrolleyHook {
  /** The cart that detection looks at: a guest's id, "current", or none. */
  cartId(): string | null | undefined;
  /** The count on the trolley's badge. */
  showUnitCount(count: number | null): void;
}

/** Without a trolley there is no cart and no badge. */
export let trolley: TrolleyHook = { cartId: () => undefined, showUnitCount: () => undefined };

export function plugInTrolley(hook: TrolleyHook) {
  trolley = hook;
}
