import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { usePageTitle } from '@/navigation/usePageTitle';
import { IMAGES } from '@/platform/images';
import { DefaultImage } from '@/ui/DefaultImage';
import { Form } from '@/ui/form/Form';
import { KeyboardRoom } from '@/ui/form/KeyboardRoom';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';

/** The logo over a page that scrolls, clear of the keyboard. */
export function SignInFrame({ children }: { children: ReactNode }) {
  return (
    <KeyboardRoom style={styles.page}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <DefaultImage source={IMAGES.TELVO_LOGO_BLACK} style={styles.logo} contentFit="contain" alt="Telvo" />
        <Form>{children}</Form>
      </ScrollView>
    </KeyboardRoom>
  );
}

export function Heading({ children }: { children: string }) {
  usePageTitle(children);
  return (
    <Text weight="700" role="heading" style={styles.heading}>
      {children}
    </Text>
  );
}

export function Separator() {
  return <View style={styles.separator} />;
}

/** What the pages for signing in and signing up have in common. */
export const formStyles = StyleSheet.create({
  step: { gap: spacing.l },
  text: { fontSize: textSizes.title, lineHeight: 23, color: colours.text },
  centred: { textAlign: 'center' },
  button: { height: 48, borderRadius: radii.m },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center' },
  link: { paddingHorizontal: spacing.xs },
  linkText: { fontSize: textSizes.title },
  /** Still there for a password manager. */
  unseen: { height: 0, opacity: 0, overflow: 'hidden', marginBottom: -spacing.l },
});

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.surface },
  content: { flexGrow: 1, padding: spacing.xl, paddingTop: spacing.l, gap: spacing.xl },
  logo: { width: 150, height: 30, alignSelf: 'center' },
  heading: { fontSize: 22, lineHeight: 28, textAlign: 'center', color: colours.text },
  separator: { height: 1, backgroundColor: colours.border },
});
