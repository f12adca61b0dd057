/*
 * Plays the ratings service: it lists reviews and statistics, takes new reviews and stores their
 * pictures. Shoppers' reviews and pictures are kept in one slice of the state and shown ahead of
 * the reviews that a product has from the start. A review is accepted only with the token that
 * reviewerToken makes for the signed-in account. Pictures are uploaded first, and the review then
 * refers to them by address.
 */
import { createHash } from 'node:crypto';
import sharp from 'sharp';
import type { Account } from '../accounts';
import { askedFor } from '../asked';
import { productOf } from '../range/range';
import type { ProductRecord } from '../range/records';
import type { Asked } from '../range/replies/common';
import { firstReviews, reviewReply, reviewStatistics, type ShownReview } from '../range/replies/reviews';
import { notFound } from '../refusal';
import type { Room, Shop } from '../shop';
import { defineSlice } from '../state';
import { type Values, numberOf, textOf } from '../values';

/**
 * The account is kept to recognise a second review of the same product.
 */
type SentReview = ShownReview & { accountId: string };

const reviewsSlice = defineSlice('reviews', () => ({
  /** Newest first, by product code. */
  sent: {} as Record<string, SentReview[]>,
  /** Base64 text of uploaded pictures. */
  pictures: {} as Record<string, string>,
  /** Makes the reviewers' tokens of this shop. */
  salt: '',
}));

const SHORTEST_REVIEW = 50;
const PICTURE_SIDE = 600;

/** The token with which a shopper's reviews are signed; it comes with the product. */
export function reviewerToken(shop: Shop, account: Account): string {
  const reviews = shop.state.of(reviewsSlice);
  // Made at first use and then kept. A new salt would make every token handed out before invalid.
  reviews.salt ||= shop.access.secret();
  // The same account gets the same token each time, so submitting can work it out again and
  // compare; no list of tokens is needed.
  return createHash('sha256').update(`${reviews.salt}/${account.id}`).digest('hex');
}

/** The ratings service: it answers every question with 200 and says in the reply what is wrong. */
export const reviewsRoom: Room = (app, shop) => {
  const reviews = shop.state.of(reviewsSlice);

  // Stored reviews hold only the ids of their photos. The address is added for each request, so it
  // fits the origin under which the shop is asked now.
  const allReviews = (product: ProductRecord, asked: Asked): ShownReview[] => [
    ...(reviews.sent[product.code] ?? []).map((review) => ({
      ...review,
      photos: review.photos.map((id) => `${asked.origin}/medias/reviews/${id}`),
    })),
    ...firstReviews(product, asked),
  ];
  /** "ProductId:CODE,CODE" */
  const productsIn = (filter: unknown): ProductRecord[] =>
    textOf(filter)
      .replace(/^\w+:/, '')
      .split(',')
      .flatMap((code) => productOf(code) ?? []);

  type Query = { Querystring: Values };
  app.get<Query>('/data/products.json', async (request) => {
    shop.access.caller(request);
    const asked = askedFor(shop, request, '');
    return {
      Results: productsIn(request.query.filter).map((product) => ({
        Id: product.code,
        ReviewStatistics: reviewStatistics(allReviews(product, asked)),
      })),
    };
  });

  app.get<Query>('/data/reviews.json', async (request) => {
    shop.access.caller(request);
    // Filter has a capital letter here, unlike in the other two lists, and query names are
    // case-sensitive. Only the first product found is used.
    const [product] = productsIn(request.query.Filter);
    // Kept between 0 and 100: 500 becomes 100, -3 becomes 0, and a missing limit 10. TotalResults
    // still counts all reviews.
    const limit = Math.min(100, Math.max(0, numberOf(request.query.Limit) ?? 10));
    const found = product ? allReviews(product, askedFor(shop, request, '')) : [];
    return {
      Results: found.slice(0, limit).map((review) => reviewReply(review, product?.code ?? '')),
      TotalResults: found.length,
      Limit: limit,
    };
  });

  // The same figures as in the list of products, only nested differently.
  app.get<Query>('/data/statistics.json', async (request) => {
    shop.access.caller(request);
    const asked = askedFor(shop, request, '');
    return {
      Results: productsIn(request.query.filter).map((product) => ({
        ProductStatistics: {
          ProductId: product.code,
          ReviewStatistics: reviewStatistics(allReviews(product, asked)),
        },
      })),
    };
  });

  app.post<Query>('/data/submitreview.json', async (request) => {
    const account = shop.access.shopper(request);
    const { productId, user, rating, title, reviewtext, UserNickname, ...rest } = request.query;
    const product = productOf(textOf(productId));
    const refused = (code: string, message: string) => ({
      HasErrors: true,
      Errors: [{ Code: code, Message: message }],
      FormErrors: {},
    });
    if (!product) return refused('ERROR_PARAM_INVALID_SUBJECT_ID', 'Unknown product');
    // The token must belong to the account that sends the request, so a shopper cannot sign with
    // another's.
    if (textOf(user) !== reviewerToken(shop, account)) return refused('ERROR_PARAM_INVALID_USER', 'Invalid user token');
    const sent = reviews.sent[product.code] ?? [];
    if (sent.some(({ accountId }) => accountId === account.id)) {
      return refused('ERROR_DUPLICATE_SUBMISSION', 'Duplicate submission');
    }

    // A missing rating counts as 0 and so fails the check for 1 to 5.
    const stars = numberOf(rating) ?? 0;
    const text = textOf(reviewtext);
    // Each failed check adds a field and a passed one spreads false, which adds nothing. All
    // faults are thus reported together: a text of 5 characters with 6 stars gives both rating and
    // review.
    const fields = {
      ...(!(Number.isInteger(stars) && stars >= 1 && stars <= 5) && { rating: 'Choose 1 to 5 stars' }),
      ...(!textOf(title) && { title: 'A headline is required' }),
      ...(text.length < SHORTEST_REVIEW && { review: `Write at least ${SHORTEST_REVIEW} characters` }),
      ...(!textOf(UserNickname) && { usernickname: 'A public name is required' }),
    };
    if (Object.keys(fields).length > 0) {
      const FieldErrors = Object.fromEntries(Object.entries(fields).map(([field, Message]) => [field, { Message }]));
      return { HasErrors: true, Errors: [], FormErrors: { FieldErrors } };
    }
    // Only pictures that were uploaded here, whatever address the shop had then.
    const photos = Object.keys(rest)
      .filter((name) => name.startsWith('photourl_'))
      .map((name) => textOf(rest[name]).split('/').pop() ?? '')
      .filter((id) => Object.hasOwn(reviews.pictures, id));
    const review: SentReview = {
      id: `sent-${shop.access.secret()}`,
      accountId: account.id,
      nickname: textOf(UserNickname),
      rating: stars,
      title: textOf(title),
      text,
      recommended: stars >= 4,
      at: shop.now(),
      photos,
    };
    // Put in front to keep the newest first. The handler awaits nothing between the check for a
    // duplicate and this line, so two requests at once cannot both pass it.
    reviews.sent[product.code] = [review, ...sent];
    return { HasErrors: false, Errors: [], FormErrors: {}, SubmissionId: review.id };
  });

  app.post<{ Body: Values | undefined }>('/telhybris/v2/telvo/uploadBVMedia', async (request) => {
    shop.access.shopper(request);
    // Also takes a data address: its part up to the first comma is cut off, since only the rest is
    // Base64.
    const bytes = Buffer.from(textOf(request.body?.encodedImageString).replace(/^data:[^,]*,/, ''), 'base64');
    // Without an angle, rotate turns the picture as its EXIF data says; this must happen here,
    // because the WebP output no longer carries that data. The longer side is brought down to 600,
    // and smaller pictures keep their size. A failure while decoding becomes undefined and is
    // answered as a Failure.
    const picture = await sharp(bytes)
      .rotate()
      .resize(PICTURE_SIDE, PICTURE_SIDE, { fit: 'inside', withoutEnlargement: true })
      .webp()
      .toBuffer()
      .catch(() => undefined);
    if (!picture) return { status: 'Failure', message: 'This is no picture' };
    // Only word characters remain, so the id fits into an address as one part and can be cut out
    // again after the last slash.
    const id = `${shop.access.secret().replace(/\W/g, '')}.webp`;
    reviews.pictures[id] = picture.toString('base64');
    return { status: 'Success', url: `${askedFor(shop, request, '').origin}/medias/reviews/${id}` };
  });

  app.get<{ Params: { id: string } }>('/medias/reviews/:id', async (request, reply) => {
    const { id } = request.params;
    // Inherited names such as 'constructor' are not taken for pictures.
    const picture = Object.hasOwn(reviews.pictures, id) ? reviews.pictures[id] : undefined;
    if (!picture) throw notFound('picture', 'There is no such picture');
    // Each upload gets a new id and a stored picture is not replaced, so it can be cached for a
    // day.
    return reply
      .type('image/webp')
      .header('cache-control', 'public, max-age=86400')
      .send(Buffer.from(picture, 'base64'));
  });
};
