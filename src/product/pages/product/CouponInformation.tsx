import { ScrollView, StyleSheet } from 'react-native';
import { CouponCard } from '@/cart/CouponCard';
import type { Voucher } from '@/cart/records';
import { CouponAction, firebaseAnalytics } from '@/platform/analytics/analytics';
import { copyText } from '@/platform/device/clipboard';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import { toastService } from '@/ui/toast/toastService';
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
            couponButtonTap={() => copy(coupon)}
          />
        ))}
      </ScrollView>
    </Collapsible>
  );
}

function copy({ voucherCode, code, description }: Voucher) {
  void copyText(voucherCode);
  firebaseAnalytics.logCoupon({
    coupon_action: CouponAction.Copy,
    coupon: code,
    coupon_description: description ?? '',
  });
  toastService.notify({ text: 'Copied to clipboard', minorPadding: false, hapticSuccess: true });
}

const styles = StyleSheet.create({ hint: { marginBottom: 10, fontSize: 14, lineHeight: 20, color: colours.text } });
