import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { SupportContact } from '@/help/supportContact';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';
import { SheetHeading } from './SheetHeading';

interface Closable {
  onClose: () => void;
}

export function CancelOrder({ onClose }: Closable) {
  return (
    <Advice title="Cancel order" onClose={onClose}>
      Please contact our Online Support Centre on <Marked>{SupportContact.number}</Marked> and a representative will
      assist you in cancelling your order. Note that a refund can take up to 10 days to reflect in your account. View
      our <Marked>FAQs</Marked> for more information.
    </Advice>
  );
}

export function OrderHelp({ onClose }: Closable) {
  return (
    <Advice title="Questions about your order?" onClose={onClose}>
      Call us on <Marked>{SupportContact.number}</Marked> or mail <Marked>{SupportContact.email}</Marked>. Our operating
      hours are 8AM-6PM (Monday to Saturday) and 9AM-4PM (Sundays and public holidays). You can also refer to our{' '}
      <Marked>FAQs</Marked>.
    </Advice>
  );
}

function Advice({ title, onClose, children }: Closable & { title: string; children: ReactNode }) {
  return (
    <View>
      <SheetHeading title={title} onClose={onClose} />
      <View style={styles.card}>
        <Text style={styles.text}>{children}</Text>
      </View>
    </View>
  );
}

const Marked = ({ children }: { children: string }) => (
  <Text weight="700" style={styles.marked}>
    {children}
  </Text>
);

const styles = StyleSheet.create({
  card: {
    marginHorizontal: spacing.l,
    padding: spacing.m,
    borderWidth: 1,
    borderColor: colours.border,
    borderRadius: radii.m,
    backgroundColor: colours.surface,
  },
  text: { fontSize: textSizes.body, lineHeight: 20, color: colours.text },
  marked: { textDecorationLine: 'underline' },
});
