import { StyleSheet, View } from 'react-native';
import ImageComponents from '@/platform/images';
import { Button } from '@/ui/Button';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';
import { styles as shared } from './styles';

export function Heading({ children }: { children: string }) {
  return (
    <Text weight="700" role="heading" style={[shared.heading, styles.heading]}>
      {children}
    </Text>
  );
}

/** With the gaps of the column that it stands in, 20 points stay free above and below. */
export function Divider({ height = 8, radius = 8 }: { height?: number; radius?: number }) {
  return <View style={[styles.divider, { height, borderRadius: radius }]} />;
}

interface FooterProps {
  primaryButtonText: string;
  linkDisabled?: boolean;
  onLinkTVLicence: () => void;
  /** Without it there is no "Cancel". */
  onCancel?: () => void;
}

export function Footer({ primaryButtonText, linkDisabled, onLinkTVLicence, onCancel }: FooterProps) {
  return (
    <View style={styles.footer}>
      {onCancel && <Button text="Cancel" look="outlined" onPress={onCancel} style={[styles.button, styles.cancel]} />}
      <Button
        text={primaryButtonText}
        disabled={linkDisabled}
        onPress={onLinkTVLicence}
        style={[styles.button, styles.footerButtonPrimary]}
        textStyle={linkDisabled && styles.footerButtonPrimaryDisabledText}
      />
    </View>
  );
}

/** Lies over the page while the broadcaster is being asked. */
export function LinkTVLicenceStatus({ message }: { message: string }) {
  return (
    <View style={styles.status}>
      <ImageComponents.LinkTVLicence.LoaderLogo resizeMode="contain" style={styles.logo} />
      <Text role="alert" style={styles.message}>
        {message}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { marginTop: spacing.xs },
  divider: { marginVertical: spacing.s, backgroundColor: '#e8eaee' },
  footer: {
    flexDirection: 'row',
    gap: spacing.m,
    padding: spacing.l,
    borderTopLeftRadius: radii.l,
    borderTopRightRadius: radii.l,
    backgroundColor: colours.surface,
    boxShadow: '0 -2px 8px rgba(0, 0, 0, 0.08)',
  },
  button: { minHeight: 48, borderRadius: radii.m },
  cancel: { paddingHorizontal: spacing.l },
  footerButtonPrimary: { flex: 1 },
  footerButtonPrimaryDisabledText: { color: colours.textMuted },
  status: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 40,
    padding: spacing.xl,
    backgroundColor: '#000',
  },
  logo: { width: 182, height: 74 },
  message: { fontSize: textSizes.heading, lineHeight: 28, textAlign: 'center', color: colours.surface },
});
