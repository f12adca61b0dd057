import { AxiosError, isAxiosError, isCancel } from 'axios';
import { PreparationFailure, TokenRequestFailure } from './token';

/** An entry of the list of errors that a refusal of the commerce platform carries. */
export interface ServerError {
  message?: string;
  reason?: string;
  subject?: string;
  type?: string;
  /** What the trolley says of a product that it can't take. */
  failureReason?: string;
  failureSubject?: string;
}

export type Failure =
  /** No answer: no connection, or the server can't be reached. */
  | { kind: 'offline' }
  | { kind: 'timedOut' }
  /** The app itself gave the request up; nothing to tell the shopper. */
  | { kind: 'cancelled' }
  /** The server answered with a failure. `message` is its first own text, meant for the shopper. */
  | { kind: 'refused'; status: number; message: string | undefined; error: ServerError | undefined; body: unknown }
  /** Not a failed request, but a fault on the way to it or in reading its reply. */
  | { kind: 'unexpected'; error: unknown };

/** What went wrong, whatever form a client rejected with. */
export function failureOf(error: unknown): Failure {
  if (isCancel(error)) return { kind: 'cancelled' };
  const failure = httpFailureOf(error);
  if (!failure) return { kind: 'unexpected', error };
  if (failure.code === AxiosError.ERR_CANCELED) return { kind: 'cancelled' };
  // A reply that began well and failed all the same was cut on its way.
  if (failure.response && failure.response.status >= 300) {
    const { status, data: body } = failure.response;
    const first = firstServerError(failure);
    return { kind: 'refused', status, message: first?.message, error: first, body };
  }
  if (failure.code === AxiosError.ECONNABORTED || failure.code === AxiosError.ETIMEDOUT) return { kind: 'timedOut' };
  // A request that could not even be built says nothing about the connection.
  return failure.code === AxiosError.ERR_NETWORK || failure.request
    ? { kind: 'offline' }
    : { kind: 'unexpected', error };
}

/** The app gave the request up through its abort controller. */
export function isAbortedAPICall(error: unknown): boolean {
  return failureOf(error).kind === 'cancelled';
}

/** The HTTP failure inside whatever a client rejected with. */
export function httpFailureOf(error: unknown): AxiosError | undefined {
  if (error instanceof PreparationFailure) return error.requestError;
  if (error instanceof TokenRequestFailure) return error.data.error;
  return isAxiosError(error) ? error : undefined;
}

/** The first error that the server names in its refusal, in any of its forms. */
export function firstServerError(error: unknown): ServerError | undefined {
  const body = httpFailureOf(error)?.response?.data;
  if (typeof body !== 'object' || body === null) return undefined;
  const { errors, message, error_description: description } = body as Record<string, unknown>;
  const first: unknown = Array.isArray(errors) ? errors[0] : undefined;
  if (typeof first === 'object' && first !== null) {
    const { message, reason, subject, type, failureReason, failureSubject } = first as Record<string, unknown>;
    return {
      message: text(message),
      reason: text(reason),
      subject: text(subject),
      type: text(type),
      failureReason: text(failureReason),
      failureSubject: text(failureSubject),
    };
  }
  const said = text(message) ?? text(description);
  return said === undefined ? undefined : { message: said };
}

function text(value: unknown): string | undefined {
  return typeof value === 'string' && value !== '' ? value : undefined;
}
