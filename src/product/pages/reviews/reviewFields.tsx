import { useEffect, type ReactNode } from 'react';
import { type Control, useController, type UseControllerProps } from 'react-hook-form';
import { Pressable, StyleSheet, TextInput, View } from 'react-native';
import type { PickedImage } from '@/platform/device/pictureRecords';
import { Logger } from '@/platform/log/logger';
import { DefaultImage } from '@/ui/DefaultImage';
import { Icons } from '@/ui/icons/Icons';
import { faceOf, Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';

export interface ReviewTexts {
  headline: string;
  review: string;
  publicName: string;
}

const MOST_PICTURES = 5;

/** A server's message is not always the text that it should be. */
export function FieldError({ errorMessage = '' }: { errorMessage?: unknown }) {
  const isText = typeof errorMessage === 'string';
  useEffect(() => {
    if (isText) return;
    Logger.warn('Review form invalid field error', { message: 'Field error message is not a string', errorMessage });
  }, [isText, errorMessage]);
  return (
    <Text weight="700" role="alert" style={styles.error}>
      {isText ? errorMessage : 'Field is invalid'}
    </Text>
  );
}

interface ReviewFieldProps {
  control: Control<ReviewTexts>;
  name: keyof ReviewTexts;
  title: string;
  hint?: string;
  placeholder: string;
  maxLength: number;
  rules: UseControllerProps<ReviewTexts>['rules'];
  /** A field of four lines that counts what is typed. */
  isLong?: boolean;
  /** What the server had against the text. */
  refusal?: { Message?: string };
}

export function ReviewField({
  control,
  name,
  title,
  hint,
  placeholder,
  maxLength,
  rules,
  isLong = false,
  refusal,
}: ReviewFieldProps) {
  const { field, fieldState } = useController({ control, name, rules });
  const { value, onChange, onBlur, ref } = field;
  return (
    <View>
      <View style={styles.titleRow}>
        <Title>{title}</Title>
        {isLong && (
          <Text style={styles.counter}>
            {value.length}/{maxLength}
          </Text>
        )}
      </View>
      {!!hint && <Text style={styles.hint}>{hint}</Text>}
      <TextInput
        ref={ref}
        value={value}
        onChangeText={onChange}
        onBlur={onBlur}
        placeholder={placeholder}
        placeholderTextColor={colours.textMuted}
        aria-label={title}
        maxLength={maxLength}
        multiline={isLong}
        numberOfLines={isLong ? 4 : 1}
        allowFontScaling={false}
        style={[styles.input, isLong && styles.longInput]}
      />
      {refusal && <FieldError errorMessage={refusal.Message} />}
      {fieldState.error && <FieldError errorMessage={fieldState.error.message} />}
    </View>
  );
}

export const Title = ({ children }: { children: ReactNode }) => (
  <Text weight="700" style={styles.title}>
    {children}
  </Text>
);

export function StarRating({ rating, onRate }: { rating: number; onRate: (rating: number) => void }) {
  return (
    <View role="radiogroup" aria-label="Overall rating" style={styles.stars}>
      {[1, 2, 3, 4, 5].map((stars) => {
        const Star = stars <= rating ? Icons.RatingStarFilled : Icons.RatingStarEmpty;
        return (
          <Pressable
            key={stars}
            onPress={() => onRate(stars)}
            role="radio"
            aria-checked={stars === rating}
            aria-label={stars === 1 ? '1 star' : `${stars} stars`}
            style={styles.star}
          >
            <Star width={42} height={42} />
          </Pressable>
        );
      })}
    </View>
  );
}

interface ReviewPicturesProps {
  pictures: readonly PickedImage[];
  onAdd: () => void;
  onRemove: (position: number) => void;
}

export function ReviewPictures({ pictures, onAdd, onRemove }: ReviewPicturesProps) {
  return (
    <View>
      <Title>
        Images {pictures.length}/{MOST_PICTURES}
      </Title>
      <View style={styles.pictures}>
        {pictures.map(
          ({ uri }, position) =>
            !!uri && (
              <View key={uri}>
                <DefaultImage source={{ uri }} style={styles.picture} />
                <Pressable
                  onPress={() => onRemove(position)}
                  role="button"
                  aria-label={`Remove image ${position + 1}`}
                  hitSlop={10}
                  style={styles.remove}
                >
                  <Icons.TrashEmpty width={16} height={16} />
                </Pressable>
              </View>
            ),
        )}
        {pictures.length < MOST_PICTURES && (
          <Pressable onPress={onAdd} role="button" aria-label="Add an image" style={[styles.picture, styles.add]}>
            <Icons.MathPlus />
          </Pressable>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  titleRow: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between' },
  title: { fontSize: textSizes.title, lineHeight: 24, color: colours.text },
  counter: { fontSize: textSizes.small, lineHeight: 16, color: colours.textMuted },
  hint: { fontSize: textSizes.small, lineHeight: 18, color: colours.textMuted },
  input: {
    minHeight: 44,
    marginTop: spacing.s,
    paddingHorizontal: spacing.m,
    paddingVertical: 10,
    borderRadius: radii.m,
    backgroundColor: '#F6F7F8',
    fontFamily: faceOf(),
    // Phone browsers zoom in on a field with smaller text.
    fontSize: 16,
    color: colours.text,
  },
  longInput: { height: 4 * 22 + 20, lineHeight: 22, textAlignVertical: 'top' },
  error: { marginTop: spacing.xs, fontSize: 14, lineHeight: 20, color: colours.error },
  stars: {
    flexDirection: 'row',
    justifyContent: 'space-around',
    marginTop: spacing.s,
    padding: spacing.m,
    borderRadius: radii.m,
    backgroundColor: '#E8F3FF',
  },
  star: { padding: spacing.xs },
  pictures: { flexDirection: 'row', gap: spacing.s, marginTop: spacing.s },
  picture: { width: 60, height: 60, borderRadius: radii.m },
  remove: {
    position: 'absolute',
    top: -6,
    right: -6,
    padding: spacing.xs,
    borderRadius: radii.round,
    backgroundColor: colours.surface,
    boxShadow: '0 1px 4px rgba(0, 0, 0, 0.3)',
  },
  add: { alignItems: 'center', justifyContent: 'center', backgroundColor: '#F6F7F8' },
});
