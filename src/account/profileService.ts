import type { AxiosResponse } from 'axios';
import { authInstance } from '@/platform/api/clients';
import { Identity } from '@/platform/identity';
import type { FieldErrors } from './addressRecords';
import type { CommunicationPreferences, EditableUserInfo, UserInfo } from './userRecords';

const CURRENT = 'telhybris/v2/telvo/users/current';

/** A save carries all of them. */
const PREFERENCE_FLAGS = [
  'optInEmail',
  'optInPhone',
  'optInSms',
  'newsletterDailyDeals',
  'newsletterWeeklyDeals',
  'shoppingInterest01',
  'shoppingInterest02',
  'shoppingInterest03',
  'shoppingInterest04',
] as const;

/** The signed-in shopper's profile on the commerce platform. Holds nothing; failures reach the caller. */
export class ProfileService {
  private readonly identity = new Identity();

  /** A call that still waits for a token never leaves in the next shopper's name. */
  private get settings() {
    return { params: { fields: 'DEFAULT' }, isWanted: this.identity.remember() };
  }

  /** The dates come as the platform writes them: see `normaliseUserDates`. */
  getProfile(): Promise<AxiosResponse<UserInfo>> {
    return authInstance.httpClient.get(CURRENT, this.settings);
  }

  /** Refused fields come in a reply, not as a failure. */
  updateUserInfo(user: EditableUserInfo): Promise<AxiosResponse<{ errorFields?: FieldErrors }>> {
    const { firstName, lastName, mobileNumber, titleCode, uid, idNumber, dateOfBirth } = user;
    const body = { firstName, lastName, mobileNumber, titleCode, uid, idNumber, dateOfBirth };
    return authInstance.httpClient.post(CURRENT, body, this.settings);
  }

  getCommunicationPrefURL(): Promise<AxiosResponse<CommunicationPreferences>> {
    return authInstance.httpClient.get(`${CURRENT}/communicationPreferences`, this.settings);
  }

  updateCommunicationPrefURL(preferences: CommunicationPreferences): Promise<AxiosResponse<unknown>> {
    const body = Object.fromEntries(PREFERENCE_FLAGS.map((flag) => [flag, preferences[flag] ?? false]));
    return authInstance.httpClient.post(`${CURRENT}/updateCommunicationPreferences`, body, this.settings);
  }
}

export const ProfilePageService = new ProfileService();
