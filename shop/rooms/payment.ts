import { refuseShortage } from '../carts';
import { bitmapOf } from '../range/pictures/bitmap';
import { inkOn, picture, rect } from '../range/pictures/kit';
import { productOf } from '../range/range';
import { invalid, notFound } from '../refusal';
import type { Room } from '../shop';

const PATH = '/telhybris/v2/telvo';
const ICONS = '/medias/payment';

/** Made-up names on coloured plates. */
const LOGOS: Readonly<Record<string, { text: string; colour: string }>> = {
  kaartnet: { text: 'Kaartnet', colour: '#1b3a8a' },
  rondo: { text: 'Rondo', colour: '#d9432f' },
  savanna: { text: 'Savanna', colour: '#0f7a55' },
  protea: { text: 'Protea', colour: '#8a2c6b' },
  blitspay: { text: 'BlitsPay', colour: '#ffb81c' },
  spaza: { text: 'Spaza', colour: '#20242b' },
};

/** A list with one logo, one with bitmaps, and one with more logos than a line has room for. */
const PAYMENT_MODES = [
  {
    code: 'CREDIT_CARD',
    name: 'Credit & Debit Card',
    icons: [`${ICONS}/kaartnet.svg`, `${ICONS}/rondo.svg`, `${ICONS}/savanna.svg`, `${ICONS}/protea.svg`],
  },
  { code: 'INSTANT_EFT', name: 'Instant EFT', icons: [`${ICONS}/blitspay.webp`] },
  {
    code: 'STORE_CARD',
    name: 'Telvo Store Card or Gift Card',
    icons: [`${ICONS}/spaza.webp`, `${ICONS}/kaartnet.svg`],
  },
];

/** Ways to pay, for any trolley and for one. */
export const paymentRoom: Room = (app, shop) => {
  app.get(`${PATH}/getPaymentMethods`, async (request) => {
    shop.access.caller(request);
    return { paymentModes: PAYMENT_MODES };
  });

  // Refuses a trolley that can't be ordered as it is.
  app.get<{ Params: { cart: string } }>(`${PATH}/users/current/carts/:cart/paymentMethods`, async (request) => {
    const cart = shop.carts.find(shop.access.user(request, 'current'), request.params.cart);
    if (cart.lines.length === 0) throw invalid('Your trolley is empty', 'There is nothing to pay for');
    for (const { productCode, quantity } of cart.lines) {
      const product = productOf(productCode);
      const most = product ? shop.carts.most(cart, product) : 0;
      if (product && quantity > most) throw refuseShortage(shop.carts.shortage(cart, product, quantity, most));
    }
    return { paymentModes: PAYMENT_MODES };
  });

  app.get<{ Params: { file: string } }>(`${ICONS}/:file`, async (request, reply) => {
    const [name = '', form] = request.params.file.split('.');
    const logo = Object.hasOwn(LOGOS, name) ? LOGOS[name] : undefined;
    if (!logo || (form !== 'svg' && form !== 'webp')) throw notFound('picture', 'There is no such picture');
    const drawing = drawingOf(logo);
    reply.header('cache-control', 'public, max-age=86400');
    return form === 'svg'
      ? reply.type('image/svg+xml').send(drawing)
      : reply.type('image/webp').send(await bitmapOf(drawing));
  });
};

function drawingOf({ text, colour }: { text: string; colour: string }): string {
  const name = `<text x="50" y="39" text-anchor="middle" font-size="19" font-weight="bold" fill="${inkOn(colour)}">${text}</text>`;
  // Bitmaps have no see-through corners.
  const ground = `<path d="${rect(0, 0, 100, 60)}" fill="#fff"/>`;
  return picture(200, 120, '0 0 100 60', `${ground}<path d="${rect(0, 0, 100, 60, 6)}" fill="${colour}"/>${name}`);
}
