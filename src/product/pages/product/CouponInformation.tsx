import { ScrollView, StyleSheet } from 'react-native';
import { copyCoupon } from '@/cart/copyCoupon';
import { CouponCard } from '@/cart/CouponCard';
import type { Voucher } from '@/cart/records';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import { Collapsible } from './Collapsible';

interface CouponInformationProps {
  productCoupons: readonly Voucher[];
  showCouponInformation: boolean;
}

export function CouponInformation({ productCoupons, showCouponInformation }: CouponInformationProps) {
  return (
    <Collapsible isOpen={showCouponInformation} gap={2}>
      <Text style={styles.hint}>Apply coupons on trolley to get a discount</Text>
      <ScrollView horizontal showsHorizontalScrollIndicator={false}>
        {productCoupons.map((coupon) => (
          <CouponCard
            key={coupon.voucherCode}
            coupon={coupon}
            buttonText="Copy code"
            couponButtonTap={() => copyCoupon(coupon.voucherCode, coupon.description, coupon.code)}
          />
        ))}
      </ScrollView>
    </Collapsible>
  );
}

const styles = StyleSheet.create({ hint: { marginBottom: 10, fontSize: 14, lineHeight: 20, color: colours.text } });
