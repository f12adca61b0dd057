import { useEffect, useEffectEvent, useState } from 'react';
import { notificationsService } from '@/notifications/notificationsService';
import { Insider } from '@/platform/marketing/insider';
import { type LinkSource, type PendingLink, useFirebaseLinking, useSystemLinking } from '@/platform/linking';
import { Logger } from '@/platform/log/logger';
import { type DeepLinkRoute, determineRouteAndParameters } from './deepLinkRoutes';

const nothing = () => undefined;
const NO_LINK: PendingLink = { processing: false, consumed: nothing };

/** The last link of the marketing service, until it has been followed. Its stream would repeat it to each listener. */
function useMarketingLink(): PendingLink {
  const [link, setLink] = useState(NO_LINK);
  useEffect(() => {
    const subscription = Insider.link$.subscribe((url) => {
      if (typeof url === 'string') setLink({ url, processing: false, consumed: () => setLink(NO_LINK) });
    });
    return () => subscription.unsubscribe();
  }, []);
  return link;
}

/** The latest link of any origin as a route: a new record for each link. While locked, links wait where they came from. */
export function useDeepLink({ lockLinking }: { lockLinking: boolean }): { navigation?: DeepLinkRoute } {
  const [navigation, setNavigation] = useState<DeepLinkRoute>();
  const system = useSystemLinking();
  const dynamic = useFirebaseLinking();
  const marketing = useMarketingLink();

  const follow = (url: string, consumed: () => void, origin: { source?: string; wasAppOpen: boolean }) => {
    const determined = determineRouteAndParameters(url);
    Logger.info('Deep link', { ...origin, url, determined });
    consumed();
    setNavigation(determined);
  };

  /** A link opened while the app runs goes before the one that opened it. */
  const followOneOf = ({ eventUrl, initialLink }: LinkSource, source?: string) => {
    const link = [eventUrl, initialLink].find(({ url, processing }) => !processing && url !== undefined);
    if (link?.url !== undefined) {
      follow(link.url, link.consumed, { ...(source && { source }), wasAppOpen: link === eventUrl });
    }
  };
  const followPending = useEffectEvent(() => {
    followOneOf(system);
    followOneOf(dynamic, 'dynamic link');
    followOneOf({ eventUrl: marketing, initialLink: NO_LINK }, 'notification');
  });
  useEffect(() => {
    // eslint-disable-next-line react-hooks/set-state-in-effect -- each link is an event from outside
    if (!lockLinking) followPending();
  }, [system.eventUrl, system.initialLink, dynamic.eventUrl, dynamic.initialLink, marketing, lockLinking]);

  const followNotification = useEffectEvent((url: string) =>
    follow(url, () => notificationsService.consumeLink(), { source: 'notification', wasAppOpen: true }),
  );
  useEffect(() => {
    void notificationsService
      .initialNotification()
      .then((pressed) => notificationsService.consumeNotificationPress(pressed));
  }, []);
  useEffect(() => {
    if (lockLinking) return;
    const subscription = notificationsService.link$.subscribe((url) => {
      if (typeof url === 'string') followNotification(url);
    });
    return () => subscription.unsubscribe();
  }, [lockLinking]);

  return { navigation };
}
