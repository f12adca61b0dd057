import type { FastifyInstance } from 'fastify';
import { refuseOtherSites } from './otherSites';
import { invalid, notFound } from './refusal';
import type { Testers } from './testers';

/** The outside services that the app reports to, each with a list of what arrived. */
const SERVICES = {
  log: 'Log stream',
  analytics: 'Analytics',
  'app-events': 'App events',
  crashes: 'Crash reports',
  marketing: 'Marketing',
  'bot-defence': 'Bot defence',
} as const;

type Service = keyof typeof SERVICES;
const KEPT = 5000;

/** Takes what the app reports and keeps it in memory, where a test or a person can read it. */
export class Outside {
  private readonly received = new Map<Service, object[]>();

  constructor(testers: Testers) {
    testers.add('outside', {
      title: 'What the app reported',
      actions: { forget: { label: 'Empty the lists', run: () => this.forget() } },
      tables: {
        counts: {
          label: 'Records received, to be read at /outside/…',
          rows: () =>
            (Object.keys(SERVICES) as Service[]).map((service) => ({
              service: SERVICES[service],
              address: `/outside/${service}`,
              records: this.records(service).length,
            })),
        },
      },
    });
  }

  forget(): void {
    this.received.clear();
  }

  records(service: Service): readonly object[] {
    return this.received.get(service) ?? [];
  }

  register(app: FastifyInstance): void {
    app.post<{ Params: { service: string }; Body: { records?: unknown } | undefined }>(
      '/outside/:service',
      async (request, reply) => {
        const service = serviceOf(request.params.service);
        const records = request.body?.records;
        if (!Array.isArray(records) || records.some((record) => typeof record !== 'object' || record === null)) {
          throw invalid('records', 'A list of records is expected');
        }
        this.received.set(service, [...this.records(service), ...(records as object[])].slice(-KEPT));
        return reply.code(204).send();
      },
    );
    app.get<{ Params: { service: string } }>('/outside/:service', { onRequest: refuseOtherSites }, async (request) => ({
      records: this.records(serviceOf(request.params.service)),
    }));
  }
}

function serviceOf(name: string): Service {
  if (!Object.hasOwn(SERVICES, name)) throw notFound(name, `There is no service "${name}"`);
  return name as Service;
}
