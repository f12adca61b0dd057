import { useState } from 'react';
import { FeatureFlagStore } from '@/platform/featureFlags';
import { whenOpened } from '../lazyPage';

const OnboardingPage = whenOpened(() => import('@/account/pages/OnboardingPage'));
const LaunchPageV2 = whenOpened(() => import('./LaunchPageV2'));

/** The pages' code comes while the app gets ready. */
export function prepareFirstRun(): void {
  void OnboardingPage.preload();
}

/** What a shopper meets before anything else. A change of configuration doesn't begin it anew. */
export function FirstRunPage() {
  const [isShort] = useState(() => FeatureFlagStore.getInstance().isNewOnboardingFlowEnabled());
  return isShort ? <LaunchPageV2 /> : <OnboardingPage />;
}
