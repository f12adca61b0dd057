import type { AxiosInstance } from 'axios';
import { CONFIG } from '../config';

/** Sends every request that names a channel through the app's own, except to the addresses that `canSwitch` refuses. */
export function forceChannelType(httpClient: AxiosInstance, canSwitch: (fullUrl: string) => boolean) {
  httpClient.interceptors.request.use((request) => {
    const { channelType } = CONFIG;
    const isOther = request.params?.channelType !== undefined && request.params.channelType !== channelType;
    if (isOther && canSwitch(httpClient.getUri(request))) request.params = { ...request.params, channelType };
    return request;
  });
}
