import type { ProductRecord } from '../records';
import { reviewsOf } from '../reviews';
import { type Asked, pictureAddress } from './common';

// Reviews as the ratings service tells them.

const DAY = 86_400_000;

/** A review, whether it was there from the start or came in later. */
export interface ShownReview {
  id: string;
  nickname: string;
  rating: number;
  title: string;
  text: string;
  recommended: boolean;
  /** Milliseconds since the epoch. */
  at: number;
  /** Addresses of its pictures. */
  photos: string[];
}

/** The reviews that a product has from the start, newest first. */
export function firstReviews(product: ProductRecord, { now, origin }: Asked): ShownReview[] {
  return reviewsOf(product).map(({ daysAgo, photos, ...review }) => ({
    ...review,
    at: now - daysAgo * DAY,
    photos: (['scene', 'close', 'front'] as const)
      .slice(0, product.picture ? photos : 0)
      .map((view) => pictureAddress(origin, product, view, 360)),
  }));
}

export function reviewReply(review: ShownReview, productCode: string) {
  return {
    Id: review.id,
    ProductId: productCode,
    UserNickname: review.nickname,
    SubmissionTime: new Date(review.at).toISOString(),
    Title: review.title,
    ReviewText: review.text,
    Rating: review.rating,
    IsRecommended: review.recommended,
    Photos: review.photos.map((url) => ({ Sizes: { normal: { Url: url } } })),
  };
}

export function reviewStatistics(reviews: readonly Pick<ShownReview, 'rating' | 'recommended'>[]) {
  const sum = reviews.reduce((total, { rating }) => total + rating, 0);
  return {
    AverageOverallRating: reviews.length ? Math.round((sum / reviews.length) * 100) / 100 : 0,
    TotalReviewCount: reviews.length,
    RecommendCount: reviews.filter(({ recommended }) => recommended).length,
    // Stars that nobody gave are left out.
    RatingDistribution: [1, 2, 3, 4, 5].flatMap((value) => {
      const count = reviews.filter(({ rating }) => rating === value).length;
      return count ? [{ RatingValue: value, Count: count }] : [];
    }),
  };
}
