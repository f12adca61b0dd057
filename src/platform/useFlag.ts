import { FeatureFlagStore, type FeatureFlagName } from './featureFlags';

/** A feature flag as it stands at this drawing. Asked directly, the compiler would keep the first answer. */
export function useFlag(name: FeatureFlagName): boolean {
  'use no memo';
  return FeatureFlagStore.getInstance().isFlagEnabled(name);
}
