import { useEffect, useState } from 'react';
import { recordOf } from '@/platform/recordOf';
import { type RemoteConfigValues, useRemoteConfig } from '@/platform/remoteConfig';
import { SETTINGS } from '@/platform/settings';
import { type LinkPreview, SharingService, type ShortLinkRequest } from './sharing';

interface Shared {
  link: string | undefined;
  social?: LinkPreview;
}

/** A short link for a page's long one. The long one stands in until the short one is made, and if none is. */
export function useBuildShareLink({ link, social }: Shared) {
  const { config } = useRemoteConfig();
  const [service] = useState(() => new SharingService());
  const [asked, setAsked] = useState<{ link?: string; request?: ShortLinkRequest }>({});
  const [made, setMade] = useState<{ request: ShortLinkRequest; shortLink?: string }>();
  // Only another long link is worth another request.
  if (asked.link !== link) setAsked({ link, request: requestFor({ link, social }, config) });

  const { request } = asked;
  useEffect(() => {
    let shown = true;
    if (request) {
      void service.createLink(request).then((shortLink) => {
        if (shown) setMade({ request, shortLink });
      });
    }
    return () => {
      shown = false;
    };
  }, [request, service]);

  const isMade = made !== undefined && made.request === request;
  return { link: (isMade ? made.shortLink : undefined) ?? link, fetching: request !== undefined && !isMade };
}

function requestFor({ link, social }: Shared, config: RemoteConfigValues): ShortLinkRequest | undefined {
  const { key, domain } = recordOf(config.dynamicLinkConfig?.value);
  if (!link || !key || !domain || typeof key !== 'string' || typeof domain !== 'string') return undefined;
  const androidPackage = config.androidPackage.value;
  const appStoreId = config.iTunesItemId.value;
  return {
    link,
    social,
    dynamicLinkApiKey: key,
    dynamicLinkDomain: domain,
    android: androidPackage ? { package: androidPackage } : undefined,
    ios: appStoreId ? { bundleId: SETTINGS.iosBundleId || undefined, appStoreId: String(appStoreId) } : undefined,
  };
}
