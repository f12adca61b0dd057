import { authInstance } from '@/platform/api/clients';
import { path } from '@/platform/api/path';
import { regionService } from '@/platform/regionService';
import type { CmsPageReply, CmsSingleSlotReply, CmsSlotsReply } from './slotParsing';

type Params = Record<string, string | number>;

/** Fetches what editors have put on pages, for the shopper's store. */
export class ContentService {
  getContentPage(params: Params) {
    return this.get<CmsPageReply>('telhybris/v2/telvo/cms/pages', params);
  }

  getContentSlots(params: Params) {
    return this.get<CmsSlotsReply>('telhybris/v2/telvo/cms/contentslots', params);
  }

  getContentSlot(params: Params) {
    return this.get<CmsSingleSlotReply>('telhybris/v2/telvo/cms/contentslot', params);
  }

  /** The page of a department or an aisle. */
  getCategoryPage(code: string) {
    return authInstance.httpClient.get<CmsPageReply>(path`telhybris/v2/telvo/category/${code}/search`, {
      params: {
        fields: 'FULL',
        channelType: 'NATIVE',
        enableLandingPage: true,
        query: ':relevance',
        userType: 'B2C',
        pos: regionService.store,
      },
    });
  }

  private get<Body>(url: string, params: Params) {
    return authInstance.httpClient.get<Body>(url, { params: { fields: 'BASIC', pos: regionService.store, ...params } });
  }
}
