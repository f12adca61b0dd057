import { Share as ShareSheet } from 'react-native';
import type { Share } from './shareContent';

/** Opens the share sheet. Android can't tell a dismissed sheet from one that was used. */
export const share: Share = async ({ title, message }) => {
  try {
    const { action } = await ShareSheet.share({ title, message }, { subject: title, dialogTitle: title });
    return action === ShareSheet.sharedAction ? 'shared' : 'dismissed';
  } catch {
    return 'unavailable';
  }
};
