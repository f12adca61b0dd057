import { createHash } from 'node:crypto';
import { readFile, readdir, rename, stat, writeFile } from 'node:fs/promises';
import path from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';

const TYPES: Readonly<Record<string, string>> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.map': 'application/json; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.webp': 'image/webp',
  '.ico': 'image/x-icon',
  '.ttf': 'font/ttf',
  '.otf': 'font/otf',
  '.woff2': 'font/woff2',
  '.wasm': 'application/wasm',
};
const COMPRESSIBLE = ['.html', '.js', '.css', '.json', '.svg', '.ttf', '.otf', '.ico', '.wasm'];
const ENCODINGS = [
  { name: 'br', ending: '.br' },
  { name: 'gzip', ending: '.gz' },
] as const;

const brotli = (content: Buffer) =>
  promisify(brotliCompress)(content, { params: { [constants.BROTLI_PARAM_SIZE_HINT]: content.length } });

/** Puts a compressed form beside every file that gains by it, once for each build. */
export async function compressWeb(webDir: string): Promise<void> {
  const entries = await readdir(webDir, { recursive: true, withFileTypes: true });
  await Promise.all(
    entries.map(async (entry) => {
      const file = path.join(entry.parentPath, entry.name);
      if (!entry.isFile() || !COMPRESSIBLE.includes(path.extname(file)) || file === path.join(webDir, 'index.html'))
        return;
      const { mtimeMs, size } = await stat(file);
      if (size < 1024) return;
      for (const { name, ending } of ENCODINGS) {
        const made = await stat(file + ending).catch(() => undefined);
        if (made && made.mtimeMs >= mtimeMs) continue;
        const content = await readFile(file);
        const draft = `${file}${ending}.${process.pid}`;
        await writeFile(draft, name === 'br' ? await brotli(content) : await promisify(gzip)(content, { level: 9 }));
        await rename(draft, file + ending);
      }
    }),
  );
}

/** Serves the app built for the browser: its page for every address that is no file. */
export function registerWeb(app: FastifyInstance, webDir: string, settings: Readonly<Record<string, string>>): void {
  const root = path.resolve(webDir);
  app.addHook('onReady', () => compressWeb(root));

  async function sendPage(request: FastifyRequest, reply: FastifyReply) {
    // "<" would let a setting end the script early.
    const values = JSON.stringify(settings).replaceAll('<', '\\u003c');
    const source = await readFile(path.join(root, 'index.html'), 'utf8');
    const page = source.replace('<head>', () => `<head><script>globalThis.telvoSettings=${values}</script>`);
    const etag = `"${createHash('sha256').update(page).digest('base64url').slice(0, 20)}"`;
    reply.headers({ 'cache-control': 'no-cache', etag, vary: 'Accept-Encoding' }).type(TYPES['.html']!);
    if (request.headers['if-none-match'] === etag) return reply.code(304).send();
    if (!accepts(request, 'gzip')) return reply.send(page);
    return reply.header('content-encoding', 'gzip').send(await promisify(gzip)(page));
  }

  app.get<{ Params: { '*': string } }>('/*', async (request, reply) => {
    const file = path.join(root, path.normalize(`/${request.params['*']}`));
    const found = file === root ? undefined : await stat(file).catch(() => undefined);
    if (!found?.isFile() || file === path.join(root, 'index.html')) {
      // An address that somebody opens belongs to the app's own pages; anything else that is missing is missing.
      if (path.extname(file) || !request.headers.accept?.includes('text/html')) return reply.callNotFound();
      return sendPage(request, reply);
    }

    // The bundler puts the content's hash into these names, so they never change.
    const lasting = /[.-][0-9a-f]{32}\./.test(path.basename(file));
    const etag = `"${found.size.toString(36)}-${Math.round(found.mtimeMs).toString(36)}"`;
    reply.headers({
      'cache-control': lasting ? 'public, max-age=31536000, immutable' : 'no-cache',
      etag,
      vary: 'Accept-Encoding',
    });
    if (request.headers['if-none-match'] === etag) return reply.code(304).send();
    reply.type(TYPES[path.extname(file)] ?? 'application/octet-stream');
    for (const { name, ending } of ENCODINGS) {
      if (!accepts(request, name)) continue;
      const compressed = await readFile(file + ending).catch(() => undefined);
      if (compressed) return reply.header('content-encoding', name).send(compressed);
    }
    return reply.send(await readFile(file));
  });
}

export const accepts = (request: FastifyRequest, encoding: string) =>
  (request.headers['accept-encoding'] ?? '').split(/\s*,\s*/).some((offer) => offer.split(';')[0] === encoding);
