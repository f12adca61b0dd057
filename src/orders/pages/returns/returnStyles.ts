import { StyleSheet } from 'react-native';
import { colours, spacing, textSizes } from '@/ui/theme';

/** What the pages of a return have in common. */
export const returnStyles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.surface },
  top: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.m,
    padding: 20,
    paddingBottom: 10,
  },
  content: { padding: 20, paddingTop: 10, gap: spacing.m },
  heading: { fontSize: textSizes.heading, color: colours.text },
  label: { fontSize: textSizes.title, color: colours.text },
  footer: {
    height: 77,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingHorizontal: 20,
    borderTopWidth: 1,
    borderColor: colours.border,
  },
});
