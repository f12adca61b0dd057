import { createContext } from 'react';

/** The titles of the home page's lists that analytics have been told of already. */
export interface HomeAnalytics {
  checkIfAnalyticsTriggeredFor(title: string | undefined): boolean;
  addKeyForAnalyticsTriggered(title: string | undefined): void;
}

/** Null on all other pages: they tell of a list each time it is drawn anew. */
export const HomeAnalyticsContext = createContext<HomeAnalytics | null>(null);
