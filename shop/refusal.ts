/** One entry of the `errors` list with which the commerce API refuses a call. */
export interface RefusalError {
  type: string;
  message: string;
  reason?: string;
  subject?: string;
}

/** Thrown anywhere below a route: the server answers with this status and body. */
export class Refusal extends Error {
  constructor(
    readonly statusCode: number,
    readonly body: object,
  ) {
    super(`Refused with ${statusCode}`);
  }
}

export function refusal(statusCode: number, error: RefusalError): Refusal {
  return new Refusal(statusCode, { errors: [error] });
}

export function notFound(subject: string, message: string): Refusal {
  return refusal(404, { type: 'UnknownIdentifierError', reason: 'notFound', subject, message });
}

export function invalid(subject: string, message: string): Refusal {
  return refusal(400, { type: 'ValidationError', reason: 'invalid', subject, message });
}

/** A refusal that comes as a normal reply. */
export const failure = (message: string) => ({ status: 'Failure', message });
