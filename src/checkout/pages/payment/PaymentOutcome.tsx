import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/ui/Button';
import { Icons } from '@/ui/icons/Icons';
import { AspectRatioSVGWrapper } from '@/ui/SVGWrapper';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';
import { parsePaymentStatus } from './paymentStatus';

const PAID = {
  Picture: Icons.Payment.Success,
  paymentState: 'Your payment was successful',
  subHeading1: 'Thank you!',
  subHeading2: 'Your order was successful!',
  subHeading3: '',
};

const FAILED = {
  Picture: Icons.Payment.Failure,
  paymentState: 'Your payment was unsuccessful',
  subHeading1: 'Ooops!',
  subHeading2: 'Your order has been created successfully however an error has occurred during payment.',
  subHeading3: 'You can retry the payment by going to the My Orders section under your profile.',
};

const UNDETERMINED = { ...FAILED, subHeading2: 'An error has occurred while placing your order, please try again.' };

interface PaymentOutcomeProps {
  paymentStatus: boolean | undefined;
  isRetrying: boolean;
  onOk: () => void;
  onRetry: () => void;
}

export function PaymentOutcome({ paymentStatus, isRetrying, onOk, onRetry }: PaymentOutcomeProps) {
  const { Picture, ...texts } = parsePaymentStatus(paymentStatus, UNDETERMINED, PAID, FAILED);
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <Text weight="700" role="heading" style={[styles.line, styles.heading]}>
        {texts.paymentState}
      </Text>
      <View style={styles.room}>
        <View style={styles.frame}>
          <AspectRatioSVGWrapper aspectRatio={1} style={styles.picture}>
            <Picture />
          </AspectRatioSVGWrapper>
        </View>
      </View>
      <Text weight="700" style={[styles.line, styles.greeting]}>
        {texts.subHeading1}
      </Text>
      <Text style={styles.line}>{texts.subHeading2}</Text>
      {texts.subHeading3 !== '' && <Text style={styles.line}>{texts.subHeading3}</Text>}
      <Button text="OK" onPress={onOk} style={styles.ok} />
      {!paymentStatus && (
        <Button look="text" text="Retry payment" busy={isRetrying} onPress={onRetry} textStyle={styles.retry} />
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: colours.surface },
  content: { flexGrow: 1, gap: spacing.s, padding: spacing.xl },
  line: { fontSize: textSizes.title, color: colours.text, textAlign: 'center' },
  heading: { marginTop: spacing.l, fontSize: textSizes.display },
  greeting: { fontSize: textSizes.heading },
  // The picture takes what the words leave, so that a small phone shows the buttons too.
  room: { flexGrow: 1, minHeight: 120 },
  frame: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  picture: { width: '80%' },
  ok: { minHeight: 48, marginTop: spacing.l, borderRadius: radii.round },
  retry: { color: colours.text, textDecorationLine: 'underline' },
});
