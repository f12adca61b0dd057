import { createContext, type ReactNode } from 'react';
import { useSubject } from '@/platform/useSubject';
import { negativeJourneyService, type ShownError } from './negativeJourney';

export const NegativeJourneyContext = createContext<ShownError | null>(null);

export function NegativeJourneyContextProvider({ children }: { children: ReactNode }) {
  return <NegativeJourneyContext value={useSubject(negativeJourneyService.error$)}>{children}</NegativeJourneyContext>;
}
