import type { FastifyRequest } from 'fastify';
import { refusal } from './refusal';

/** What is for testers is open to the shop's own pages and to commands, not to whatever site a browser has open. */
export async function refuseOtherSites({ headers: { origin, host } }: FastifyRequest): Promise<void> {
  if (origin === undefined || (URL.canParse(origin) && new URL(origin).host === host)) return;
  throw refusal(403, { type: 'ForbiddenError', reason: 'otherSite', message: 'Not for the pages of other sites' });
}
