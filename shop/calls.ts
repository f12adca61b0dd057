import type { FastifyReply, FastifyRequest } from 'fastify';
import type { Testers } from './testers';

export interface Call {
  method: string;
  /** Without its query, which may hold tokens. */
  path: string;
  status: number;
  milliseconds: number;
}

const KEPT = 1000;
const SHOWN = 50;

/** Which calls the app made, in their order. Pictures and what the app reports aren't counted. */
export class Calls {
  private calls: Call[] = [];

  constructor(testers: Testers) {
    testers.add('calls', {
      title: 'What the app asked for',
      actions: { forget: { label: 'Empty the list', run: () => this.forget() } },
      tables: {
        calls: { label: 'Newest calls first', rows: () => this.calls.slice(-SHOWN).reverse() },
      },
    });
  }

  /** All calls whose path holds the text. */
  to(path: string): readonly Call[] {
    return this.calls.filter((call) => call.path.includes(path));
  }

  forget(): void {
    this.calls = [];
  }

  note(request: FastifyRequest, reply: FastifyReply): void {
    const [path = ''] = request.url.split('?');
    const reported = path.startsWith('/outside/') && request.method === 'POST';
    if (request.method === 'OPTIONS' || path.startsWith('/medias/') || reported) return;
    const { statusCode: status, elapsedTime } = reply;
    this.calls = [
      ...this.calls.slice(1 - KEPT),
      { method: request.method, path, status, milliseconds: Math.round(elapsedTime) },
    ];
  }
}
