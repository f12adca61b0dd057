import { bffAuthInstance } from '@/platform/api/clients';
import { BFFEndpoints } from '@/platform/api/gatewayOperations';
import { deviceInfo } from '@/platform/device/deviceInfo';

/** The size that suggestions are asked for. */
export const VIEWPORT = deviceInfo.isTablet ? 'medium' : 'small';

/** What the gateway's "AutoSuggest" answers. */
export interface BffSuggestions {
  data?: { termSuggestions?: { result?: string }[] };
}

/** Nothing after any failure. */
export async function getBffSearchSuggestions(keyword: string): Promise<BffSuggestions | undefined> {
  try {
    const { data } = await bffAuthInstance.post<{ data?: { autoSuggest?: BffSuggestions } }>(BFFEndpoints.autoSuggest, {
      variables: { keyword, viewport: VIEWPORT },
    });
    return data.data?.autoSuggest;
  } catch {
    return undefined;
  }
}
