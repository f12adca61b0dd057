import type { WebFailure, WebPage } from './webViewProps';

export interface PageListener {
  shouldLoad(url: string): boolean;
  onProgress(page: WebPage & { progress: number }): void;
  onNavigate(page: WebPage): void;
  onMessage(text: string): void;
  onLoadError(failure: WebFailure): void;
  onHttpError(failure: WebFailure): void;
}

type PageWindow = Window & { ReactNativeWebView?: { postMessage(text: string): void } };

/** What a page of another address may do: everything but lead the app itself elsewhere. */
const LIMITS = 'allow-scripts allow-forms allow-same-origin allow-popups allow-popups-to-escape-sandbox allow-modals';

const WATCH_MS = 1000;

let framesMade = 0;

/**
 * Shows pages in frames inside `container`. The browser lets us look into pages of the app's own address alone: there
 * each link and form is asked about first, and opens in a new frame, which then takes the old one's place. That keeps
 * the browser's history free of pages that the back button could no longer reach. Of other pages it tells only that
 * something has loaded.
 */
export class FramedPages {
  private shown: HTMLIFrameElement | null = null;
  /** Of the page that is shown, or that failed to come: what a reload asks for. */
  private address = '';
  /** Where each frame was sent. Arriving elsewhere means that nobody was asked. */
  private readonly sentTo = new WeakMap<HTMLIFrameElement, string>();

  constructor(
    private readonly container: HTMLElement,
    private readonly title: string,
    private readonly listener: PageListener,
  ) {
    window.addEventListener('message', this.receive);
  }

  open(address: string) {
    const url = new URL(address, location.href).href;
    if (!/^https?:/.test(url) || !this.listener.shouldLoad(url)) return;
    this.address ||= url;
    this.listener.onProgress({ url, title: '', progress: 0 });
    this.addFrame(url).src = url;
  }

  reload() {
    this.open(this.address);
  }

  stopLoading() {
    for (const frame of Array.from(this.container.children)) if (frame !== this.shown) frame.remove();
  }

  close() {
    window.removeEventListener('message', this.receive);
    this.container.replaceChildren();
  }

  private addFrame(url: string): HTMLIFrameElement {
    this.stopLoading();
    const frame = document.createElement('iframe');
    this.sentTo.set(frame, url);
    frame.name = `telvo-page-${++framesMade}`;
    frame.title = this.title;
    frame.style.cssText = 'position: absolute; inset: 0; width: 100%; height: 100%; border: 0; visibility: hidden;';
    if (new URL(url).origin !== location.origin) frame.setAttribute('sandbox', LIMITS);
    this.container.append(frame);
    // Not before: a new frame first tells of its own empty page.
    frame.addEventListener('load', () => void this.arrive(frame));
    // A page that is cut off on its way never tells of that, though it may be the one that the listener waits for.
    const watch = setInterval(() => {
      if (!frame.isConnected || frame === this.shown) return clearInterval(watch);
      const reached = insideOf(frame)?.location.href;
      if (reached && reached !== 'about:blank') this.admit(frame, reached);
    }, WATCH_MS);
    return frame;
  }

  /** A redirect, or a script of the page, leads on without a question: it is asked now. A refused frame goes. */
  private admit(frame: HTMLIFrameElement, url: string): boolean {
    const isAllowed = url === this.sentTo.get(frame) || this.listener.shouldLoad(url);
    if (isAllowed) this.sentTo.set(frame, url);
    else frame.remove();
    return isAllowed;
  }

  private async arrive(frame: HTMLIFrameElement) {
    const inside = insideOf(frame);
    const expected = this.sentTo.get(frame) ?? this.address;
    const url = inside?.location.href ?? expected;
    if (url === 'about:blank') return;
    const hasCome = inside !== null || (await isReachable(url));
    if (!frame.isConnected) return;
    if (!hasCome) {
      this.address = url;
      this.listener.onLoadError({ url, code: -1, description: 'The page could not be reached' });
      return;
    }
    if (!this.admit(frame, url)) return;
    if (frame !== this.shown) this.shown?.remove();
    this.shown = frame;
    this.address = url;
    frame.style.visibility = 'visible';
    if (inside) this.follow(inside);

    const page = { url, title: inside ? inside.document.title : new URL(url).host };
    const status = inside ? statusOf(inside) : 200;
    if (status >= 400) this.listener.onHttpError({ url, code: status, description: `The page answered ${status}` });
    this.listener.onNavigate(page);
    this.listener.onProgress({ ...page, progress: 1 });
  }

  private follow(inside: PageWindow) {
    inside.ReactNativeWebView = { postMessage: (text) => this.listener.onMessage(String(text)) };

    inside.document.addEventListener('click', (event) => {
      const link = (event.target as Element | null)?.closest?.('a');
      if (event.defaultPrevented || !link?.href || !isHere(link.target) || !/^https?:/.test(link.href)) return;
      if (link.href.startsWith(`${inside.location.href.split('#')[0]}#`)) return;
      event.preventDefault();
      this.open(link.href);
    });

    inside.document.addEventListener('submit', (event) => {
      const form = event.target as HTMLFormElement;
      if (event.defaultPrevented || !isHere(form.target)) return;
      // The attribute: a field named "action" hides the property.
      const url = new URL(form.getAttribute('action') ?? '', inside.location.href).href;
      if (!this.listener.shouldLoad(url)) {
        event.preventDefault();
        return;
      }
      this.listener.onProgress({ url, title: '', progress: 0 });
      form.target = this.addFrame(url).name;
    });
  }

  private readonly receive = (event: MessageEvent<unknown>) => {
    const isOurs = this.shown !== null && event.source === this.shown.contentWindow;
    if (isOurs && typeof event.data === 'string') this.listener.onMessage(event.data);
  };
}

const isHere = (target: string) => target === '' || target === '_self' || target.startsWith('telvo-page-');

/** Null for a page of another address, and for the browser's own page about a failure. */
function insideOf(frame: HTMLIFrameElement): PageWindow | null {
  return frame.contentDocument ? frame.contentWindow : null;
}

/** The browser does not tell a page of another address from one that never came. */
const isReachable = (url: string): Promise<boolean> =>
  fetch(url, { method: 'HEAD', mode: 'no-cors', credentials: 'omit' }).then(
    () => true,
    () => false,
  );

function statusOf(inside: Window): number {
  const [entry] = inside.performance.getEntriesByType('navigation');
  return (entry as PerformanceNavigationTiming & { responseStatus?: number })?.responseStatus ?? 200;
}
