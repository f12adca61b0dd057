import type { AxiosRequestConfig } from 'axios';
import { authInstance } from '@/platform/api/clients';
import { path } from '@/platform/api/path';
import { Identity, type IsStillWanted } from '@/platform/identity';
import type {
  EntriesBody,
  ReturnCollectionInfo,
  ReturnEntriesReply,
  ReturnRequest,
  ReturnRequestReply,
  ReturnsListReply,
  ReturnUpdateType,
} from './returnRecords';
import { ReturnsMapService } from './returnsMapping';

type Params = Record<string, string | number | boolean>;

const FILES = { update: 'FILE_UPLOAD', additionalInfoRequired: true };

class ReturnsApiService {
  private readonly baseReturnsUrl = 'telhybris/v2/telvo/users/current/returns/orders';
  private readonly client = authInstance.httpClient;

  constructor(private readonly isWanted: IsStillWanted) {}

  get<Reply>(below: string, params?: Params) {
    return this.send<Reply>(below, { method: 'get', params });
  }

  post<Reply>(below: string, data?: object, params?: Params, sendOnce = false) {
    return this.send<Reply>(below, { method: 'post', data, params, sendOnce });
  }

  private send<Reply>(below: string, request: AxiosRequestConfig) {
    return this.client.request<Reply>({
      ...request,
      url: this.baseReturnsUrl + below,
      params: { ...request.params, channelType: 'NATIVE' },
      isWanted: this.isWanted,
    });
  }
}

/**
 * A return is put together on the commerce platform, one small change at a time; nothing of it is kept here.
 * Each page makes its own service, which sends only in the name of the shopper for whom it was made.
 */
export class ReturnsService {
  /** False from the next sign-in or sign-out on. */
  readonly isWanted = new Identity().remember();
  private readonly api = new ReturnsApiService(this.isWanted);
  private readonly map = new ReturnsMapService();

  async getReturnOrders(params?: Params) {
    const query = { currentPage: 0, sort: 'byDateNewest', pageSize: 20, ...params };
    return this.map.list((await this.api.get<ReturnsListReply>('', query)).data);
  }

  async getEntriesForReturn(code: string, params?: Params) {
    return this.map.entries((await this.api.get<ReturnEntriesReply>(path`/${code}/entries`, params)).data, code);
  }

  /** With `remove` the entries leave the request; without, they join it or get their quantity. */
  postEntries(body: EntriesBody, params?: Params) {
    return this.change(body.order, body, { update: 'ENTRIES', remove: false, ...params });
  }

  postReason(body: EntriesBody, params?: Params) {
    return this.change(body.order, body, { update: 'REASON', ...params });
  }

  postResolution(body: EntriesBody, params?: Params) {
    return this.change(body.order, body, { update: 'RESOLUTION', ...params });
  }

  postNotes(body: EntriesBody, params?: Params) {
    return this.change(body.order, body, { update: 'NOTES', ...params });
  }

  /** Changes nothing: it reads the request back. */
  postAdditionalInfo(code: string, params?: Params) {
    return this.change(code, undefined, { additionalInfoRequired: true, ...params });
  }

  postFiles(body: EntriesBody, params?: Params) {
    return this.change(body.order, body, { ...FILES, ...params }, { sendOnce: true });
  }

  postRemoveFile(body: EntriesBody, params?: Params) {
    return this.change(body.order, body, { ...FILES, remove: true, ...params });
  }

  /** `update` has the codes of all the entry's questions, joined by commas. */
  postValidations(params: Params & { update: string }, body: EntriesBody) {
    return this.change(body.order, body, { additionalInfoRequired: true, ...params });
  }

  async getCollectionInfo(code: string) {
    return this.api.get<ReturnCollectionInfo>(path`/${code}/update-return-collectionInfo`);
  }

  /** In milliseconds since the epoch. */
  updatePickUpDate(returnPickUpDate: number, code: string) {
    return this.changeCollection(code, 'PICKUP_DATE', { returnPickUpDate });
  }

  updateName(fullName: string, code: string) {
    return this.changeCollection(code, 'FULL_NAME', { fullName });
  }

  updateContactNumber(contactNumber: string, code: string) {
    return this.changeCollection(code, 'CONTACT_NUMBER', { contactNumber });
  }

  updateCollectionAddress(selectedAddressCode: string, code: string) {
    return this.changeCollection(code, 'COLLECTION_ADDRESS', { selectedAddressCode });
  }

  updateEmail(email: string, code: string) {
    return this.changeCollection(code, 'EMAIL', { email });
  }

  async submitReturn(code: string) {
    const url = path`/${code}/submitReturn`;
    return this.api.post<{ returnCreatedSuccessfully?: boolean } | undefined>(url, undefined, undefined, true);
  }

  private async change(
    code: string,
    body: EntriesBody | undefined,
    params: Params,
    { sendOnce = false } = {},
  ): Promise<ReturnRequest> {
    const url = path`/${code}/update-return-entriesInfo`;
    return this.map.request((await this.api.post<ReturnRequestReply>(url, body, params, sendOnce)).data);
  }

  private async changeCollection(code: string, update: ReturnUpdateType, body: object) {
    return this.api.post(path`/${code}/update-return-collectionInfo`, body, { update });
  }
}
