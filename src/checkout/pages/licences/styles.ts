import { StyleSheet } from 'react-native';
import { colours, radii, spacing, textSizes } from '@/ui/theme';

/** What the licence's pages have in common. */
export const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.surface },
  container: { gap: spacing.m, padding: spacing.l, paddingBottom: spacing.xl },
  title: { fontSize: textSizes.heading, color: colours.text },
  description: { fontSize: textSizes.body, lineHeight: 20, color: colours.text },
  heading: { fontSize: textSizes.title, color: colours.text },
  formContainer: {
    gap: spacing.l,
    padding: spacing.l,
    borderRadius: radii.l,
    backgroundColor: colours.surface,
    boxShadow: '0 1px 8px rgba(0, 0, 0, 0.12)',
  },
});
