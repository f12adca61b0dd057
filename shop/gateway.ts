import type { FastifyInstance, FastifyRequest } from 'fastify';
import { Refusal } from './refusal';

/** The operations that the gateway knows, each with the hash of its stored query. */
const OPERATIONS = {
  Search: '1cbe4d083f87195e5797b1ba7587ce50a5e91a4ca2f44342718d48012c68f8c3',
  P13nRecommendation: '7c966fef225b2055263e812a799891262c4483fedfe4811a95fed27c3da1aa36',
  AutoSuggest: '713200976e3d50e7b0af57fd0ff529a15b74622c9b8bcd60c9d48ea2e88755af',
  Items: '4b730f5ebdba94ec3971d7d32146e676175ed945dbfb78ae2ad2c6ceb7f1c5e4',
  CategoryListing: '28a392e87363889dda41d46f9623957954d50e8a2bcea47c6980c511cdb0d286',
  Promotions: '6d8c86e539674f811730d84d3cea4cf8eef1c254949faed12202d86c284e6a78',
} as const;

export type GatewayOperation = keyof typeof OPERATIONS;
export type Variables = Readonly<Record<string, unknown>>;
/** Answers what stands under `data` in the reply. */
export type GatewayHandler = (variables: Variables, request: FastifyRequest) => object | Promise<object>;

const REQUIRED_HEADERS: Readonly<Record<string, string | undefined>> = {
  banner: 'TL',
  gv_tenant_id: '30',
  gv_vertical_id: '0',
  'gv_consumer.id': undefined,
  'gv_qos.correlation_id': undefined,
  request_origin: undefined,
};

/** The GraphQL gateway: takes stored operations only, and no token. */
export class Gateway {
  private readonly handlers = new Map<GatewayOperation, GatewayHandler>();

  /** A room answers an operation. */
  answer(operation: GatewayOperation, handler: GatewayHandler): void {
    this.handlers.set(operation, handler);
  }

  register(app: FastifyInstance): void {
    app.post<{ Params: { operation: string; hash: string }; Body: { variables?: Variables } | undefined }>(
      '/gvapi/bff/graphql/:operation/:hash',
      async (request) => {
        const { operation, hash } = request.params;
        const { headers } = request;
        for (const [name, value] of Object.entries(REQUIRED_HEADERS)) {
          const sent = headers[name];
          if (!sent || (value !== undefined && sent !== value))
            throw refused(400, 'BAD_REQUEST', `Header ${name} is missing or wrong`);
        }
        const known = Object.hasOwn(OPERATIONS, operation) && OPERATIONS[operation as GatewayOperation] === hash;
        if (!known) throw refused(400, 'PERSISTED_QUERY_NOT_FOUND', 'PersistedQueryNotFound');
        if (headers['x-apollo-operation-name'] !== operation || headers['x-apollo-operation-hash'] !== hash) {
          throw refused(400, 'BAD_REQUEST', 'The operation headers name another operation');
        }
        const handler = this.handlers.get(operation as GatewayOperation);
        if (!handler) throw refused(501, 'NOT_IMPLEMENTED', `Nobody answers ${operation}`);
        return { data: await handler(request.body?.variables ?? {}, request) };
      },
    );
  }
}

function refused(status: number, code: string, message: string): Refusal {
  return new Refusal(status, { errors: [{ message, extensions: { code } }] });
}
