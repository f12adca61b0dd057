import { StyleSheet } from 'react-native';
import { PriceSummary } from '@/cart/PriceSummary';
import type { CheckoutCart } from '@/checkout/records';
import type { Money } from '@/platform/money';
import { regionService } from '@/platform/regionService';
import { useSubject } from '@/platform/useSubject';
import { hasDeliveries } from '../reviewView';

const ifAny = (money: Money | undefined) => (money && money.value > 0 ? money.formattedValue : '');

export function OrderSummary({ cart, isBuyNow }: { cart: CheckoutCart; isBuyNow: boolean }) {
  const userType = useSubject(regionService.userType$) ?? '';
  const hasSavings =
    !!ifAny(cart.totalDiscounts) || !!ifAny(cart.totalSavings) || !!cart.totalSavingsWithoutStaffPensioner?.value;
  return (
    <PriceSummary
      subTotal={cart.subTotal?.formattedValue}
      subTotalValue={cart.subTotal?.value}
      wasPrice={cart.totalWasPrice?.formattedValue}
      totalSavingsWithoutStaffPensioner={cart.totalSavingsWithoutStaffPensioner?.formattedValue}
      totalSavingsValue={cart.totalSavings?.value}
      showTotalSavingsMessage={!isBuyNow && hasSavings}
      staffPensionerDiscount={cart.staffPensionerDiscount?.formattedValue}
      staffPensionerValue={cart.staffPensionerDiscount?.value}
      showDiscountMessage={!!cart.staffPensionerDiscount}
      userType={userType}
      couponDiscount={isBuyNow ? undefined : ifAny(cart.voucherDiscountValue)}
      couponDiscountValue={cart.voucherDiscountValue?.value}
      tvLicenseFee={ifAny(cart.tvLicenceFee)}
      tvLicenseArrear={ifAny(cart.tvLicenceArrears)}
      hasConsignmentToDeliver={hasDeliveries(cart)}
      isFreeDelivery={cart.isFreeDelivery}
      deliveryCost={cart.deliveryCost?.formattedValue}
      orderThresholdValue={cart.orderThresholdValue}
      total={cart.totalPriceWithTax?.formattedValue}
      style={styles.card}
    />
  );
}

const styles = StyleSheet.create({ card: { marginBottom: 10 } });
