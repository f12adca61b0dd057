import {
  AxiosError,
  create,
  isAxiosError,
  type AxiosInstance,
  type AxiosResponse,
  type CreateAxiosDefaults,
} from 'axios';

/** Fields whose null says something else than their absence: a region without stock is not one that nobody asked for. */
const MEANT_NULLS: ReadonlySet<string> = new Set(['regionStock']);

/**
 * Every HTTP client of the app is made here, so that whoever reads a reply can rely on two things: null counts as
 * absent, in refusals too, and what is not the server's answer, such as a proxy's page, is a failure.
 */
export function createHttpClient(config?: CreateAxiosDefaults): AxiosInstance {
  const client = create(config);
  client.interceptors.response.use(
    (reply) => {
      // Without the reply: its status would tell of a success.
      if (isForeign(reply)) {
        throw new AxiosError('The reply is no record', AxiosError.ERR_NETWORK, reply.config, reply.request);
      }
      // A body that is null is an empty one.
      reply.data ??= '';
      dropNulls(reply.data);
      return reply;
    },
    (failure: unknown) => {
      if (isAxiosError(failure)) dropNulls(failure.response?.data);
      throw failure;
    },
  );
  return client;
}

/** What an empty reply means is up to its reader, and a write may be answered with a word. */
function isForeign({ data, config }: AxiosResponse<unknown>): boolean {
  if (typeof data === 'object' || data === undefined || data === '') return false;
  return config.method === 'get' || /^\s*</.test(String(data));
}

/** In place: a reply belongs to nobody yet, and a listing is too large to be copied for this. */
function dropNulls(value: unknown): void {
  if (Array.isArray(value)) {
    for (let place = value.length - 1; place >= 0; place--) {
      if (value[place] === null) value.splice(place, 1);
      else dropNulls(value[place]);
    }
  } else if (typeof value === 'object' && value !== null) {
    const fields = value as Record<string, unknown>;
    for (const name of Object.keys(fields)) {
      if (fields[name] !== null) dropNulls(fields[name]);
      else if (!MEANT_NULLS.has(name)) delete fields[name];
    }
  }
}
