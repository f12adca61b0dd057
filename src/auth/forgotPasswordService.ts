import type { AxiosResponse } from 'axios';
import { authInstance } from '@/platform/api/clients';
import { CONFIG } from '@/platform/config';
import { regionService } from '@/platform/regionService';
import type { OtpResponse } from './records';

const TOKENS = 'telhybris/v2/telvo/forgottenpasswordtokens';

type Reply = Promise<AxiosResponse<OtpResponse>>;

/** By e-mail address or by store card, whichever the shopper came with. */
export interface PinRequest {
  isSms: boolean;
  isResendOtp: boolean;
  isEmailAndSms: boolean;
  cardNumber?: string;
  emailAddress?: string;
}

export interface PinValidation {
  otp: string;
  cardNumber?: string;
  email?: string;
}

export interface NewPassword {
  pwd: string;
  checkPwd: string;
  /** The `secureToken` that a right PIN brought. */
  token: string;
}

/** The steps to a new password, each in its current and its older version. Failures reach the caller. */
export class ForgotPasswordService {
  sendOTP(body: PinRequest): Reply {
    return this.post('sendForgotPwdOTP', { pos: regionService.store }, body);
  }

  validateOTP(body: PinValidation): Reply {
    return this.post('validateForgotPwdOTP', {}, body);
  }

  resetPassword(body: NewPassword): Reply {
    return this.post('resetForgotPassword', { fields: 'DEFAULT' }, body);
  }

  sendOTPOldVersion(params: { emailAddress: string; isSms: boolean; isResendOtp: boolean }): Reply {
    return this.post('sendOTP', params);
  }

  validateOTPOldVersion(params: { customerUid: string; otp: string }): Reply {
    return this.post('validateOTP', params);
  }

  resetPasswordOldVersion(body: NewPassword): Reply {
    return this.post('resetPassword', { fields: 'DEFAULT' }, body);
  }

  private post(step: string, params: object, body?: object): Reply {
    return authInstance.httpClient.post(`${TOKENS}/${step}`, body, {
      params: { channelType: CONFIG.channelType, ...params },
      // A second PIN would make the first one worthless, and a PIN or token that was used is refused.
      sendOnce: true,
    });
  }
}
