type Action = () => void;

let waiting: Action | undefined;

/**
 * What a guest was about to do when they were asked to sign in, such as keeping a product in a wishlist. It waits
 * while the sign-in page is open, and any way of signing in goes on with it.
 */
export const afterSignIn = {
  /** Returns what to call when the page closes. */
  wait(action: Action | undefined): () => void {
    waiting = action;
    return () => {
      if (waiting === action) waiting = undefined;
    };
  },
  run(): void {
    const action = waiting;
    waiting = undefined;
    action?.();
  },
};
