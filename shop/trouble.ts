import type { FastifyReply, FastifyRequest } from 'fastify';
import { refusal } from './refusal';
import type { Testers } from './testers';

interface Failure {
  /** Without one the call does its work, and its reply is lost on the way. */
  status?: number;
  left: number;
  /** Part of the address of the calls that fail; empty for every call. */
  path: string;
}

const BEGUN_REPLY = [
  'HTTP/1.1 200 OK',
  'access-control-allow-origin: *',
  'content-type: application/json',
  'content-length: 1000',
  '',
  '{',
].join('\r\n');

/** What can go wrong between a shopper and the servers, on demand. Nothing of it outlives the shop's process. */
export class Trouble {
  delayMs = 0;
  lateMs = 0;
  offline = false;
  private failures: Failure[] = [];

  constructor(testers: Testers) {
    testers.add('trouble', {
      title: 'Trouble on the way',
      switches: {
        delayMs: {
          kind: 'number',
          label: 'Slow replies (ms)',
          hint: 'Every call to the shop waits this long.',
          read: () => this.delayMs,
          write: (value) => (this.delayMs = Math.max(0, value)),
        },
        lateMs: {
          kind: 'number',
          label: 'Replies out of order (ms)',
          hint: 'When the work is done, each reply is held back for any time up to this.',
          read: () => this.lateMs,
          write: (value) => (this.lateMs = Math.max(0, value)),
        },
        offline: {
          kind: 'toggle',
          label: 'Offline',
          hint: 'Connections are cut without a reply. The app itself still loads.',
          read: () => this.offline,
          write: (value) => (this.offline = value),
        },
      },
      actions: {
        fail: {
          label: 'Let calls fail',
          hint: 'The next calls whose address holds the text are answered with the status.',
          fields: { status: '504', times: '4', path: '/telhybris/' },
          run: ({ status, times, path }) => this.fail(Number(status), Number(times), path ?? ''),
        },
        lose: {
          label: 'Lose replies',
          hint: 'The next calls whose address holds the text do their work, but the app never hears of it.',
          fields: { times: '1', path: '/telhybris/' },
          run: ({ times, path }) => this.lose(Number(times), path ?? ''),
        },
        heal: { label: 'All is well again', run: () => this.heal() },
      },
      tables: {
        failures: {
          label: 'Calls that will fail',
          rows: () => this.failures.map(({ status = 'reply lost', left, path }) => ({ status, left, path })),
        },
      },
    });
  }

  fail(status: number, times = 1, path = '/telhybris/'): void {
    if (!(status >= 400 && status <= 599) || !(times >= 1))
      throw new Error('Give a status from 400 to 599 and a number');
    this.failures.push({ status, left: times, path });
  }

  lose(times = 1, path = '/telhybris/'): void {
    if (!(times >= 1)) throw new Error('Give a number');
    this.failures.push({ left: times, path });
  }

  heal(): void {
    this.delayMs = 0;
    this.lateMs = 0;
    this.offline = false;
    this.failures = [];
  }

  /** Runs before every call to an interface. */
  async befall(request: FastifyRequest, reply: FastifyReply): Promise<void> {
    if (this.delayMs) await new Promise((done) => setTimeout(done, this.delayMs));
    if (this.offline) {
      reply.hijack();
      request.raw.destroy();
      return;
    }
    // A browser's question beforehand is none of the calls that a tester means.
    if (request.method === 'OPTIONS') return;
    const status = this.next(request, ({ status }) => status !== undefined)?.status;
    if (status === undefined) return;
    const type = status === 401 ? 'InvalidTokenError' : 'SystemError';
    throw refusal(status, { type, reason: 'onDemand', message: `Answered with ${status} on demand` });
  }

  /** Runs when the work is done and the reply is about to leave. */
  async befallReply(request: FastifyRequest): Promise<void> {
    if (request.method === 'OPTIONS') return;
    if (this.lateMs) await new Promise((done) => setTimeout(done, Math.random() * this.lateMs));
    if (!this.next(request, ({ status }) => status === undefined)) return;
    // The reply has begun when it is cut: without a first byte, a browser would send the request again by itself.
    const { socket } = request.raw;
    await new Promise((written) => socket.write(BEGUN_REPLY, written));
    socket.destroy();
  }

  private next({ url }: FastifyRequest, isMeant: (failure: Failure) => boolean): Failure | undefined {
    const failure = this.failures.find((other) => isMeant(other) && url.includes(other.path));
    if (!failure) return undefined;
    failure.left -= 1;
    if (failure.left === 0) this.failures = this.failures.filter((other) => other !== failure);
    return failure;
  }
}
