import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { CheckoutGroup } from '@/ui/CheckoutGroup';
import { useFlag } from '@/platform/useFlag';
import { Icons } from '@/ui/icons/Icons';
import { TeachingTip } from '@/ui/TeachingTip';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import { getAmount } from './cartAmounts';
import { FreeDeliveryHint } from './FreeDeliveryHint';
import { checkIfDiscountApplied, getDiscountMessage, isWholeRand } from './priceSummaryRules';

/** Texts are the platform's formatted amounts, with their currency letter; numbers are the same amounts. */
export interface PriceSummaryProps {
  subTotal?: string;
  subTotalValue?: number;
  /** Before anything was saved. */
  wasPrice?: string;
  totalSavingsWithoutStaffPensioner?: string;
  totalSavingsValue?: number;
  showTotalSavingsMessage?: boolean;
  staffPensionerDiscount?: string;
  staffPensionerValue?: number;
  showDiscountMessage?: boolean;
  /** "staff" or "pensioner", in any case of letters. */
  userType?: string;
  couponDiscount?: string;
  couponDiscountValue?: number;
  tvLicenseFee?: string;
  tvLicenseArrear?: string;
  hasConsignmentToDeliver?: boolean;
  isFreeDelivery?: boolean;
  deliveryCost?: string;
  orderThresholdValue?: number;
  total?: string;
  style?: StyleProp<ViewStyle>;
}

const STAFF_TIP =
  'Staff discount applied to selected products. Bulkwise deals and selected Available Online Only products do not qualify.';
const PENSIONER_TIP =
  'Pensioner discount applied to selected products.\nPromotional items, Bulkwise deals and selected Available Online Only products do not qualify.';
const DELIVERY_TIP = 'Delivery fees do not apply for in-store pickup.';

/** The money of an order, line by line. */
export function PriceSummary(props: PriceSummaryProps) {
  const { userType = '', couponDiscount, tvLicenseFee, tvLicenseArrear, isFreeDelivery = false } = props;
  const isNewCartMod = useFlag('isNewCartMod');
  const hasDiscounts = useFlag('isStaffAndPensionerDiscountEnabled');
  const [openTip, setOpenTip] = useState<'discount' | 'delivery'>();
  const toggle = (tip: typeof openTip) => () => setOpenTip(openTip === tip ? undefined : tip);

  const savings = getAmount(props.totalSavingsWithoutStaffPensioner);
  const discount = getAmount(props.staffPensionerDiscount);
  const discountMessage = getDiscountMessage(userType);
  const isReduced = checkIfDiscountApplied(
    props.couponDiscountValue,
    props.totalSavingsValue,
    props.staffPensionerValue,
  );
  const isStaff = userType.toLowerCase() === 'staff';

  return (
    <CheckoutGroup title="Your Order Summary" style={[styles.card, props.style]}>
      {isNewCartMod && props.hasConsignmentToDeliver && (
        <FreeDeliveryHint
          isFreeDelivery={isFreeDelivery}
          orderThresholdValue={props.orderThresholdValue}
          subTotalValue={props.subTotalValue}
          reward="FREE delivery"
          currency="R "
        />
      )}
      <View style={styles.lines}>
        <Line
          label="Subtotal"
          value={isNewCartMod ? `R ${getAmount(props.wasPrice)}` : (props.subTotal ?? '0')}
          isStruck={isNewCartMod && !!props.wasPrice && isReduced}
        />
        {props.showTotalSavingsMessage && isWholeRand(savings) && (
          <Line label="You save" value={`-R ${savings}`} isReduction />
        )}
        {hasDiscounts && !!discountMessage && props.showDiscountMessage && isWholeRand(discount) && (
          <WithTip
            text={isStaff ? STAFF_TIP : PENSIONER_TIP}
            fontSize={isStaff ? 14 : 13}
            isOpen={openTip === 'discount'}
            onClose={toggle('discount')}
          >
            <Line label={discountMessage} value={`-R ${discount}`} isReduction onInfo={toggle('discount')} />
          </WithTip>
        )}
        {!!couponDiscount && <Line label="Coupon savings" value={`-R ${getAmount(couponDiscount)}`} isReduction />}
        {isNewCartMod && !!tvLicenseFee && <Line label="Annual License fee" value={`R ${getAmount(tvLicenseFee)}`} />}
        {isNewCartMod && !!tvLicenseArrear && (
          <Line label="Outstanding fee" value={`R ${getAmount(tvLicenseArrear)}`} />
        )}
        {props.hasConsignmentToDeliver && (
          <WithTip text={DELIVERY_TIP} fontSize={14} isOpen={openTip === 'delivery'} onClose={toggle('delivery')}>
            <Line
              label="Delivery Fee"
              value={isFreeDelivery ? 'FREE' : `R ${getAmount(props.deliveryCost)}`}
              onInfo={!isFreeDelivery && isNewCartMod ? toggle('delivery') : undefined}
            />
          </WithTip>
        )}
        <View style={styles.rule} />
        <Line label="Estimated Total" value={`R ${getAmount(props.total)}`} isBold />
      </View>
    </CheckoutGroup>
  );
}

interface LineProps {
  label: string;
  value: string;
  isBold?: boolean;
  isStruck?: boolean;
  /** On a green chip. */
  isReduction?: boolean;
  onInfo?: () => void;
}

function Line({ label, value, isBold, isStruck, isReduction, onInfo }: LineProps) {
  const weight = isBold ? '700' : undefined;
  return (
    <View style={styles.line}>
      <View style={styles.label}>
        <Text weight={weight} style={[styles.text, isBold && styles.total]}>
          {label}
        </Text>
        {onInfo && (
          <Pressable onPress={onInfo} hitSlop={12} role="button" aria-label={`About: ${label}`}>
            <Icons.Info width={18} height={18} />
          </Pressable>
        )}
      </View>
      <View style={isReduction && styles.chip}>
        <Text
          weight={weight}
          style={[styles.text, styles.value, isBold && styles.total, isStruck && styles.struck]}
          {...(isStruck && { 'aria-label': `Before savings ${value}` })}
        >
          {value}
        </Text>
      </View>
    </View>
  );
}

interface WithTipProps {
  children: ReactNode;
  text: string;
  fontSize: number;
  isOpen: boolean;
  onClose: () => void;
}

function WithTip({ children, text, fontSize, isOpen, onClose }: WithTipProps) {
  if (!isOpen) return children;
  return (
    <TeachingTip
      text={text}
      fontSize={fontSize}
      show
      hasClose
      closeClick={onClose}
      offset={2}
      arrowAlignSelf="center"
      bgColor="#4A4A4A"
      textColor={colours.surface}
    >
      {children}
    </TeachingTip>
  );
}

const styles = StyleSheet.create({
  card: { marginBottom: 100 },
  lines: { padding: 12, borderWidth: 1, borderRadius: 8, borderColor: colours.border },
  line: { minHeight: 32, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  label: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { fontSize: 14, lineHeight: 20, color: colours.text },
  value: { fontVariant: ['tabular-nums'] },
  total: { fontSize: 16, lineHeight: 22 },
  struck: { color: '#737373', textDecorationLine: 'line-through' },
  chip: { paddingHorizontal: 8, paddingVertical: 2, borderRadius: 4, backgroundColor: '#DDF5E6' },
  rule: { height: 1, marginVertical: 6, backgroundColor: colours.border },
});
