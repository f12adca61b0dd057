import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { IMAGES } from '@/platform/images';
import { Link } from '@/ui/Link';
import { Text } from '@/ui/Text';
import { colours, TOUCH_TARGET } from '@/ui/theme';
import type { ProductRatingReply, ProductReviewsReply } from '@/product/reviewRecords';
import { Divider, InformationCard, SpacedRow } from '../productWidgets';
import { Review } from './Review';
import { ReviewSummary } from './ReviewSummary';

interface ProductReviewsProps {
  /** Null after a failure. */
  productReviews?: ProductReviewsReply | null;
  productRating?: ProductRatingReply | null;
  isLoadingReviews: boolean;
  onLoadMoreReviews: () => void;
  onWriteReview: () => void;
}

/** Of rating and reviews, whichever is there is shown. */
export function ProductReviews({
  productReviews,
  productRating,
  isLoadingReviews,
  onLoadMoreReviews,
  onWriteReview,
}: ProductReviewsProps) {
  const statistics = productRating?.Results?.[0]?.ReviewStatistics;
  const { Results: reviews, TotalResults: total = 0, Limit: limit = 0 } = productReviews ?? {};
  const hasReviews = (statistics?.AverageOverallRating ?? 0) > 0 || total > 0;
  return (
    <View style={styles.section}>
      <SpacedRow style={styles.heading}>
        <Text role="heading" style={styles.title}>
          Product Reviews
        </Text>
        <Link onPress={onWriteReview} style={styles.write}>
          <Text style={styles.writeText}>Write a review</Text>
        </Link>
      </SpacedRow>
      {hasReviews ? (
        <>
          <InformationCard
            heading="See what others said about this item."
            body="Read reviews about this product below or add your review to help us improve our product range."
            image={IMAGES.PRODUCT.REVIEWS}
          />
          {/* Without an answer, nobody knows what the average is. */}
          {productRating && (
            <ReviewSummary
              score={statistics?.AverageOverallRating}
              reviews={statistics?.TotalReviewCount}
              recommends={statistics?.RecommendCount}
              scoreDistribution={statistics?.RatingDistribution}
            />
          )}
          <Divider />
          {reviews?.map(({ UserNickname, SubmissionTime, ReviewText, Rating, Photos }, index) => (
            <Review
              key={index}
              user={UserNickname}
              date={dateText(SubmissionTime)}
              review={ReviewText}
              score={Rating}
              images={Photos}
            />
          ))}
          {isLoadingReviews ? (
            <ActivityIndicator size="small" color={colours.text} style={styles.more} />
          ) : (
            total > limit && (
              <Pressable onPress={onLoadMoreReviews} role="button" style={styles.more}>
                <Text weight="700" style={styles.moreText}>
                  Load more reviews
                </Text>
              </Pressable>
            )
          )}
        </>
      ) : (
        <InformationCard
          heading="Want to let others know your thoughts?"
          body="Be the first to review this product."
          image={IMAGES.PRODUCT.REVIEWS}
        />
      )}
    </View>
  );
}

function dateText(time: string | undefined): string {
  const date = new Date(time ?? Number.NaN);
  return Number.isNaN(date.getTime()) ? '' : `${date.getDate()}/${date.getMonth() + 1}/${date.getFullYear()}`;
}

const styles = StyleSheet.create({
  section: { paddingHorizontal: 20, paddingBottom: 20, backgroundColor: colours.surface },
  heading: { marginBottom: 6 },
  title: { fontSize: 18, color: colours.text },
  write: { height: TOUCH_TARGET, justifyContent: 'center' },
  writeText: { fontSize: 12, color: colours.link, textDecorationLine: 'underline' },
  more: { height: TOUCH_TARGET, alignItems: 'center', justifyContent: 'center' },
  moreText: { fontSize: 14, color: colours.link },
});
