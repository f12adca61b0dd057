import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext, useEffect, useRef, useState } from 'react';
import { useForm } from 'react-hook-form';
import { ScrollView, StyleSheet, View } from 'react-native';
import { navigateToSignIn, type PageProps } from '@/navigation/navigation';
import { negativeJourneyService } from '@/navigation/negativeJourney';
import { closePages } from '@/navigation/pageSteps';
import { UserContext } from '@/account/UserContext';
import { userService } from '@/account/userService';
import { TandCReview } from '@/help/TandCReview';
import { authInstance } from '@/platform/api/clients';
import { fileNameOf, type PickedImage } from '@/platform/device/pictureRecords';
import { pictures as phonePictures } from '@/platform/device/pictures';
import { Logger } from '@/platform/log/logger';
import { useAppSize } from '@/ui/appSize';
import { Button } from '@/ui/Button';
import { dialogPopupService } from '@/ui/dialog/dialogPopupService';
import { Icons } from '@/ui/icons/Icons';
import { KeyboardRoom } from '@/ui/form/KeyboardRoom';
import { Modal } from '@/ui/Modal';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';
import { toastService } from '@/ui/toast/toastService';
import { productService } from '@/product/productService';
import type { BffItem, CommerceProduct } from '@/product/records';
import { reviewRefusal } from '@/product/reviewOutcome';
import type { ReviewSubmissionReply } from '@/product/reviewRecords';
import { reviewService } from '@/product/reviewService';
import { tellTrouble } from '../dealMessages';
import { FieldError, ReviewField, ReviewPictures, type ReviewTexts, StarRating, Title } from './reviewFields';
import { useParametersCount } from '@/navigation/useParametersCount';

export interface ReviewFormParams {
  product: CommerceProduct | BffItem | undefined;
  /** Keeps what was entered so far with the page that opened the form. */
  setValues: (values: ReviewTexts, images: PickedImage[], score: number) => void;
  initialHeadline: string;
  initialReviewBody: string;
  initialPublicName: string;
  initialImages: PickedImage[];
  initialScore: number;
}

declare module '@/navigation/routes' {
  interface RouteParams {
    ReviewForm: ReviewFormParams;
  }
}

const CLOSES_AFTER_MS = 500;
const TRIES_AGAIN_AFTER_MS = 5000;
const REQUIRED = 'This field is required';

/** A shopper's own review of a product. */
export default function ReviewForm({ route, navigation }: PageProps<'ReviewForm'>) {
  // Opened again for another product, the form begins anew.
  return <Form key={useParametersCount(route.params)} params={route.params} navigation={navigation} />;
}

interface FormProps extends Pick<PageProps<'ReviewForm'>, 'navigation'> {
  params: ReviewFormParams;
}

function Form({ params, navigation }: FormProps) {
  const { product: given, setValues } = params;
  const { control, handleSubmit, getValues, formState } = useForm<ReviewTexts>({
    mode: 'onChange',
    defaultValues: {
      headline: params.initialHeadline,
      review: params.initialReviewBody,
      publicName: params.initialPublicName,
    },
  });
  const [rating, setRating] = useState(params.initialScore);
  const [pictures, setPictures] = useState<readonly PickedImage[]>(params.initialImages);
  /** The commerce record, with the token that signs this shopper's reviews. */
  const [product, setProduct] = useState<CommerceProduct>();
  const [lastReply, setLastReply] = useState<ReviewSubmissionReply>();
  const [isSubmitting, setSubmitting] = useState(false);
  const isSent = useRef(false);
  const [showsTerms, setShowsTerms] = useState(false);
  const { width } = useAppSize();
  const { user } = useContext(UserContext);

  const findProduct = useCallback(() => signedProduct(given).then((found) => found && setProduct(found)), [given]);

  useFocusEffect(
    useCallback(() => {
      if (authInstance.isGuest) return navigateToSignIn({ isPage: true });
      void userService.fetchUserInfo();
      void findProduct();
    }, [findProduct]),
  );

  const isFilled = formState.isValid && rating >= 1 && rating <= 5;
  const isReady = isFilled && !!product?.bvUserToken;
  const isProductMissing = isFilled && !product;
  useEffect(() => {
    // The first attempt has failed: nobody should have written a review that can't be sent.
    if (!isProductMissing || authInstance.isGuest) return undefined;
    void findProduct();
    const attempts = setInterval(() => void findProduct(), TRIES_AGAIN_AFTER_MS);
    return () => clearInterval(attempts);
  }, [isProductMissing, findProduct]);

  const addPicture = async () => {
    const picked = await phonePictures.pickPicture({ allowsCropping: false, quality: 1 }).catch(tellTrouble);
    if (!picked) return;
    setPictures((kept) => (kept.some(({ uri }) => uri === picked.uri) ? kept : [...kept, picked]));
  };

  const removePicture = (position: number) =>
    dialogPopupService.showDialog({
      title: 'Are you sure you want to remove the attached image?',
      message: '',
      primaryText: 'Yes',
      primaryAction: () => setPictures((kept) => kept.filter((_, place) => place !== position)),
      secondaryText: 'Cancel',
      secondaryAction: () => undefined,
      onClose: () => undefined,
    });

  const openTerms = () => {
    setValues(getValues(), [...pictures], rating);
    setShowsTerms(true);
  };

  const submit = async ({ headline, review, publicName }: ReviewTexts) => {
    // A second press may come before the button is drawn busy.
    if (!product?.bvUserToken || isSent.current) return;
    isSent.current = true;
    setSubmitting(true);
    const isAccepted = await send(async () =>
      reviewService.postReview(
        user?.uid ?? '',
        product.code,
        publicName,
        rating,
        review,
        headline,
        product.bvUserToken ?? '',
        await addressesOf(pictures),
      ),
    );
    if (isAccepted) {
      setTimeout(() => closePages(navigation), CLOSES_AFTER_MS);
      return;
    }
    isSent.current = false;
    setSubmitting(false);
  };

  const send = async (post: () => Promise<ReviewSubmissionReply>): Promise<boolean> => {
    let reply: ReviewSubmissionReply;
    try {
      reply = await post();
    } catch (error) {
      toastSubmission(false);
      Logger.error('Review submission', error);
      return false;
    }
    setLastReply(reply);
    const message = reviewRefusal(reply);
    if (message === undefined) {
      toastSubmission(true);
      return true;
    }
    negativeJourneyService.showError({
      type: 'popup',
      title: 'Failed to submit review',
      message,
      primaryText: 'Ok',
      primaryAction: negativeJourneyService.clearError,
    });
    const { HasErrors, Errors, FormErrors } = reply;
    Logger.error('Review submission', { HasErrors, Errors, FormErrors });
    return false;
  };

  const refusals = lastReply?.FormErrors?.FieldErrors;
  return (
    <KeyboardRoom style={styles.page}>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        automaticallyAdjustKeyboardInsets
        contentContainerStyle={styles.fields}
      >
        <View>
          <Title>Overall rating*</Title>
          <StarRating rating={rating} onRate={setRating} />
          {refusals?.rating && <FieldError errorMessage={refusals.rating.Message} />}
        </View>
        <ReviewField
          control={control}
          name="headline"
          title="Add a headline*"
          placeholder="What’s most important to know?"
          maxLength={50}
          rules={{ required: REQUIRED }}
          refusal={refusals?.title}
        />
        <ReviewField
          control={control}
          name="review"
          title="Add a written review*"
          placeholder="I really enjoyed this product because..."
          maxLength={600}
          rules={{
            required: REQUIRED,
            minLength: { value: 50, message: 'Your review should contain a minimum of 50 characters' },
          }}
          isLong
          refusal={refusals?.review}
        />
        <ReviewPictures pictures={pictures} onAdd={() => void addPicture()} onRemove={removePicture} />
        <ReviewField
          control={control}
          name="publicName"
          title="Choose your public name*"
          hint="(This is how you'll appear to other customers)"
          placeholder="Public name"
          maxLength={24}
          rules={{ required: REQUIRED }}
          refusal={refusals?.usernickname}
        />
        <View style={styles.terms}>
          <Text style={styles.agreeing}>By submitting the review you are agreeing to our</Text>
          <Button look="text" text="Terms & Conditions" onPress={openTerms} textStyle={styles.termsLink} />
        </View>
      </ScrollView>
      <View style={styles.footer}>
        <Button look="outlined" text="Cancel" onPress={() => closePages(navigation)} style={styles.cancel} />
        <Button
          text="Submit review"
          disabled={!isReady}
          busy={isSubmitting}
          onPress={() => void handleSubmit(submit)()}
          style={styles.submit}
        />
      </View>
      <Modal
        aria-label="Terms and conditions"
        visible={showsTerms}
        animationType="slide"
        onRequestClose={() => setShowsTerms(false)}
      >
        <View style={[styles.modal, { width }]}>
          <TandCReview closeModal={() => setShowsTerms(false)} />
        </View>
      </Modal>
    </KeyboardRoom>
  );
}

/** The commerce record; undefined when it can't be had, of which the product service has logged the reason. */
async function signedProduct(given: ReviewFormParams['product']): Promise<CommerceProduct | undefined> {
  if (given && 'bvUserToken' in given && given.bvUserToken) return given;
  const code = given && ('itemDetails' in given ? given.itemDetails.itemInfo.code : given.code);
  return productService.getProduct(code ?? '').catch(() => undefined);
}

/** Where the uploaded pictures lie. A review without its pictures is better than none. */
async function addressesOf(pictures: readonly PickedImage[]): Promise<string[]> {
  const uploads = pictures.flatMap(({ uri, base64 = '' }) =>
    uri ? [{ imageData: base64, fileName: fileNameOf({ uri }), mimeType: 'image/jpeg' }] : [],
  );
  if (uploads.length === 0) return [];
  const stored = await reviewService.uploadImages(uploads).catch(() => []);
  return stored.map(({ url }) => url).filter(Boolean);
}

function toastSubmission(isAccepted: boolean) {
  toastService.notify({
    text: isAccepted ? 'Review successfully submitted' : 'Failed to submit review',
    icon: isAccepted ? (
      <Icons.CheckO width={48} height={48} color={colours.selected} />
    ) : (
      <Icons.Close width={48} height={48} color="red" />
    ),
    minorPadding: false,
    hapticSuccess: isAccepted,
  });
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.surface },
  fields: { gap: spacing.xl, padding: spacing.l, paddingBottom: spacing.xxl },
  terms: { alignItems: 'center' },
  agreeing: { fontSize: textSizes.small, lineHeight: 18, color: colours.text },
  termsLink: { fontSize: textSizes.small, textDecorationLine: 'underline' },
  footer: {
    flexDirection: 'row',
    gap: spacing.m,
    padding: spacing.l,
    backgroundColor: colours.surface,
    boxShadow: '0 -2px 8px rgba(0, 0, 0, 0.08)',
  },
  cancel: { paddingHorizontal: spacing.xl, borderRadius: radii.m },
  submit: { flex: 1, borderRadius: radii.m },
  modal: { flex: 1, alignSelf: 'center' },
});
