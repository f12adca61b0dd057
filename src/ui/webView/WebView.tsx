import { useImperativeHandle, useRef } from 'react';
import { WebView as ToolkitWebView } from 'react-native-webview';
import { WebViewFailure } from './WebViewFailure';
import type { WebViewProps } from './webViewProps';

export function WebView({
  ref,
  uri,
  title,
  cacheEnabled = true,
  shouldLoad = () => true,
  onProgress,
  onNavigate,
  onMessage,
  onLoadError,
  onHttpError,
  renderError,
  style,
}: WebViewProps) {
  const view = useRef<ToolkitWebView>(null);
  const asked = useRef('');
  const shown = useRef(uri);

  const reload = () => view.current?.reload();
  useImperativeHandle(ref, () => ({ reload, stopLoading: () => view.current?.stopLoading() }));

  const ask = (url: string) => {
    asked.current = url;
    return shouldLoad(url);
  };

  return (
    <ToolkitWebView
      ref={view}
      source={{ uri }}
      accessibilityLabel={title}
      cacheEnabled={cacheEnabled}
      cacheMode={cacheEnabled ? 'LOAD_DEFAULT' : 'LOAD_NO_CACHE'}
      onShouldStartLoadWithRequest={({ url }) => ask(url)}
      // Android does not ask about the first address, nor about one that a form leads to.
      onLoadStart={({ nativeEvent: { url } }) => {
        if (url !== asked.current && !ask(url)) view.current?.stopLoading();
      }}
      onLoadProgress={({ nativeEvent }) => onProgress?.(nativeEvent)}
      onNavigationStateChange={(page) => {
        shown.current = page.url;
        onNavigate?.(page);
      }}
      // The address is that of the sender: a frame within the page has no say in the app.
      onMessage={({ nativeEvent: { url, data } }) => {
        if (originOf(url) === originOf(shown.current)) onMessage?.(data);
      }}
      onError={({ nativeEvent }) => onLoadError?.(nativeEvent)}
      onHttpError={({ nativeEvent }) => onHttpError?.({ ...nativeEvent, code: nativeEvent.statusCode })}
      renderError={renderError ?? (() => <WebViewFailure onRetry={reload} />)}
      style={style}
    />
  );
}

const originOf = (address: string) => /^https?:\/\/[^/?#]+/i.exec(address)?.[0].toLowerCase();
