import { bitmapOf } from '../range/pictures/bitmap';
import { drawingAt } from '../range/pictures/medias';
import { notFound } from '../refusal';
import type { Room } from '../shop';

/** Enough for all tiles of the range; the oldest go first. */
const KEPT = 3000;

/** Every picture of the range, drawn when it is first asked for. */
export const picturesRoom: Room = (app) => {
  const pictures = new Map<string, Promise<Buffer>>();

  const pictureAt = (path: string): Promise<Buffer> => {
    const known = pictures.get(path);
    if (known) return known;
    const drawing = drawingAt(path);
    if (!drawing) throw notFound('picture', 'There is no such picture');
    const picture = bitmapOf(drawing);
    picture.catch(() => pictures.delete(path));
    pictures.set(path, picture);
    const [oldest = ''] = pictures.keys();
    if (pictures.size > KEPT) pictures.delete(oldest);
    return picture;
  };

  app.get<{ Params: { '*': string } }>('/medias/*', async (request, reply) => {
    const picture = await pictureAt(request.params['*']);
    return reply.type('image/webp').header('cache-control', 'public, max-age=86400').send(picture);
  });
};
