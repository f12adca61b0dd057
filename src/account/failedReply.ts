import { AxiosHeaders, type AxiosResponse } from 'axios';
import { httpFailureOf } from '@/platform/api/failure';

/** What the server answered to a failed request, without the headers; nothing when no answer came. */
export function failedReplyOf<Reply = unknown>(error: unknown): AxiosResponse<Reply> | undefined {
  const response = httpFailureOf(error)?.response as AxiosResponse<Reply> | undefined;
  if (response) response.headers = new AxiosHeaders();
  return response;
}
