import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import type { PageProps } from '@/navigation/navigation';
import { closePages, useGoBack } from '@/navigation/pageSteps';
import { useParametersCount } from '@/navigation/useParametersCount';
import { useShopperChange } from '@/platform/api/userHooks';
import { watchComingBack } from '@/platform/device/comingBack';
import { useSubject } from '@/platform/useSubject';
import { KeyboardRoom } from '@/ui/form/KeyboardRoom';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import { Declarations } from '../licences/Declarations';
import { OpenCheckout } from './openCheckout';
import { BuyNowSections, TrolleySections } from './ReviewSections';
import { isBusy, isCheckoutDisabled, obstacleOf } from './reviewView';
import { CheckoutDeliveryMode } from './sections/CheckoutDeliveryMode';
import { CheckoutFooter } from './sections/CheckoutFooter';
import { OrderSummary } from './sections/OrderSummary';
import { StockQuestion } from './sections/StockQuestion';
import { StoreAddressDrawer } from './sections/StoreAddressDrawer';

/** The last look at the trolley, or at one product, before it is ordered. Another product or shopper begins anew. */
export default function CheckoutReview(props: PageProps<'CheckoutReview'>) {
  const [shoppers, setShoppers] = useState(0);
  useShopperChange(() => setShoppers((count) => count + 1));
  return <Review key={`${useParametersCount(props.route.params)} ${shoppers}`} {...props} />;
}

function Review({ navigation, route }: PageProps<'CheckoutReview'>) {
  const [checkout] = useState(
    () => new OpenCheckout({ params: route.params ?? {}, close: () => closePages(navigation) }),
  );
  useEffect(() => checkout.open(), [checkout]);
  useFocusEffect(useCallback(() => checkout.focus(), [checkout]));
  useEffect(() => watchComingBack(checkout.catchUp), [checkout]);
  useGoBack(navigation, () => checkout.ordering.isPlacing);

  const view = useSubject(checkout.view$);
  const { checkoutPage: cart, buyNow } = view;
  if (!cart) {
    return (
      <View style={[styles.page, styles.loading]}>
        <Text aria-live="polite" style={styles.loadingText}>
          {view.loadingText}
        </Text>
        <ActivityIndicator size={32} color={colours.text} aria-label="Loading" />
      </View>
    );
  }

  const Sections = buyNow ? BuyNowSections : TrolleySections;
  return (
    <KeyboardRoom style={styles.page}>
      {!buyNow && (
        <CheckoutDeliveryMode
          isPickUp={view.splitDelivery}
          eligibleDeliver={view.eligibleForDelivery}
          eligibleCollection={view.eligibleForCollection}
          disabled={isBusy(view)}
          onPress={(toPickup, isNotEligible) => void checkout.moveItems(toPickup, isNotEligible)}
        />
      )}
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.sections}>
        <Sections checkout={checkout} view={view} cart={cart} />
        <Declarations checkout={checkout} view={view} />
        <OrderSummary cart={cart} isBuyNow={!!buyNow} />
      </ScrollView>
      <CheckoutFooter
        total={cart.totalPriceWithTax?.formattedValue}
        isBuyNow={!!buyNow}
        isLoading={view.isLoading}
        disable={isCheckoutDisabled(view)}
        obstacle={obstacleOf(view)}
        onPress={() => void checkout.ordering.paymentOptionDrawer()}
      />
      {(view.showStoreDrawer || !!buyNow) && (
        <StoreAddressDrawer
          cartId={buyNow?.cartID ?? 'current'}
          visible={view.showStoreDrawer}
          selectedStoreCode={view.additionalCheckout?.selectedStore?.name}
          onClose={checkout.handleStoreClose}
          onSelectAddress={checkout.handleStoreSelect}
        />
      )}
      <StockQuestion
        visible={!!view.pendingChange}
        onContinue={() => void checkout.address.continueChange()}
        onCancel={checkout.address.cancelChange}
        onClose={checkout.address.dismissChange}
      />
    </KeyboardRoom>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#F9F9F9' },
  loading: { alignItems: 'center', justifyContent: 'center', gap: 16, padding: 32 },
  loadingText: { fontSize: 16, lineHeight: 22, textAlign: 'center', color: colours.text },
  sections: { gap: 10, paddingVertical: 10 },
});
