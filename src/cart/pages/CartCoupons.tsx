import { SheetTextInput } from '@/ui/form/SheetTextInput';
import { useState } from 'react';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, TextInput, View } from 'react-native';
import { ScrollView as GestureScrollView } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { Button } from '@/ui/Button';
import { Icons } from '@/ui/icons/Icons';
import { faceOf, Text } from '@/ui/Text';
import { colours, radii } from '@/ui/theme';
import { CouponCard } from '../CouponCard';
import type { Voucher } from '../records';
import type { OpenTrolley } from './openTrolley';
import type { TrolleyView } from './trolleyWork';

const OPEN_HEIGHT = 500;
const SLIDE_MS = 250;

interface CartCouponsProps {
  trolley: OpenTrolley;
  view: TrolleyView;
  /** Of the vouchers on the trolley only the first counts. */
  applied: Voucher | undefined;
  embedded: boolean;
}

/** The coupons that fit the trolley, the one in use, and a field for others. */
export function CartCoupons(props: CartCouponsProps) {
  const [isOpen, setOpen] = useState(true);
  /** Slid away, and out of reach for a keyboard and a screen reader. */
  const [isGone, setGone] = useState(false);
  const room = useSharedValue(OPEN_HEIGHT);
  const clip = useAnimatedStyle(() => ({ maxHeight: room.get() }));
  const toggle = () => {
    setOpen(!isOpen);
    setGone(false);
    room.set(
      withTiming(isOpen ? 0 : OPEN_HEIGHT, { duration: SLIDE_MS }, (isDone) => {
        if (isDone && isOpen) scheduleOnRN(setGone, true);
      }),
    );
  };
  const Chevron = isOpen ? Icons.ChevronUp : Icons.ChevronDown;
  return (
    <View>
      <Pressable
        onPress={toggle}
        role="button"
        aria-label="Your available coupons"
        aria-expanded={isOpen}
        style={[styles.head, { marginBottom: isOpen ? 4 : 8 }]}
      >
        <Text weight="700" style={styles.title}>
          Your available coupons
        </Text>
        <Chevron width={20} height={20} />
      </Pressable>
      <Animated.View style={[styles.clip, clip]}>
        <View style={isGone && styles.gone}>
          <CouponInformation {...props} />
        </View>
      </Animated.View>
    </View>
  );
}

function CouponInformation({ trolley, view, applied, embedded }: CartCouponsProps) {
  const { coupons, isCartDisabled, isCouponsLoading, isUpdatingCoupons, couponToApply } = view;
  // Inside the sheet, whose own drag would take the swipe.
  const Row = embedded ? GestureScrollView : ScrollView;
  return (
    <>
      <Text style={styles.rule}>Only 1 coupon can be selected per order</Text>
      {isCouponsLoading && coupons.length === 0 && <ActivityIndicator size="large" color={colours.text} />}
      {coupons.length > 0 && (
        <Row horizontal showsHorizontalScrollIndicator={false} style={styles.cards}>
          {coupons.map((coupon) => {
            const isApplied = coupon.voucherCode === applied?.voucherCode;
            return (
              <CouponCard
                key={coupon.voucherCode}
                coupon={coupon}
                buttonText={isApplied ? 'Applied' : 'Apply'}
                disabled={isCartDisabled || isUpdatingCoupons || isApplied}
                loading={isUpdatingCoupons && couponToApply === coupon.voucherCode}
                couponButtonTap={() => void trolley.chooseCoupon(coupon)}
              />
            );
          })}
        </Row>
      )}
      <Text weight="700" style={[styles.title, styles.heading]}>
        {applied ? 'Applied coupon' : 'Apply a coupon code'}
      </Text>
      {applied ? (
        <AppliedCoupon trolley={trolley} view={view} code={applied.voucherCode} />
      ) : (
        <CouponField trolley={trolley} view={view} embedded={embedded} />
      )}
    </>
  );
}

interface AppliedCouponProps {
  trolley: OpenTrolley;
  view: TrolleyView;
  code: string;
}

function AppliedCoupon({ trolley, view, code }: AppliedCouponProps) {
  const quote = <Text style={styles.quote}>{'"'}</Text>;
  return (
    <View style={styles.applied}>
      <Icons.CheckO width={16} height={16} color={colours.selected} />
      <Text style={styles.appliedText}>Applied coupon:</Text>
      <Text numberOfLines={1} style={styles.appliedCode}>
        {quote}
        <Text weight="700">{code}</Text>
        {quote}
      </Text>
      {view.isRemovingAppliedCoupon ? (
        <ActivityIndicator size="small" color={colours.text} style={styles.remove} />
      ) : (
        <Pressable
          onPress={() => void trolley.removeCoupon()}
          disabled={view.isCartDisabled || view.isUpdatingCoupons}
          hitSlop={7}
          role="button"
          aria-label={`Remove coupon ${code}`}
          style={styles.remove}
        >
          <Icons.CloseDrawer width={30} height={30} />
        </Pressable>
      )}
    </View>
  );
}

function CouponField({ trolley, view, embedded }: Omit<CartCouponsProps, 'applied'>) {
  const { couponCode, invalidCode, message, isCartDisabled, isUpdatingCoupons, couponToApply } = view;
  const Field = embedded ? SheetTextInput : TextInput;
  return (
    <>
      <View style={styles.field}>
        <Field
          value={couponCode}
          onChangeText={(text: string) => trolley.typeCoupon(text)}
          onSubmitEditing={() => void trolley.applyTypedCoupon()}
          placeholder="Enter or paste coupon code"
          placeholderTextColor="#737373"
          aria-label="Coupon code"
          autoCapitalize="characters"
          autoCorrect={false}
          allowFontScaling={false}
          style={[styles.input, invalidCode && styles.invalid]}
        />
        <Button
          text="Apply"
          onPress={() => void trolley.applyTypedCoupon()}
          disabled={isCartDisabled || isUpdatingCoupons}
          busy={isUpdatingCoupons && couponToApply === couponCode}
          style={styles.apply}
          textStyle={[styles.applyText, isCartDisabled && styles.applyOff]}
        />
      </View>
      {invalidCode && (
        <Text role="alert" style={styles.message}>
          {message}
        </Text>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  head: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { fontSize: 18, lineHeight: 24, color: colours.text },
  // Cards slide out at the page's edge.
  clip: { overflow: 'hidden', marginHorizontal: -20, paddingHorizontal: 20 },
  gone: { display: 'none' },
  rule: { fontSize: 14, lineHeight: 20, color: colours.text },
  cards: { flexGrow: 0, marginTop: 10, marginHorizontal: -20, paddingHorizontal: 20 },
  heading: { marginTop: 18, marginBottom: 8 },
  applied: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
  appliedText: { fontSize: 12, lineHeight: 16, color: colours.text },
  appliedCode: { flex: 1, fontSize: 14, lineHeight: 20, textAlign: 'right', color: colours.text },
  quote: { color: '#8E8E93' },
  remove: { width: 30, height: 30, marginLeft: 6, borderRadius: 15, backgroundColor: '#e6e6e6' },
  field: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingBottom: 2 },
  input: {
    flex: 1,
    minWidth: 0,
    height: 44,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: colours.surface,
    borderRadius: radii.m,
    backgroundColor: colours.surface,
    fontFamily: faceOf(),
    // Phone browsers zoom in on a field with smaller text.
    fontSize: 16,
    color: colours.text,
  },
  invalid: { borderColor: colours.error },
  apply: { width: 96, borderRadius: 22 },
  applyText: { fontSize: 14 },
  applyOff: { color: colours.surface },
  message: { marginTop: 4, fontSize: 12, lineHeight: 16, color: colours.errorText },
});
