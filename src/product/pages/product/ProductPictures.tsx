import { useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { usePageTitle } from '@/navigation/usePageTitle';
import { useAppSize } from '@/ui/appSize';
import { DefaultImage } from '@/ui/DefaultImage';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import type { BffImage, ProductImage } from '@/product/records';

export function ProductHeader({ productName }: { productName: string }) {
  usePageTitle(productName);
  return (
    <View style={styles.header}>
      <Text role="heading" style={styles.name}>
        {productName}
      </Text>
    </View>
  );
}

interface Slide {
  key: string;
  uri?: string;
  onPress?: () => void;
}

export function ProductCarouselNew({
  images,
  onPressImage,
}: {
  images: readonly (BffImage | undefined)[];
  onPressImage: (image: BffImage) => void;
}) {
  const slides = images.map((image, index) => ({
    key: `${image?.medium}-${index}`,
    uri: image?.medium,
    onPress: image && (() => onPressImage(image)),
  }));
  return <Pictures slides={slides} />;
}

export function ProductCarousel({
  images,
  onPressImage,
}: {
  images: readonly ProductImage[];
  onPressImage: (image: ProductImage) => void;
}) {
  const slides = images.map((image, index) => ({
    key: `${image.format}-${index}-${image.url}`,
    uri: image.url,
    onPress: () => onPressImage(image),
  }));
  return <Pictures slides={slides} />;
}

const NO_IMAGE: Slide[] = [{ key: 'no-image' }];

/** One picture at a time. Those that the shopper has not come near are not loaded. */
function Pictures({ slides }: { slides: readonly Slide[] }) {
  const { width } = useAppSize();
  const [index, setIndex] = useState(0);
  const [furthest, setFurthest] = useState(0);
  const pager = useRef<ScrollView>(null);
  const shown = slides.length > 0 ? slides : NO_IMAGE;
  const follow = (offset: number) => {
    const next = Math.min(Math.max(Math.round(offset / width), 0), shown.length - 1);
    setIndex(next);
    setFurthest((before) => Math.max(before, next));
  };
  return (
    <View style={styles.pager}>
      <ScrollView
        ref={pager}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={50}
        onScroll={({ nativeEvent }) => follow(nativeEvent.contentOffset.x)}
      >
        {shown.map(({ key, uri, onPress }, place) => (
          <Pressable
            key={key}
            onPress={onPress}
            disabled={!onPress}
            role={onPress && 'button'}
            aria-label={onPress && `Picture ${place + 1} of ${shown.length}`}
            style={[styles.slide, { width }]}
          >
            {place <= furthest + 1 && (
              <DefaultImage source={{ uri: uri ?? '' }} style={styles.picture} contentFit="contain" />
            )}
          </Pressable>
        ))}
      </ScrollView>
      <CarouselPagination
        index={index}
        count={shown.length}
        onPress={(place) => {
          setFurthest((before) => Math.max(before, place));
          pager.current?.scrollTo({ x: place * width, animated: true });
        }}
      />
    </View>
  );
}

/** A mouse can't swipe: it has the marks. */
function CarouselPagination({
  index,
  count,
  onPress,
}: {
  index: number;
  count: number;
  onPress: (place: number) => void;
}) {
  if (count <= 1) return null;
  return (
    <View style={styles.marks}>
      {Array.from({ length: count }, (_, place) => (
        <Pressable
          key={place}
          onPress={() => onPress(place)}
          role="button"
          aria-label={`Show picture ${place + 1}`}
          style={styles.mark}
        >
          <View style={[styles.dot, place === index && styles.activeDot]} />
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    width: '100%',
    minHeight: 50,
    justifyContent: 'center',
    paddingHorizontal: 20,
    paddingVertical: 8,
    backgroundColor: colours.surface,
  },
  name: { fontSize: 18, lineHeight: 25, color: colours.text },
  pager: { height: 336 },
  slide: { height: 290, alignItems: 'center', justifyContent: 'center' },
  picture: { width: 300, height: 290 },
  marks: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 8,
    flexDirection: 'row',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  mark: { paddingVertical: 16, paddingHorizontal: 2 },
  dot: { width: 8, height: 8, borderRadius: 2, backgroundColor: '#cfd4e3' },
  activeDot: { width: 36, backgroundColor: '#323232' },
});
