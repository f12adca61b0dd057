export interface WebPageLoad {
  /** A cover lies over the page. */
  loading: boolean;
  /** Reloads that are left. */
  retries: number;
}

export type WebPageEvent =
  /** A load is complete. One that failed has no title. */
  { type: 'completed'; title: string } | { type: 'reloaded' };

export const FIRST_LOAD: WebPageLoad = { loading: true, retries: 10 };

export function webPageLoad(state: WebPageLoad, event: WebPageEvent): WebPageLoad {
  if (event.type === 'reloaded') return { ...state, retries: Math.max(state.retries - 1, 0) };
  return event.title && state.loading ? { ...state, loading: false } : state;
}

/** A page without a title has not really come. */
export const mustReload = ({ retries }: WebPageLoad, title: string) => !title && retries > 0;

/** Pages come over a safe connection; the local shop has none. */
export function mayShow(address: string, localShop: string): boolean {
  try {
    const { protocol, origin } = new URL(address);
    return protocol === 'https:' || (protocol === 'http:' && origin === new URL(localShop).origin);
  } catch {
    return false;
  }
}
