import { createHttpClient } from '@/platform/api/httpClient';
import { failureOf } from '@/platform/api/failure';
import { Logger } from '@/platform/log/logger';
import { SETTINGS } from '@/platform/settings';

/** What a messenger shows of a link. */
export interface LinkPreview {
  title?: string;
  description?: string;
  imageUrl?: string;
}

export interface ShortLinkRequest {
  link: string;
  dynamicLinkDomain: string;
  dynamicLinkApiKey: string;
  social?: LinkPreview;
  android?: { package: string };
  ios?: { bundleId?: string; appStoreId?: string };
}

const PATIENCE_MS = 5000;

/** Makes short links that open the app where it is installed, and the web shop elsewhere. */
export class SharingService {
  // The service is no server of the shop: no token, no channel, no second try.
  private readonly httpClient = createHttpClient({ baseURL: SETTINGS.shortLinkServiceUrl, timeout: PATIENCE_MS });

  /** Nothing when no link could be made. */
  async createLink({ dynamicLinkApiKey, ...asked }: ShortLinkRequest): Promise<string | undefined> {
    const { link, dynamicLinkDomain, social, android, ios } = asked;
    const body = {
      dynamicLinkInfo: {
        domainUriPrefix: dynamicLinkDomain,
        link,
        socialMetaTagInfo: social && {
          socialTitle: social.title,
          socialDescription: social.description,
          socialImageLink: social.imageUrl,
        },
        androidInfo: android && { androidPackageName: android.package },
        iosInfo: ios && { iosBundleId: ios.bundleId, iosAppStoreId: ios.appStoreId },
      },
    };
    try {
      const { status, data } = await this.httpClient.post<{ shortLink?: string }>('v1/shortLinks', body, {
        params: { key: dynamicLinkApiKey },
      });
      Logger.info('FB dynamic link', { message: 'Created link', response: { status, data }, args: asked, body });
      return data.shortLink || undefined;
    } catch (failure) {
      // The failure itself would take the key along.
      const error = withoutKey(failureOf(failure), dynamicLinkApiKey);
      Logger.error('FB dynamic link', { message: "Couldn't create a dynamic link", error, args: asked, body });
      return undefined;
    }
  }
}

function withoutKey(failure: ReturnType<typeof failureOf>, key: string): unknown {
  if (failure.kind === 'unexpected') return { kind: failure.kind };
  return JSON.parse(JSON.stringify(failure).replaceAll(key, '***'));
}
