import type { ReactElement, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface WebPage {
  url: string;
  /** Empty when the page has none. */
  title: string;
}

export interface WebFailure {
  url: string;
  /** The HTTP status, or the platform's own number for a page that could not be reached. */
  code: number;
  description: string;
  domain?: string;
}

export interface WebViewHandle {
  reload(): void;
  stopLoading(): void;
}

/** A page of the web inside the app. */
export interface WebViewProps {
  ref?: Ref<WebViewHandle>;
  uri: string;
  /** What a screen reader calls it. */
  title: string;
  /** False: every visit fetches the page anew, where the platform allows it. */
  cacheEnabled?: boolean;
  /** Asked before an address is loaded; false keeps the page that is shown. A phone opens an allowed app link. */
  shouldLoad?: (url: string) => boolean;
  /** `progress` is 1 when the page is complete. */
  onProgress?: (page: WebPage & { progress: number }) => void;
  /** The web view shows another page. */
  onNavigate?: (page: WebPage) => void;
  /** Text that the page sends to the app. */
  onMessage?: (text: string) => void;
  /** The page could not be reached. */
  onLoadError?: (failure: WebFailure) => void;
  onHttpError?: (failure: WebFailure) => void;
  /** What to draw in place of a page that could not be reached; otherwise a line with a way to try again. */
  renderError?: (domain: string | undefined, code: number, description: string) => ReactElement;
  style?: StyleProp<ViewStyle>;
}
