import { useImperativeHandle, useRef } from 'react';
import { Linking } from 'react-native';
import { WebView as ToolkitWebView } from 'react-native-webview';
import { deviceInfo } from '@/platform/device/deviceInfo';
import { Logger } from '@/platform/log/logger';
import { destinationOf } from './destination';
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
    if (!shouldLoad(url)) return false;
    const destination = destinationOf(url);
    // A bank's app opens this way.
    if (destination === 'system') leaveFor(url);
    return destination === 'view';
  };
  const openWindow = (url: string) => {
    if (shouldLoad(url) && destinationOf(url) !== 'nowhere') leaveFor(url);
  };

  return (
    <ToolkitWebView
      ref={view}
      source={{ uri }}
      accessibilityLabel={title}
      cacheEnabled={cacheEnabled}
      cacheMode={cacheEnabled ? 'LOAD_DEFAULT' : 'LOAD_NO_CACHE'}
      // What is not on this list, the library hands to the system without a question.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={({ url }) => ask(url)}
      // Android does not ask about the first address, nor about one that a form leads to.
      onLoadStart={({ nativeEvent: { url } }) => {
        if (url !== asked.current && !ask(url)) view.current?.stopLoading();
      }}
      // For a new window Android leaves the app, unasked. iOS asks as for any address, and shows the page here.
      onOpenWindow={
        deviceInfo.platform === 'android' ? ({ nativeEvent }) => openWindow(nativeEvent.targetUrl) : undefined
      }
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

/** The address may hold a payment's secret, so the log does not get it. */
function leaveFor(url: string) {
  Linking.openURL(url).catch(() => Logger.warn('No app opens the link of a web page'));
}
