/*
 * Shows one welcome notice whose button tells the onboarding service that the shopper is done,
 * without waiting for the result.
 */
import { onboardingService } from '@/account/onboardingService';
import { PageNotice } from '@/ui/shell/PageNotice';

/** Stands in for the first run's pages. */
export function OnboardingStandIn() {
  return (
    <PageNotice
      title="Welcome to Telvo"
      message="Groceries, appliances and everything for your home, delivered or collected."
      actions={[{ text: 'Start shopping', onPress: () => void onboardingService.onBoarded() }]}
    />
  );
}
