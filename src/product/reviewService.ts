import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { authInstance } from '@/platform/api/clients';
import { httpFailureOf } from '@/platform/api/failure';
import { CONFIG } from '@/platform/config';
import { Logger } from '@/platform/log/logger';
import { SETTINGS } from '@/platform/settings';
import type {
  ListingRatingsReply,
  ProductRatingReply,
  ProductReviewsReply,
  ReviewImageUpload,
  ReviewMediaUploadReply,
  ReviewSubmissionReply,
} from './reviewRecords';

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    product_review: Pick<ReviewSubmissionReply, 'HasErrors' | 'Errors' | 'FormErrors'>;
  }
}

const API_VERSION = 5.4;

/** The local shop stands in for the production web shop too, and is not it. */
const isProductionShop = () => CONFIG.baseURL === SETTINGS.webShopUrl && SETTINGS.webShopUrl !== SETTINGS.shopUrl;

const accessKey = () => (CONFIG.base === 'PROD' || isProductionShop() ? SETTINGS.reviewsKey : SETTINGS.reviewsTestKey);

/** Ratings, reviews and their pictures. The ratings service spells its parameters differently from call to call. */
export class ReviewService {
  private readonly _httpClient = authInstance.httpClient;
  private readonly _token1 = accessKey();

  fetchProductRating(productCode: string): Promise<ProductRatingReply> {
    return this.load('products', { filter: `id:${productCode}`, stats: 'reviews' }, 'Failed to fetch product rating:');
  }

  fetchProductReviews(productCode: string, limit = 3): Promise<ProductReviewsReply> {
    return this.load(
      'reviews',
      { Filter: `ProductId:${productCode}`, Sort: 'SubmissionTime:desc', Limit: limit },
      'Failed to fetch product reviews:',
    );
  }

  /** `productCodes` is a list joined by ",". */
  fetchProductListingRatings(productCodes: string): Promise<ListingRatingsReply | undefined> {
    return this.load(
      'statistics',
      { filter: `productid:${productCodes}`, stats: 'Reviews' },
      'Failed to fetch product listing ratings:',
      'Failed to fetch product listing ratings',
    );
  }

  /** Settles with a refusal too: the caller reads it from the reply. */
  async postReview(
    email: string,
    productCode: string,
    nickname: string,
    rating: number,
    text: string,
    title: string,
    reviewerToken: string,
    pictures: readonly string[],
  ): Promise<ReviewSubmissionReply> {
    const params = {
      apiversion: API_VERSION,
      passkey: this._token1,
      action: 'submit',
      agreedtotermsandconditions: true,
      UserEmail: email,
      productId: productCode,
      user: reviewerToken,
      rating,
      title,
      reviewtext: text,
      UserNickname: nickname,
      ...Object.fromEntries(pictures.map((address, index) => [`photourl_${index + 1}`, address])),
    };
    try {
      const { data } = await this._httpClient.post<ReviewSubmissionReply>('/data/submitreview.json', undefined, {
        params,
        sendOnce: true,
      });
      // The reply may repeat who wrote the review; analytics hear only how it went.
      const { HasErrors, Errors, FormErrors } = data;
      firebaseAnalytics.logEvent('product_review', { HasErrors, Errors, FormErrors });
      return data;
    } catch (error) {
      Logger.error('Failed to submit review:', error);
      throw error;
    }
  }

  /** The pictures that were stored; a failed upload fails them all. */
  async uploadImages(images: readonly ReviewImageUpload[]): Promise<ReviewMediaUploadReply[]> {
    try {
      const replies = await Promise.all(
        images.map(({ imageData, mimeType, fileName }) =>
          this._httpClient.post<ReviewMediaUploadReply | undefined>('telhybris/v2/telvo/uploadBVMedia', {
            encodedImageString: imageData,
            mimeType,
            realFileName: fileName,
          }),
        ),
      );
      return replies.flatMap(({ data }) => (data?.status === 'Success' ? [data] : []));
    } catch (error) {
      Logger.error('Failed to upload image:', error);
      throw error;
    }
  }

  private async load<Reply>(
    what: string,
    params: Record<string, string | number>,
    failure: string,
    refusal = `${failure} API error`,
  ): Promise<Reply> {
    try {
      const { data } = await this._httpClient.get<Reply>(`/data/${what}.json`, {
        params: { apiversion: API_VERSION, passkey: this._token1, ...params },
      });
      return data;
    } catch (error) {
      if (httpFailureOf(error)?.response) Logger.error(refusal);
      else Logger.error(failure, error);
      throw error;
    }
  }
}

export const reviewService = new ReviewService();
