import { StyleSheet, View } from 'react-native';
import { regionService } from '@/platform/regionService';
import { useFlag } from '@/platform/useFlag';
import { useSubject } from '@/platform/useSubject';
import { isBrokenBundle } from '@/product/BKWCartCard';
import { getAmount } from '../cartAmounts';
import { FreeDeliveryHint } from '../FreeDeliveryHint';
import { PriceSummary } from '../PriceSummary';
import type { AppliedProductPromotion, CartRecord, CartResponse } from '../records';
import { CartAddAllToWishListAndRemoveAllItems } from './CartAddAllToWishListAndRemoveAllItems';
import { CartCoupons } from './CartCoupons';
import { CartItem } from './CartItem';
import { CartRecommendations } from './CartRecommendations';
import { CartTopSavingInfo } from './CartTopSavingInfo';
import { DealRow } from './DealRow';
import type { OpenTrolley } from './openTrolley';
import { dealsOf, rowsOf } from './trolleyRows';
import type { TrolleyView } from './trolleyWork';
import { TVLicenceRequired } from './TVLicenceRequired';

interface CartItemsProps {
  response: CartResponse;
  cart: CartRecord;
  trolley: OpenTrolley;
  view: TrolleyView;
  embedded: boolean;
  onNav?: () => void;
  onCloseTrolley?: () => void;
  signIn: () => void;
  onViewDeal: (place: number) => void;
  onEditDeal: (deal: AppliedProductPromotion) => void;
}

/** Everything in the trolley, from what it saves to what could go with it. */
export function CartItems({
  response,
  cart,
  trolley,
  view,
  embedded,
  onNav,
  onCloseTrolley,
  signIn,
  onViewDeal,
  onEditDeal,
}: CartItemsProps) {
  const isNewCartMod = useFlag('isNewCartMod');
  const isNewTvLicenseEnabled = useFlag('isNewTvLicenseEnabled');
  const isCartRecommendationEnabled = useFlag('isCartRecommendationEnabled');
  const cartProducts = (cart.entries ?? []).map(({ product }) => product.code);
  const needsLicence = response.invalidCartModifications?.some(({ value }) => value?.statusCode === 'noTvLicence');

  return (
    <View style={[styles.list, !embedded && styles.page]}>
      {isNewCartMod && (cart.totalSavingsAll?.value ?? 0) > 0 && (
        <CartTopSavingInfo totalSavings={getAmount(cart.totalSavingsAll?.formattedValue)} />
      )}
      <CartCoupons trolley={trolley} view={view} applied={cart.appliedVouchers?.[0]} embedded={embedded} />
      {!isNewCartMod && !!cart.orderThresholdValue && (
        <FreeDeliveryHint
          isFreeDelivery={!!cart.isFreeDelivery}
          orderThresholdValue={cart.orderThresholdValue}
          subTotalValue={cart.subTotal?.value}
          reward="free delivery"
          currency="R"
        />
      )}
      {!isNewTvLicenseEnabled && needsLicence && <TVLicenceRequired embedded={embedded} onNav={onNav} />}
      <View style={styles.gap} />
      {dealsOf(response)
        .filter(({ deal }) => !isBrokenBundle(deal, response.invalidCartModifications))
        .map(({ deal, place }) => (
          <View key={deal.promotion?.code ?? place} style={styles.row}>
            <DealRow
              deal={deal}
              place={place}
              response={response}
              disabled={view.isCartDisabled || view.isOutdated}
              onRemove={() => trolley.removeBkwDealFromCart(deal)}
              onView={() => onViewDeal(place)}
              onEdit={() => onEditDeal(deal)}
            />
          </View>
        ))}
      {rowsOf(response, isNewTvLicenseEnabled).map((row) => (
        <View key={row.key} style={styles.row}>
          <CartItem
            row={row}
            trolley={trolley}
            tapped={view.wanted[row.key]}
            isEditingCart={view.isCartDisabled || view.isOutdated}
            isNewTvLicenseEnabled={isNewTvLicenseEnabled}
            embedded={embedded}
            onCloseTrolley={onCloseTrolley}
            signIn={signIn}
          />
        </View>
      ))}
      {isNewCartMod && (
        <>
          <CartAddAllToWishListAndRemoveAllItems
            cartProducts={cartProducts}
            disabled={view.isCartDisabled}
            signIn={signIn}
          />
          <Summary cart={cart} />
        </>
      )}
      {isCartRecommendationEnabled && <CartRecommendations cartProducts={cartProducts} />}
    </View>
  );
}

function Summary({ cart }: { cart: CartRecord }) {
  const userType = useSubject(regionService.userType$) ?? '';
  const { totalSavingsWithoutStaffPensioner: savings, tvLicenceFee, tvLicenceArrears } = cart;
  const owed = (fee: CartRecord['tvLicenceFee']) => (fee && fee.value > 0 ? fee.formattedValue : '');
  return (
    <PriceSummary
      subTotal={cart.subTotal?.formattedValue}
      subTotalValue={cart.subTotal?.value}
      wasPrice={cart.totalWasPrice?.formattedValue}
      totalSavingsWithoutStaffPensioner={savings?.formattedValue}
      totalSavingsValue={cart.totalSavings?.value}
      showTotalSavingsMessage={
        (cart.totalDiscounts?.value ?? 0) > 0 || (cart.totalSavings?.value ?? 0) > 0 || !!savings?.value
      }
      staffPensionerDiscount={cart.staffPensionerDiscount?.formattedValue}
      staffPensionerValue={cart.staffPensionerDiscount?.value}
      showDiscountMessage={!!cart.staffPensionerDiscount}
      userType={userType}
      couponDiscount={cart.voucherDiscountValue?.formattedValue}
      couponDiscountValue={cart.voucherDiscountValue?.value}
      tvLicenseFee={owed(tvLicenceFee)}
      tvLicenseArrear={owed(tvLicenceArrears)}
      hasConsignmentToDeliver
      isFreeDelivery={!!cart.isFreeDelivery}
      deliveryCost={cart.deliveryCost?.formattedValue}
      orderThresholdValue={cart.orderThresholdValue}
      total={cart.estimatedTotal?.formattedValue}
      style={styles.summary}
    />
  );
}

const styles = StyleSheet.create({
  list: { marginHorizontal: 20 },
  page: { marginBottom: 20 },
  gap: { height: 20 },
  row: { marginBottom: 20 },
  summary: { marginHorizontal: 0, marginBottom: 50 },
});
