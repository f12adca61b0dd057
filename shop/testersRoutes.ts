import { readFileSync } from 'node:fs';
import path from 'node:path';
import type { FastifyInstance } from 'fastify';
import { refuseOtherSites } from './otherSites';
import { invalid } from './refusal';
import type { Testers } from './testers';

type Values = Record<string, unknown>;

/**
 * GET /testers is the page for people; GET /testers/api says the same in JSON.
 * POST /testers/api/{section} turns switches by name, POST /testers/api/{section}/{action} runs an action.
 */
export function registerTesters(app: FastifyInstance, testers: Testers): void {
  app.addHook('onRequest', refuseOtherSites);
  const page = readFileSync(path.join(__dirname, 'testers.html'), 'utf8');
  app.get('/testers', async (_request, reply) => reply.type('text/html; charset=utf-8').send(page));
  app.get('/testers/api', async () => ({ sections: testers.describe() }));

  const tell = (work: () => void) => {
    try {
      work();
    } catch (error) {
      throw invalid('testers', (error as Error).message);
    }
    return { sections: testers.describe() };
  };
  app.post<{ Params: { section: string }; Body: Values | undefined }>('/testers/api/:section', async (request) =>
    tell(() => testers.turn(request.params.section, request.body ?? {})),
  );
  app.post<{ Params: { section: string; action: string }; Body: Values | undefined }>(
    '/testers/api/:section/:action',
    async (request) => tell(() => testers.act(request.params.section, request.params.action, request.body ?? {})),
  );
}
