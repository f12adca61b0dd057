import type { AxiosRequestConfig } from 'axios';
import { CONFIG, type ApiClientCredentials } from '../config';

/** Turns the settings of a token request into an OAuth request of its kind. */
export abstract class AuthenticationGrantType {
  abstract handle(config: AxiosRequestConfig, clientId: string, clientSecret: string): AxiosRequestConfig;
}

function form(fields: Record<string, string>): string {
  return new URLSearchParams(fields).toString();
}

export class ClientCredentialsGrant extends AuthenticationGrantType {
  constructor(private readonly client?: ApiClientCredentials) {
    super();
  }

  handle(config: AxiosRequestConfig, clientId: string, clientSecret: string) {
    config.data = form({
      grant_type: 'client_credentials',
      client_id: this.client?.id || clientId,
      client_secret: this.client?.secret || clientSecret,
      channelType: CONFIG.channelType,
    });
    return config;
  }
}

export class UsernamePasswordGrant extends AuthenticationGrantType {
  readonly username: string;
  readonly password: string;

  constructor({ username, password }: { username: string; password: string }) {
    super();
    this.username = username;
    this.password = password;
  }

  handle(config: AxiosRequestConfig, clientId: string, clientSecret: string) {
    config.data = form({
      username: this.username,
      grant_type: 'password',
      client_id: clientId,
      client_secret: clientSecret,
      password: this.password,
      channelType: CONFIG.channelType,
    });
    return config;
  }
}

/** The token service takes this one's fields from the query of a post without a body. */
export class RefreshTokenGrant extends AuthenticationGrantType {
  constructor(private readonly refreshToken: string) {
    super();
  }

  handle(config: AxiosRequestConfig, clientId: string, clientSecret: string) {
    delete config.data;
    config.params = {
      ...config.params,
      client_id: clientId,
      client_secret: clientSecret,
      grant_type: 'refresh_token',
      refresh_token: this.refreshToken,
      channelType: CONFIG.channelType,
    };
    return config;
  }
}
