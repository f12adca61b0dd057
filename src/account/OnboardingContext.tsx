import { createContext, type ReactNode, useState } from 'react';
import { useSubject } from '@/platform/useSubject';
import type { GuestAddress } from './addressRecords';
import { onboardingService } from './onboardingService';

export interface OnboardingContextValue {
  /** Null until it is known whether the first run is done. */
  onBoarded: boolean | null;
  /** The guest's address; undefined while it has not been read. */
  address?: GuestAddress | null;
  showAddressDrawer?: boolean;
  toggleDrawer?: () => void;
}

export const OnboardingContext = createContext<OnboardingContextValue>({ onBoarded: null });

export function OnBoardingContextProvider({ children }: { children: ReactNode }) {
  const onBoarded = useSubject(onboardingService.onBoarded$);
  const address = useSubject(onboardingService.address$);
  const [showAddressDrawer, setShowAddressDrawer] = useState(false);
  const toggleDrawer = () => setShowAddressDrawer(!!onboardingService.currentAddress);
  return (
    <OnboardingContext value={{ onBoarded, address, showAddressDrawer, toggleDrawer }}>{children}</OnboardingContext>
  );
}
