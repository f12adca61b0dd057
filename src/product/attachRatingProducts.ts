import type { ProductSummary } from './productSummary';
import { reviewService } from './reviewService';

type Rated = Partial<Pick<ProductSummary, 'code' | 'averageOverallRating' | 'totalReviewCount'>>;

/** Gives each record its rating and its number of reviews, with one request for all. The records themselves change. */
export async function attachRatingProducts<Product extends Rated>(products: Product[]): Promise<Product[]> {
  const codes = products.flatMap(({ code }) => code ?? []);
  const reply = await reviewService.fetchProductListingRatings(codes.join(','));
  const ratings = new Map(
    (reply && codes.length > 0 ? reply.Results : []).map(({ ProductStatistics: of }) => [
      of?.ProductId,
      of?.ReviewStatistics,
    ]),
  );
  for (const product of products) {
    const rating = product.code ? ratings.get(product.code) : undefined;
    product.averageOverallRating = rating?.AverageOverallRating ?? 0;
    product.totalReviewCount = rating?.TotalReviewCount ?? 0;
  }
  return products;
}
