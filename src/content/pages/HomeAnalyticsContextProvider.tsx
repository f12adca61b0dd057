import { type ReactNode, useState } from 'react';
import { type HomeAnalytics, HomeAnalyticsContext } from '../HomeAnalyticsContext';

function homeAnalytics(): HomeAnalytics {
  const told = new Set<string>();
  return {
    checkIfAnalyticsTriggeredFor: (title) => !!title && told.has(title),
    addKeyForAnalyticsTriggered: (title) => {
      if (title) told.add(title);
    },
  };
}

/** Each list title is told of once for as long as the home page lives. */
export function HomeAnalyticsContextProvider({ children }: { children: ReactNode }) {
  const [analytics] = useState(homeAnalytics);
  return <HomeAnalyticsContext value={analytics}>{children}</HomeAnalyticsContext>;
}
