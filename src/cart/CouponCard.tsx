import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { useAppSize } from '@/ui/appSize';
import { Text } from '@/ui/Text';
import { colours, radii, textSizes } from '@/ui/theme';
import type { Voucher } from './records';

export interface CouponCardProps {
  coupon: Pick<Voucher, 'voucherCode' | 'description'>;
  buttonText?: string;
  disabled?: boolean;
  loading?: boolean;
  couponButtonTap?: () => void;
}

/** One coupon of a row. What its button does is the caller's. */
export function CouponCard({
  coupon,
  buttonText,
  disabled = false,
  loading = false,
  couponButtonTap = () => undefined,
}: CouponCardProps) {
  const { width } = useAppSize();
  return (
    <View style={[styles.card, { width: width * 0.55 }]}>
      <Text numberOfLines={1} style={styles.code}>
        Use Code: <Text weight="700">{coupon.voucherCode}</Text>
      </Text>
      {!!coupon.description && (
        <Text numberOfLines={2} style={styles.description}>
          {coupon.description}
        </Text>
      )}
      <View style={styles.foot}>
        <Pressable
          onPress={couponButtonTap}
          disabled={disabled}
          role="button"
          aria-label={`${buttonText ?? ''} ${coupon.voucherCode}`.trim()}
          aria-busy={loading}
          hitSlop={{ top: 8, bottom: 8 }}
          style={({ pressed }) => [styles.button, disabled && styles.buttonOff, pressed && styles.pressed]}
        >
          {loading ? (
            <ActivityIndicator size="small" color={colours.text} />
          ) : (
            <Text weight="700" style={[styles.caption, disabled && styles.captionOff]}>
              {buttonText}
            </Text>
          )}
        </Pressable>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    marginRight: 10,
    padding: 12,
    borderWidth: 1,
    borderColor: '#C5DDF7',
    borderRadius: radii.m,
    backgroundColor: colours.surface,
  },
  code: { fontSize: textSizes.body, lineHeight: 20, color: colours.text },
  description: { marginTop: 4, fontSize: textSizes.small, lineHeight: 16, color: '#737373' },
  foot: { flexGrow: 1, marginTop: 10, alignItems: 'flex-end', justifyContent: 'flex-end' },
  button: {
    minWidth: 96,
    height: 32,
    paddingHorizontal: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.round,
    backgroundColor: colours.primary,
  },
  buttonOff: { backgroundColor: '#d7dbe2' },
  pressed: { opacity: 0.6 },
  caption: { fontSize: textSizes.body, color: colours.text },
  captionOff: { color: colours.surface },
});
