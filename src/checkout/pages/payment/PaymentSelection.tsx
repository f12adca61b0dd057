import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { useEffect, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { SvgUri } from 'react-native-svg';
import { IMAGES } from '@/platform/images';
import { DefaultImage } from '@/ui/DefaultImage';
import { Icons } from '@/ui/icons/Icons';
import { ErrorBoundary } from '@/ui/shell/ErrorBoundary';
import { Text } from '@/ui/Text';
import { colours, radii } from '@/ui/theme';
import type { PaymentChoice, PaymentOption } from '@/checkout/paymentRecords';
import { PaymentOptionsService } from '@/checkout/paymentSelectionService';

declare module '@/navigation/drawerStack' {
  interface DrawerProps {
    /** Whoever opens the drawer closes it. It lists what any trolley may be paid with. */
    PaymentSelection: { onSelected: (choice: PaymentChoice) => void };
  }
}

const ignore = () => undefined;

const OUTLINED = 'Credit & Debit Card';

export function PaymentSelection({ onSelected }: { onSelected: (choice: PaymentChoice) => void }) {
  const [options, setOptions] = useState<PaymentOption[]>([]);

  useEffect(() => {
    let isOpen = true;
    PaymentOptionsService.loadPaymentOptions().then((loaded) => isOpen && setOptions(loaded), ignore);
    return () => {
      isOpen = false;
    };
  }, []);

  return (
    <BottomSheetScrollView contentContainerStyle={styles.list}>
      {options.length === 0 && (
        <ActivityIndicator size="large" color={colours.text} aria-label="Loading" style={styles.spinner} />
      )}
      {options.map(({ value, label, imgs }) => (
        <Pressable
          key={value}
          role="button"
          onPress={() => onSelected({ value, label })}
          style={({ pressed }) => [styles.option, label === OUTLINED && styles.outlined, pressed && styles.pressed]}
        >
          <Text weight="700" numberOfLines={2} style={styles.label}>
            {label}
          </Text>
          <View style={styles.logos} aria-hidden>
            {imgs.map((uri) => (
              <View key={uri} style={[styles.logo, { height: `${100 / Math.floor((imgs.length + 2) / 3)}%` }]}>
                <Logo uri={uri} />
              </View>
            ))}
          </View>
        </Pressable>
      ))}
    </BottomSheetScrollView>
  );
}

function Logo({ uri }: { uri: string }) {
  if (!uri.endsWith('.svg')) {
    const fallback = IMAGES.PAYMENT.GENERIC_CARD;
    return <DefaultImage source={{ uri }} fallbackImage={fallback} contentFit="contain" style={styles.picture} />;
  }
  const fallback = <Icons.CreditCard width="100%" height="100%" />;
  return (
    <ErrorBoundary tag="PaymentSelection" onError={ignore} errorDisplay={() => fallback} style={styles.picture}>
      <SvgUri uri={uri} onError={ignore} width="100%" height="100%" fallback={fallback} />
    </ErrorBoundary>
  );
}

const styles = StyleSheet.create({
  list: { padding: 16, paddingTop: 8, gap: 12 },
  spinner: { marginTop: 48 },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 66,
    padding: 12,
    borderWidth: 3,
    borderColor: 'transparent',
    borderRadius: radii.m,
    backgroundColor: colours.surface,
    boxShadow: '0 1px 6px rgba(0, 0, 0, 0.16)',
  },
  outlined: { borderColor: '#79AFFF' },
  pressed: { opacity: 0.6 },
  label: { flex: 1, fontSize: 16, color: colours.text },
  logos: { flexDirection: 'row', flexWrap: 'wrap', width: 100, height: 42 },
  logo: { flexGrow: 1, flexBasis: 30, minWidth: 30, padding: 2 },
  picture: { width: '100%', height: '100%', maxWidth: 100 },
});
