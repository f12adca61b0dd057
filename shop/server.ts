import { promisify } from 'node:util';
import { gzip } from 'node:zlib';
import Fastify, { type FastifyInstance } from 'fastify';
import { Refusal } from './refusal';
import { accountRoom } from './rooms/account';
import { addressesRoom } from './rooms/addresses';
import { authRoom } from './rooms/auth';
import { cardPageRoom } from './rooms/cardPage';
import { cartRoom } from './rooms/cart';
import { catalogueRoom } from './rooms/catalogue';
import { checkoutRoom } from './rooms/checkout';
import { contentRoom } from './rooms/content';
import { licencesRoom } from './rooms/licences';
import { linksRoom } from './rooms/links';
import { notificationsRoom } from './rooms/notifications';
import { ordersRoom } from './rooms/orders';
import { paymentRoom } from './rooms/payment';
import { picturesRoom } from './rooms/pictures';
import { placesRoom } from './rooms/places';
import { platformRoom } from './rooms/platform';
import { productRoom } from './rooms/product';
import { regionRoom } from './rooms/region';
import { recommendationsRoom } from './rooms/recommendations';
import { returnsRoom } from './rooms/returns';
import { reviewsRoom } from './rooms/reviews';
import { suggestionsRoom } from './rooms/suggestions';
import { webPagesRoom } from './rooms/webPages';
import { wishlistRoom } from './rooms/wishlist';
import { type Room, Shop, type ShopOptions } from './shop';
import { registerTesters } from './testersRoutes';
import { accepts, registerWeb } from './web';

/** Every room with interfaces: a new one adds its line. */
const ROOMS: readonly Room[] = [
  linksRoom,
  webPagesRoom,
  wishlistRoom,
  platformRoom,
  regionRoom,
  authRoom,
  accountRoom,
  addressesRoom,
  placesRoom,
  picturesRoom,
  productRoom,
  catalogueRoom,
  contentRoom,
  suggestionsRoom,
  recommendationsRoom,
  reviewsRoom,
  cartRoom,
  licencesRoom,
  checkoutRoom,
  paymentRoom,
  cardPageRoom,
  ordersRoom,
  returnsRoom,
  notificationsRoom,
];

declare module 'fastify' {
  interface FastifyInstance {
    shop: Shop;
  }
}

/** The whole shop, not yet listening: `listen({ port: 0 })` starts it on a free port. */
export function createShop(options: ShopOptions = {}): FastifyInstance {
  const shop = new Shop(options);
  // No time limit for starting: a fresh build of the app is compressed first, which takes a busy machine a while.
  const app = Fastify({ bodyLimit: 15 * 1024 * 1024, forceCloseConnections: true, pluginTimeout: 0 });
  app.decorate('shop', shop);

  app.addContentTypeParser('application/x-www-form-urlencoded', { parseAs: 'string' }, (_request, body, done) =>
    done(null, Object.fromEntries(new URLSearchParams(String(body)))),
  );
  app.addHook('onClose', async () => shop.state.save());
  app.setErrorHandler((error: Error & { statusCode?: number }, request, reply) => {
    if (error instanceof Refusal) return reply.code(error.statusCode).send(error.body);
    const statusCode = error.statusCode ?? 500;
    if (statusCode >= 500) console.error(`${request.method} ${request.url.split('?')[0]}`, error);
    return reply.code(statusCode).send({ errors: [{ type: error.name, message: error.message }] });
  });
  app.setNotFoundHandler((request, reply) =>
    reply.code(404).send({ errors: [{ type: 'UnknownResourceError', message: `There is no ${request.method} here` }] }),
  );

  // The interfaces are open to apps from other addresses; the testers' desk is not.
  app.register(async (interfaces) => {
    interfaces.addHook('onRequest', async (request, reply) => {
      reply.headers({ 'access-control-allow-origin': '*', 'access-control-expose-headers': '*' });
      await shop.trouble.befall(request, reply);
    });
    interfaces.addHook('onSend', async (request) => shop.trouble.befallReply(request));
    interfaces.addHook('onSend', async (request, reply, payload) => {
      if (typeof payload !== 'string' || payload.length < 1024 || !accepts(request, 'gzip')) return payload;
      reply.removeHeader('content-length');
      reply.headers({ 'content-encoding': 'gzip', vary: 'Accept-Encoding' });
      return promisify(gzip)(payload);
    });
    interfaces.addHook('onResponse', async (request, reply) => {
      shop.calls.note(request, reply);
      shop.state.saveSoon();
    });
    interfaces.options('/*', async (request, reply) =>
      reply
        .headers({
          'access-control-allow-methods': 'GET, POST, PUT, PATCH, DELETE',
          'access-control-allow-headers': request.headers['access-control-request-headers'] ?? '*',
          'access-control-max-age': '600',
        })
        .code(204)
        .send(),
    );
    for (const room of ROOMS) interfaces.register(async (scope) => room(scope, shop));
  });
  app.register(async (scope) => registerTesters(scope, shop.testers));
  const { webDir } = options;
  if (webDir) app.register(async (scope) => registerWeb(scope, webDir, shop.settings));
  return app;
}
