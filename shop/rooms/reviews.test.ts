/*
 * Takes a review through its whole life against a running shop: token, picture, refusals,
 * acceptance and the lists that show it. The order matters, because the picture's address goes
 * into the review, and the refusals must come before the accepted one, after which this shopper
 * can send no other for the product.
 */
import sharp from 'sharp';
import { specialCode } from '../range/specialCases';
import { createShop } from '../server';
import { headersOf } from '../testCaller';

const shop = createShop();
afterAll(() => shop.close());

it('takes one signed review of a shopper for each product, with its pictures, and shows it first', async () => {
  const guest = await headersOf(shop);
  const shopper = await headersOf(shop, 'shopper@telvo.example');
  const code = specialCode('oneReview');
  const get = async (url: string, headers = guest) => (await shop.inject({ url, headers })).json();

  // The guest is the default caller, and gets the product without a token.
  expect(await get(`/telhybris/v2/telvo/products/${code}`)).not.toHaveProperty('bvUserToken');
  const { bvUserToken } = await get(`/telhybris/v2/telvo/products/${code}`, shopper);

  const bytes = await sharp({ create: { width: 900, height: 300, channels: 3, background: 'red' } })
    .png()
    .toBuffer();
  const upload = async (encodedImageString: string) =>
    (
      await shop.inject({
        method: 'POST',
        url: '/telhybris/v2/telvo/uploadBVMedia',
        payload: { encodedImageString },
        headers: shopper,
      })
    ).json();
  expect((await upload('bm8gcGljdHVyZQ==')).status).toBe('Failure');
  const { url } = await upload(bytes.toString('base64'));

  // A valid review unless a field is overridden, so each refusal below has just the causes it
  // names.
  const send = async (changed: Record<string, string>, headers = shopper) => {
    const review = {
      productId: code,
      user: bvUserToken,
      rating: '4',
      title: 'Good cheese',
      reviewtext: 'It melts well and the children like it, what more could I ask for?',
      UserNickname: 'Cheesy',
      photourl_1: url,
      photourl_2: 'https://elsewhere.example/spy.gif',
      ...changed,
    };
    const query = new URLSearchParams(review);
    return shop.inject({ method: 'POST', url: `/data/submitreview.json?${query}`, headers });
  };
  expect((await send({}, guest)).statusCode).toBe(403);
  expect((await send({ user: 'somebody' })).json()).toMatchObject({ HasErrors: true });
  // Five characters and six stars: both faults must come back in one reply.
  expect((await send({ reviewtext: 'Short', rating: '6' })).json()).toMatchObject({
    HasErrors: true,
    FormErrors: { FieldErrors: { review: {}, rating: {} } },
  });
  expect((await send({})).json()).toMatchObject({ HasErrors: false, Errors: [], FormErrors: {} });
  expect((await send({})).json().Errors[0].Code).toBe('ERROR_DUPLICATE_SUBMISSION');

  const { Results, TotalResults } = await get(`/data/reviews.json?Filter=ProductId:${code}&Limit=1`);
  // One review in the page, but two in total: the one just sent and the one that the product had
  // before.
  expect([Results.length, TotalResults]).toEqual([1, 2]);
  // The list of photos must match in length too, which shows that the second, foreign address was
  // dropped.
  expect(Results[0]).toMatchObject({
    UserNickname: 'Cheesy',
    Rating: 4,
    Photos: [{ Sizes: { normal: { Url: url } } }],
  });
  const photo = await shop.inject(new URL(url).pathname);
  // 900 by 300 fits into a square of 600 at two thirds of its size.
  expect(await sharp(photo.rawPayload).metadata()).toMatchObject({ format: 'webp', width: 600, height: 200 });
  const { Results: listed } = await get(`/data/statistics.json?filter=productid:${code},unknown`);
  // The unknown code leaves no entry behind.
  expect(listed).toMatchObject([{ ProductStatistics: { ProductId: code, ReviewStatistics: { TotalReviewCount: 2 } } }]);
});
