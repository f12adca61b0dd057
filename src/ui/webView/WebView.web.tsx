/*
 * Hosts a FramedPages inside an empty view and passes its reports on to the component's props. One
 * effect builds the host, opens `uri` and closes the host on cleanup, so a new `uri` or `title`
 * starts again with fresh frames. Reload and stop reach the current host through the `pages` ref.
 * A load error is kept in state and drawn over the frames until the next progress report clears
 * it.
 */
import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FramedPages, type PageListener } from './framedPages';
import { WebViewFailure } from './WebViewFailure';
import type { WebFailure, WebViewProps } from './webViewProps';

/** A browser keeps its cache as it sees fit, so `cacheEnabled` says nothing here. */
export function WebView({ ref, uri, title, renderError, style, ...listener }: WebViewProps) {
  const container = useRef<View>(null);
  const pages = useRef<FramedPages>(null);
  const [failure, setFailure] = useState<WebFailure | null>(null);

  const reload = () => pages.current?.reload();
  useImperativeHandle(ref, () => ({ reload, stopLoading: () => pages.current?.stopLoading() }));

  // Effect events read the latest props, so a parent may pass new callbacks on each draw without
  // the effect closing the frames and loading the page again.
  const shouldLoad = useEffectEvent<PageListener['shouldLoad']>((url) => listener.shouldLoad?.(url) ?? true);
  const onProgress = useEffectEvent<PageListener['onProgress']>((page) => {
    // Opening an address reports progress 0 first, so a retry removes the failure view before the
    // page arrives.
    setFailure(null);
    listener.onProgress?.(page);
  });
  const onNavigate = useEffectEvent<PageListener['onNavigate']>((page) => listener.onNavigate?.(page));
  const onMessage = useEffectEvent<PageListener['onMessage']>((text) => listener.onMessage?.(text));
  const onHttpError = useEffectEvent<PageListener['onHttpError']>((failed) => listener.onHttpError?.(failed));
  const onLoadError = useEffectEvent<PageListener['onLoadError']>((failed) => {
    setFailure(failed);
    listener.onLoadError?.(failed);
  });

  useEffect(() => {
    // On the web the ref of a View holds its DOM element, hence the cast.
    const framed = new FramedPages(container.current as unknown as HTMLElement, title, {
      shouldLoad: (url) => shouldLoad(url),
      onProgress: (page) => onProgress(page),
      onNavigate: (page) => onNavigate(page),
      onMessage: (text) => onMessage(text),
      onHttpError: (failed) => onHttpError(failed),
      onLoadError: (failed) => onLoadError(failed),
    });
    pages.current = framed;
    framed.open(uri);
    return () => framed.close();
  }, [uri, title]);

  return (
    <View style={[styles.frame, style]}>
      <View ref={container} style={StyleSheet.absoluteFill} />
      {failure &&
        (renderError?.(failure.domain, failure.code, failure.description) ?? <WebViewFailure onRetry={reload} />)}
    </View>
  );
}

const styles = StyleSheet.create({ frame: { flex: 1, overflow: 'hidden' } });
