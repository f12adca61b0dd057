import { type AxiosRequestConfig, CanceledError } from 'axios';
import { failedReplyOf } from '@/account/failedReply';
import { cartWrites } from '@/cart/cartWrites';
import { authInstance } from '@/platform/api/clients';
import { userPath } from '@/platform/api/userPath';
import { CONFIG } from '@/platform/config';
import { Identity } from '@/platform/identity';
import { Logger } from '@/platform/log/logger';
import { masked } from '@/platform/log/logMasking';
import {
  type IDType,
  type LicenceType,
  TVLicenceAction,
  type TVLicenceQuery,
  type TVLicenceUpdateForm,
  type TVLicenceVerification,
} from './licenceRecords';

const QUERY_MS = 20000;
const FORM_MS = 60000;
const VERIFICATION = 'telhybris/v2/telvo/users/current/carts/current/tvLicense/query-v2';

type Report = (error: unknown, response: unknown) => void;

const toConsole =
  (topic: string): Report =>
  (_error, response) =>
    console.log(topic, masked(response));

/** A refusal is an ordinary reply. What the shopper before asked for rejects as cancelled. */
abstract class LicenceClient {
  private readonly httpClient = authInstance.authentication.httpClient;
  private readonly identity = new Identity();

  protected async post<Reply>(url: string, body: object, config: AxiosRequestConfig, report: Report): Promise<Reply> {
    const isWanted = this.identity.remember();
    try {
      const { data } = await cartWrites.follow(() => this.httpClient.post<Reply>(url, body, { ...config, isWanted }));
      // A reply without a body has no status either.
      if (isWanted()) return data || ({} as Reply);
    } catch (error) {
      if (isWanted()) {
        report(error, failedReplyOf(error));
        throw error;
      }
    }
    throw new CanceledError('Asked for by another shopper');
  }
}

/** Looks a licence up; a form with a photo of the ID then links it, or applies for one. */
export class TVLicenceService extends LicenceClient {
  async queryTVLicence(licenseID: string, idType: IDType, licenseType: LicenceType, cartId: string) {
    return this.post<TVLicenceQuery>(
      userPath`carts/${cartId}/tvLicense/query`,
      { licenseID, idType, licenseType },
      { params: { channelType: CONFIG.channelType }, timeout: QUERY_MS },
      toConsole('Failed to query TV licence:'),
    );
  }

  async actionTVLicence(actionType: TVLicenceAction, form: TVLicenceUpdateForm, cartId: string) {
    form.append('actionType', actionType);
    return this.post<{ status?: string }>(
      userPath`carts/${cartId}/tvLicense/update`,
      form,
      {
        // The client has the platform add the boundary.
        headers: { 'Content-Type': 'multipart/form-data' },
        timeout: FORM_MS,
        sendOnce: actionType === TVLicenceAction.New,
      },
      (error) => Logger.error('Failed to update TV licence', error),
    );
  }
}

/** Verifies a licence by its numbers alone, for the shopper's trolley. */
export class NewTVLicenceService extends LicenceClient {
  /** A licence on which nothing is owed is linked at once. */
  queryTVLicence(licenseType: LicenceType, regOwner: string, idPassport: string, licenceEasypay: string) {
    return this.post<TVLicenceVerification>(
      VERIFICATION,
      { licenseType, idPassport, regOwner, licenceEasypay },
      { timeout: QUERY_MS },
      toConsole('Failed to query TV licence:'),
    );
  }

  /** Puts what is owed, or a new licence, into the trolley. */
  linkTVLicence(licenseType: LicenceType, regOwner: string, idPassport: string, licenceEasypay: string) {
    return this.post<TVLicenceVerification>(
      VERIFICATION,
      { licenseType, idPassport, regOwner, licenceEasypay },
      { params: { confirmVerification: true }, timeout: QUERY_MS, sendOnce: true },
      toConsole('Failed to link TV licence:'),
    );
  }
}

export const tvLicenceService = new TVLicenceService();
export const newTvLicenceService = new NewTVLicenceService();
