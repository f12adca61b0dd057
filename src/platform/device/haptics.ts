import {
  ImpactFeedbackStyle,
  impactAsync,
  NotificationFeedbackType,
  notificationAsync,
  selectionAsync,
} from 'expo-haptics';
import { Platform } from 'react-native';

const ignore = () => undefined;

/** Felt, not waited for; a device without haptics does nothing. */
export function hapticSuccess() {
  notificationAsync(NotificationFeedbackType.Success).catch(ignore);
}

/** An iPhone has a pattern of its own for a failure; on Android a light tap says less and annoys less. */
export function hapticFailure() {
  const felt =
    Platform.OS === 'ios' ? notificationAsync(NotificationFeedbackType.Error) : impactAsync(ImpactFeedbackStyle.Light);
  felt.catch(ignore);
}

const HAPTICS = {
  Light: () => impactAsync(ImpactFeedbackStyle.Light),
  Medium: () => impactAsync(ImpactFeedbackStyle.Medium),
  Heavy: () => impactAsync(ImpactFeedbackStyle.Heavy),
  Success: () => notificationAsync(NotificationFeedbackType.Success),
  Warning: () => notificationAsync(NotificationFeedbackType.Warning),
  Error: () => notificationAsync(NotificationFeedbackType.Error),
  Selection: selectionAsync,
};

export type HapticKind = keyof typeof HAPTICS;

export const HAPTIC_KINDS = Object.keys(HAPTICS) as HapticKind[];

export function haptic(kind: HapticKind) {
  HAPTICS[kind]().catch(ignore);
}
