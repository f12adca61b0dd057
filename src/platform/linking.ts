import { getInitialURL } from 'expo-linking';
import { useEffect, useState } from 'react';
import { onOpenedLink } from './device/openedLinks';
import { firebaseDynamicLinks } from './firebase';
import type { DynamicLink } from './firebase/services';

/** What a source of links offers: one link, until it is consumed. */
export interface PendingLink {
  url?: string;
  /** The source is still asking for the link: there is nothing to follow yet. */
  processing: boolean;
  /** Marks the link as followed. */
  consumed: () => void;
}

export interface LinkSource {
  /** The latest link opened while the app runs. */
  eventUrl: PendingLink;
  /** The link that opened the app. */
  initialLink: PendingLink;
}

interface LinkOrigin {
  initial(): Promise<string | undefined>;
  /** Calls back with each later link; returns how to stop. */
  listen(onLink: (url: string) => void): () => void;
}

/** The shop's bare address opens the app and leads nowhere in it. */
const leadsSomewhere = (url: string | null): url is string =>
  url !== null && !/^https?:\/\/[^/?]*\/?(#.*)?$/i.test(url);

const systemLinks: LinkOrigin = {
  async initial() {
    const url = await getInitialURL();
    return leadsSomewhere(url) ? url : undefined;
  },
  listen: onOpenedLink,
};

let lastDynamicLink: DynamicLink | undefined;

function received(link: DynamicLink): string {
  lastDynamicLink = link;
  return link.url;
}

const dynamicLinks: LinkOrigin = {
  async initial() {
    const link = await firebaseDynamicLinks?.getInitialLink();
    return link ? received(link) : undefined;
  },
  listen: (onLink) => firebaseDynamicLinks?.onLink((link) => onLink(received(link))) ?? (() => undefined),
};

/** The last dynamic link received in this run. */
export function getLastDynamicLink(): DynamicLink | undefined {
  return lastDynamicLink;
}

/** Addresses that the phone opens the app with. */
export function useSystemLinking(): LinkSource {
  return useLinks(systemLinks);
}

/** The links that dynamic links carry. */
export function useFirebaseLinking(): LinkSource {
  return useLinks(dynamicLinks);
}

const nothing = () => undefined;

/** A link is a new record each time it changes, so that effects which follow it run again. */
function offer(setLink: (link: PendingLink) => void, url: string | undefined): void {
  setLink({ url, processing: false, consumed: () => setLink({ processing: false, consumed: nothing }) });
}

function useLinks(origin: LinkOrigin): LinkSource {
  const [initialLink, setInitialLink] = useState<PendingLink>({ processing: true, consumed: nothing });
  const [eventUrl, setEventUrl] = useState<PendingLink>({ processing: false, consumed: nothing });

  useEffect(() => {
    let mounted = true;
    void origin
      .initial()
      .catch(nothing)
      .then((url) => mounted && offer(setInitialLink, url));
    const stop = origin.listen((url) => offer(setEventUrl, url));
    return () => {
      mounted = false;
      stop();
    };
  }, [origin]);

  return { initialLink, eventUrl };
}
