export interface ReviewStatistics {
  /** 0 to 5, with a fraction. */
  AverageOverallRating?: number;
  TotalReviewCount?: number;
  RecommendCount?: number;
  /** A number of stars that nobody gave may be missing. */
  RatingDistribution?: { RatingValue: number; Count: number }[];
}

export interface ProductRatingReply {
  Results?: { ReviewStatistics?: ReviewStatistics }[];
}

export interface ProductReview {
  UserNickname?: string;
  SubmissionTime?: string;
  ReviewText?: string;
  Rating?: number;
  Photos?: { Sizes?: { normal?: { Url?: string } } }[];
}

export interface ProductReviewsReply {
  /** The newest first. */
  Results?: ProductReview[];
  TotalResults?: number;
  Limit?: number;
}

export interface ListingRatingsReply {
  Results: {
    ProductStatistics?: {
      ProductId: string;
      ReviewStatistics?: Pick<ReviewStatistics, 'AverageOverallRating' | 'TotalReviewCount'>;
    };
  }[];
}

/** A refused review comes as a reply too: it has errors, or lacks one of the two lists. */
export interface ReviewSubmissionReply {
  HasErrors?: boolean;
  Errors?: { Code?: string; Message?: string }[];
  FormErrors?: {
    FieldErrors?: Partial<Record<'rating' | 'title' | 'review' | 'usernickname', { Message?: string }>>;
  };
}

export interface ReviewImageUpload {
  /** Base64. */
  imageData: string;
  fileName: string;
  mimeType: string;
}

export interface ReviewMediaUploadReply {
  status: string;
  url: string;
}
