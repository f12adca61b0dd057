/*
 * Shortens web addresses to codes of eight characters and redirects a code to its address. The
 * POST stores the pair in the links slice of the shop's state and the GET reads it there, so a
 * code works only once it has been made.
 */
import { createHash } from 'node:crypto';
import { originOf } from '../asked';
import { invalid, notFound } from '../refusal';
import type { Room } from '../shop';
import { defineSlice } from '../state';
import { type Values, textOf } from '../values';

const linksSlice = defineSlice('links', () => ({ byCode: {} as Record<string, string> }));

/** Stands in for the service that makes short links. One opens the page that its long link names. */
export const linksRoom: Room = (app, shop) => {
  const links = shop.state.of(linksSlice);

  app.post<{ Querystring: Values; Body: { dynamicLinkInfo?: Values } | undefined }>(
    '/links/v1/shortLinks',
    async (request) => {
      const { domainUriPrefix, link } = request.body?.dynamicLinkInfo ?? {};
      if (!textOf(request.query.key)) throw invalid('key', 'A key is needed');
      const longLink = textOf(link);
      if (!/^https?:\/\//.test(longLink)) throw invalid('link', 'A web address is expected');
      // The code is cut from a hash of the address, so the same long link gets the same code again
      // and rewrites its own entry.
      const code = createHash('sha256').update(longLink).digest('base64url').slice(0, 8);
      links.byCode[code] = longLink;
      return { shortLink: `${textOf(domainUriPrefix) || `${originOf(request)}/links`}/${code}` };
    },
  );

  app.get<{ Params: { code: string } }>('/links/:code', async (request, reply) => {
    const { code } = request.params;
    // A plain object inherits names such as 'constructor', and hasOwn keeps those from passing as
    // codes.
    if (!Object.hasOwn(links.byCode, code)) throw notFound('link', 'There is no such link');
    return reply.redirect(links.byCode[code]!);
  });
};
