import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { DefaultImage } from '@/ui/DefaultImage';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, radii } from '@/ui/theme';
import type { ProductReview } from '@/product/reviewRecords';
import { Stars } from './Rating';

interface ReviewProps {
  /** The name that the reviewer chose. */
  user?: string;
  date?: string;
  review?: string;
  score?: number;
  images?: ProductReview['Photos'];
}

export function Review({ user, date, review, score, images }: ReviewProps) {
  const [isOpen, setIsOpen] = useState(false);
  const Chevron = isOpen ? Icons.ChevronUp : Icons.ChevronDown;
  return (
    <View style={styles.review}>
      <Text weight="700" style={styles.user}>
        {user}
      </Text>
      <Text style={styles.text}>{date}</Text>
      <Text style={styles.text}>{review}</Text>
      <View style={styles.row}>
        <Stars score={score} size={14} />
        {!!images?.length && (
          <Pressable
            onPress={() => setIsOpen(!isOpen)}
            role="button"
            aria-expanded={isOpen}
            hitSlop={12}
            style={styles.toggle}
          >
            <View style={styles.chevron}>
              <Chevron width={10} color={colours.text} />
            </View>
            <Text weight="700" style={styles.link}>
              {isOpen ? 'Hide images...' : 'See images...'}
            </Text>
          </Pressable>
        )}
      </View>
      {isOpen && !!images?.length && (
        <View style={styles.pictures}>
          {images.map(({ Sizes }, index) => (
            <DefaultImage key={index} source={{ uri: Sizes?.normal?.Url }} style={styles.picture} />
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  review: { paddingVertical: 12, gap: 4, borderBottomWidth: 1, borderColor: '#EAEDF5' },
  user: { fontSize: 14, color: colours.text },
  text: { fontSize: 12, lineHeight: 17, color: '#737373' },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginTop: 4 },
  toggle: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  chevron: { padding: 5, borderRadius: radii.s, backgroundColor: '#f2f2f2' },
  link: { fontSize: 12, color: colours.link },
  pictures: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 8 },
  picture: { width: 60, height: 60, borderRadius: radii.m },
});
