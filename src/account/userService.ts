import type { AxiosResponse } from 'axios';
import { BehaviorSubject } from 'rxjs';
import { authInstance } from '@/platform/api/clients';
import { CONFIG } from '@/platform/config';
import { DateHelper } from '@/platform/dateHelper';
import { Identity, type IsStillWanted, NewestLoad } from '@/platform/identity';
import { Logger } from '@/platform/log/logger';
import { regionService } from '@/platform/regionService';
import { onSignOut } from '@/platform/signOutHooks';
import type { Published } from '@/platform/useSubject';
import { failedReplyOf } from './failedReply';
import type { UserInfo } from './userRecords';

/** Writes the record's dates in the app's form, in place. */
export function normaliseUserDates(user: UserInfo): UserInfo {
  if (user.dateOfBirth) user.dateOfBirth = DateHelper.fixDate(user.dateOfBirth);
  if (user.formattedDOB) user.formattedDOB = DateHelper.fixDateDDMMYYYY(user.formattedDOB);
  return user;
}

/** Holds the signed-in shopper's record. */
export class UserService {
  private readonly _user = new BehaviorSubject<UserInfo | null>(null);
  private readonly httpClient = authInstance.httpClient;
  private readonly identity = new Identity();
  private readonly loads = new NewestLoad<AxiosResponse<UserInfo>>(this.identity);

  readonly user$: Published<UserInfo | null> = this._user;

  /** Never rejects: after a failure it resolves with what the server answered, if it did, and the record stays. */
  fetchUserInfo(): Promise<AxiosResponse<Partial<UserInfo>> | undefined> {
    return this.loads.run((isWanted) => this.load(isWanted));
  }

  clearUserInfo(): void {
    this.identity.begin();
    this._user.next(null);
  }

  private async load(isWanted: IsStillWanted) {
    try {
      const reply = await this.httpClient.get<UserInfo>('telhybris/v2/telvo/users/current', {
        params: { channelType: CONFIG.channelType },
        isWanted,
      });
      if (!isWanted()) return undefined;
      if (!reply.data) throw new Error('The reply holds no profile');
      this._user.next(normaliseUserDates(reply.data));
      if (reply.data.uid) void authInstance.authentication.storage.nameOwner(reply.data.uid);
      return reply;
    } catch (error) {
      if (!isWanted()) return undefined;
      const response = failedReplyOf<UserInfo>(error);
      Logger.error('Failed to fetch user info:', response);
      return response;
    }
  }
}

export const userService = new UserService();

onSignOut('userInfo', () => {
  userService.clearUserInfo();
  // Staff and pensioners pay less; whoever comes next may be neither.
  regionService.setUserType('');
});
