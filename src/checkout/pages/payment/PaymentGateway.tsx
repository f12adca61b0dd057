import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { storeFulfilmentMode } from '@/checkout/checkoutService';
import { BarContainerContext } from '@/navigation/BarContainerContext';
import { navigateToOrderConfirmation, type PageProps } from '@/navigation/navigation';
import { closePages, useGoBack } from '@/navigation/pageSteps';
import { usePageTitle } from '@/navigation/usePageTitle';
import { useParametersCount } from '@/navigation/useParametersCount';
import { useShopperChange } from '@/platform/api/userHooks';
import { useSubject } from '@/platform/useSubject';
import { colours } from '@/ui/theme';
import { WebView } from '@/ui/webView/WebView';
import { WebViewCover } from '@/ui/webView/WebViewCover';
import type { WebFailure, WebViewHandle } from '@/ui/webView/webViewProps';
import { OpenPayment } from './openPayment';

/** The provider's card page, watched until the payment has an outcome. */
export default function PaymentGateway(props: PageProps<'PaymentGateway'>) {
  usePageTitle('Payment');
  useShopperChange(() => closePages(props.navigation));
  return <Payment key={useParametersCount(props.route.params)} {...props} />;
}

function Payment({ route: { params }, navigation }: PageProps<'PaymentGateway'>) {
  const [payment] = useState(() => new OpenPayment(params, () => closePages(navigation)));
  const { isLoading, hideBackButton, confirmation } = useSubject(payment.state$);
  const { setAppBar } = useContext(BarContainerContext);
  const view = useRef<WebViewHandle>(null);

  useEffect(() => storeFulfilmentMode('DELIVER'), []);
  useFocusEffect(useCallback(() => setAppBar({ variant: 'empty', hideBackButton }), [setAppBar, hideBackButton]));

  // Only while on top: a notification may have opened another page, which is not to be replaced.
  useFocusEffect(
    useCallback(() => {
      if (confirmation) navigateToOrderConfirmation(confirmation);
    }, [confirmation]),
  );

  useGoBack(navigation, () => {
    payment.askToAbandon();
    return true;
  });

  const fail = (message: string, failure: WebFailure) => {
    view.current?.stopLoading();
    payment.fail(message, failure);
  };

  return (
    <View style={styles.page}>
      {params.uri && !confirmation && (
        <WebView
          ref={view}
          uri={params.uri}
          title="Payment page"
          shouldLoad={payment.shouldLoad}
          onProgress={payment.onProgress}
          onNavigate={payment.onNavigate}
          onLoadError={(failure) => fail('Payment GW Error', failure)}
          onHttpError={(failure) => fail('Payment GW HTTP Error', failure)}
          // Only ever asked for after a load error, which has ended the payment.
          renderError={() => <View />}
        />
      )}
      {isLoading && <WebViewCover />}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.surface },
});
