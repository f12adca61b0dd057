import type { ProductRecord } from '../records';
import { type ReviewRecord, reviewsOf } from '../reviews';
import { type Asked, pictureAddress } from './common';

// Reviews as the ratings service tells them.

const DAY = 86_400_000;

/** What the service counts, of the first reviews and of those that came in since. */
export function reviewStatistics(ratings: readonly { rating: number; recommended: boolean }[]) {
  const sum = ratings.reduce((total, { rating }) => total + rating, 0);
  return {
    AverageOverallRating: ratings.length ? Math.round((sum / ratings.length) * 100) / 100 : 0,
    TotalReviewCount: ratings.length,
    RecommendCount: ratings.filter(({ recommended }) => recommended).length,
    // Stars that nobody gave are left out.
    RatingDistribution: [1, 2, 3, 4, 5].flatMap((value) => {
      const count = ratings.filter(({ rating }) => rating === value).length;
      return count ? [{ RatingValue: value, Count: count }] : [];
    }),
  };
}

function reviewRecord(review: ReviewRecord, product: ProductRecord, { now, origin }: Asked) {
  const views = (['scene', 'close', 'front'] as const).slice(0, product.picture ? review.photos : 0);
  return {
    Id: review.id,
    ProductId: product.code,
    UserNickname: review.nickname,
    SubmissionTime: new Date(now - review.daysAgo * DAY).toISOString(),
    Title: review.title,
    ReviewText: review.text,
    Rating: review.rating,
    IsRecommended: review.recommended,
    Photos: views.map((view) => ({ Sizes: { normal: { Url: pictureAddress(origin, product, view, 360) } } })),
  };
}

/** Newest first. */
export const reviewRecords = (product: ProductRecord, asked: Asked) =>
  reviewsOf(product).map((review) => reviewRecord(review, product, asked));
