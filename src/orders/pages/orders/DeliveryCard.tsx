import { Pressable, StyleSheet, View } from 'react-native';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';
import { OrderImage } from '../OrderImage';
import { type Estimate, groupTitle, type GroupType, itemCount } from './orderRules';

interface DeliveryCardProps {
  type: GroupType;
  index: number;
  total: number;
  date: Estimate;
  quantity: number;
  image?: string;
  showTVLicenseImage: boolean;
  onTracker: () => void;
}

/** What of an order travels together. It opens the tracking. */
export function DeliveryCard({ date, quantity, image, showTVLicenseImage, onTracker, ...place }: DeliveryCardProps) {
  return (
    <Pressable role="button" onPress={onTracker} style={({ pressed }) => [styles.card, pressed && styles.pressed]}>
      <View style={styles.frame}>
        <OrderImage url={image} showTVLicenseImage={showTVLicenseImage} style={styles.picture} />
        <View style={[StyleSheet.absoluteFill, styles.veil]} />
      </View>
      <View style={styles.texts}>
        <Text weight="700" style={styles.title}>
          {groupTitle(place)}
        </Text>
        <Text style={styles.date}>
          {date.headline && <Text weight="700">{`${date.headline}\n`}</Text>}
          {date.text}
        </Text>
        <Text style={styles.chip}>{itemCount(quantity)}</Text>
      </View>
      <Icons.ChevronRight width={24} height={24} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    maxHeight: 150,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    padding: spacing.m,
    borderRadius: radii.l,
    backgroundColor: colours.surface,
    boxShadow: '0 1px 4px rgba(0, 0, 0, 0.08)',
  },
  pressed: { opacity: 0.6 },
  frame: { borderRadius: radii.m, overflow: 'hidden' },
  picture: { width: 63, height: 63 },
  veil: { backgroundColor: colours.text, opacity: 0.07 },
  texts: { flex: 1, alignItems: 'flex-start', gap: spacing.xs },
  title: { fontSize: textSizes.body, color: colours.text },
  date: { minHeight: 17, fontSize: textSizes.small, lineHeight: 17, color: colours.textMuted },
  chip: {
    paddingHorizontal: spacing.s,
    paddingVertical: 2,
    overflow: 'hidden',
    borderRadius: radii.s,
    fontSize: textSizes.caption,
    color: colours.text,
    backgroundColor: colours.page,
  },
});
