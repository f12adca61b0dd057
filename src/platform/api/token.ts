import type { AxiosError, AxiosResponse, InternalAxiosRequestConfig } from 'axios';

/** The numbers are read as true and false: a guest is nobody's account. */
export enum UserType {
  guest = 0,
  user = 1,
}

export interface AuthToken {
  accessToken: string;
  expiresAt: Date;
  /** Known of a token that was granted since the app started; never stored. */
  lifeMs?: number;
  /** Only a shopper's token has one. */
  refreshToken?: string;
  /** Tokens of the search service have no type. */
  type?: UserType;
  /** The shopper's uid, once their profile has told it. */
  owner?: string;
}

/** `errorCode` of a refused user name and password. */
export const WRONG_CREDENTIALS = 4;

/** What every token operation rejects with when the token service fails. */
export class TokenRequestFailure extends Error {
  readonly data: { error: AxiosError };
  readonly response: AxiosResponse | undefined;

  constructor(
    message: string,
    readonly errorCode: number,
    error: AxiosError,
  ) {
    super(message);
    this.name = 'TokenRequestFailure';
    this.data = { error };
    this.response = error.response;
  }

  /** The reply leads back to itself, and the request holds the password. */
  toJSON() {
    const { name, message, errorCode, response } = this;
    return { name, message, errorCode, response: response && { status: response.status, data: response.data } };
  }
}

/** A request that was never sent, because the token it needs could not be had. */
export class PreparationFailure extends Error {
  readonly response: AxiosResponse | undefined;

  constructor(
    /** The failed request for the token. */
    readonly requestError: AxiosError,
    /** The request that waited for it. */
    readonly config: InternalAxiosRequestConfig,
  ) {
    super(requestError.message);
    this.name = 'PreparationFailure';
    this.response = requestError.response;
  }

  toJSON() {
    const { name, message, response, config } = this;
    return { name, message, url: config.url, response: response && { status: response.status, data: response.data } };
  }
}
