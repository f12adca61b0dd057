import { type Device, lenient } from './device';
import type { NativeView, Views } from './views';

/** A web view without a browser: it asks the app about each address, follows redirects and tells of its progress. */
export class WebViewSide {
  private answer?: (mayLoad: boolean) => void;

  readonly module = lenient({ shouldStartLoadWithLockIdentifier: (mayLoad: boolean) => this.answer?.(mayLoad) });

  constructor(
    private readonly device: Device,
    private readonly views: Views,
  ) {}

  /** The page at which it arrives; none where the app refuses an address on the way. */
  async load(view: NativeView, url: string, init?: RequestInit): Promise<{ url: string; html: string } | undefined> {
    const mayLoad = await new Promise((answer) => {
      this.answer = answer;
      this.views.send(view, 'topShouldStartLoadWithRequest', { url, lockIdentifier: 1 });
    });
    if (!mayLoad) return undefined;
    this.views.send(view, 'topLoadingStart', { url });
    const { status, headers, text: html } = await this.device.request(url, { ...init, redirect: 'manual' });
    if (headers.location) return this.load(view, new URL(headers.location, url).href);

    const page = { url, title: /<title>(.*?)<\/title>/.exec(html)?.[1] ?? '' };
    if (status >= 400) this.views.send(view, 'topHttpError', { ...page, statusCode: status });
    this.views.send(view, 'topLoadingProgress', { ...page, progress: 1 });
    this.views.send(view, 'topLoadingFinish', page);
    return { url, html };
  }
}
