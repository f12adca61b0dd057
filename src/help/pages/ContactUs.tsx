import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext, useEffect, useReducer, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { BarContainerContext } from '@/navigation/BarContainerContext';
import { isOrderFeedbackUrl } from '@/navigation/links';
import type { PageProps } from '@/navigation/navigation';
import { SETTINGS } from '@/platform/settings';
import { colours } from '@/ui/theme';
import { WebView } from '@/ui/webView/WebView';
import { WebViewCover } from '@/ui/webView/WebViewCover';
import type { WebViewHandle } from '@/ui/webView/webViewProps';
import { FIRST_LOAD, mayShow, mustReload, webPageLoad } from '../webPageLoad';

interface ContactUsParams {
  /** The contact form when it is left out. */
  url?: string;
  /** The free room around the page of the web. */
  padding?: number;
}

declare module '@/navigation/routes' {
  interface RouteParams {
    ContactUs: ContactUsParams;
    ExternalLink: ContactUsParams;
  }
}

type ContactUsProps = PageProps<'ContactUs'> | PageProps<'ExternalLink'>;

const CONTACT_US_DEFAULT_URL = `${SETTINGS.commerceUrl}/contactus-miniapp`;
const PADDING = 20;
const RELOAD_AFTER_MS = 100;
/** What a page sends when the shopper is done with it. */
const DONE = '100';

const isSafe = (address: string) => mayShow(address, SETTINGS.shopUrl);

/** A page of the web inside the app. */
export default function ContactUs({ route, navigation }: ContactUsProps) {
  const { setAppBar } = useContext(BarContainerContext);
  const { url, padding } = route.params ?? {};
  const title = !url ? 'Contact us' : isOrderFeedbackUrl(url) ? 'Feedback' : '';

  useFocusEffect(
    useCallback(() => setAppBar({ variant: 'text', mode: 'light', title, hideBackButton: false }), [setAppBar, title]),
  );

  if (!url) {
    return (
      <View style={[styles.page, { padding: PADDING }]}>
        <WebView uri={CONTACT_US_DEFAULT_URL} title="Contact us" shouldLoad={isSafe} />
      </View>
    );
  }
  return <LinkedPage key={url} url={url} padding={padding ?? PADDING} navigation={navigation} />;
}

interface LinkedPageProps {
  url: string;
  padding: number;
  navigation: ContactUsProps['navigation'];
}

function LinkedPage({ url, padding, navigation }: LinkedPageProps) {
  const { setAppBar } = useContext(BarContainerContext);
  const [state, dispatch] = useReducer(webPageLoad, FIRST_LOAD);
  const page = useRef<WebViewHandle>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isDone = useRef(false);

  useEffect(() => () => clearTimeout(timer.current), []);

  // After each drawing: the shell gives a route its own bar shortly after it comes into focus.
  useEffect(() => {
    if (!isOrderFeedbackUrl(url) || !navigation.isFocused()) return;
    setAppBar({ variant: 'text', title: 'Feedback', mode: 'light' });
  });

  const complete = (title: string) => {
    dispatch({ type: 'completed', title });
    if (!mustReload(state, title)) return;
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      page.current?.reload();
      dispatch({ type: 'reloaded' });
    }, RELOAD_AFTER_MS);
  };

  const receive = (message: string) => {
    if (message !== DONE || isDone.current) return;
    isDone.current = true;
    navigation.goBack();
  };

  return (
    <View style={styles.page}>
      <View style={[styles.page, { padding }]}>
        {isSafe(url) && (
          <WebView
            ref={page}
            uri={url}
            title="Web page"
            cacheEnabled={false}
            shouldLoad={isSafe}
            onProgress={({ progress, title }) => {
              if (progress === 1) complete(title);
            }}
            onLoadError={() => complete('')}
            onMessage={receive}
          />
        )}
      </View>
      {state.loading && (
        <WebViewCover
          failure={state.retries > 0 && isSafe(url) ? undefined : 'An error occured. Please try again later.'}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.surface },
});
