import { StyleSheet, View } from 'react-native';
import { Icons } from '@/ui/icons/Icons';
import { Link } from '@/ui/Link';
import { Text } from '@/ui/Text';
import { radii } from '@/ui/theme';
import { getOfferExpiryInfo } from '@/product/offerDates';
import type { BffItem } from '@/product/records';

export interface BulkwiseBannerTexts {
  label?: string;
  /** The words before the distance to the end. */
  promotionEndsString: string;
  /** "3 days", "Today"; empty for an end that is unknown or past. */
  promoEndingDays: string;
  /** "15th Mar" */
  finalDate: string;
}

const dealOverlayOf = ({ itemDetails }: BffItem) =>
  itemDetails.itemInfo.sashOverlays?.find(({ type }) => type === 'BULKWISE');

export const checkBKWOverlays = (item: BffItem): boolean => dealOverlayOf(item) !== undefined;

export function bulkwiseBannerDescription(item: BffItem): BulkwiseBannerTexts | undefined {
  const overlay = dealOverlayOf(item);
  if (!overlay) return undefined;
  const { expiresIn, lastDate } = getOfferExpiryInfo(overlay.endDate);
  return {
    label: overlay.label,
    promotionEndsString: expiresIn === 'Today' ? 'Promotion Ends' : 'Promotion Ends in',
    promoEndingDays: expiresIn,
    finalDate: lastDate.split(' ').slice(0, -1).join(' '),
  };
}

interface BulkwiseBannerProps {
  label?: string;
  promotionEndingDescription: string;
  promotionEndingDays: string;
  promotionEndingDate: string;
  bannerTapped: () => void;
}

/** Tells of the product's deals, and leads to them. */
export default function BulkwiseBanner({
  label = '',
  promotionEndingDescription,
  promotionEndingDays,
  promotionEndingDate,
  bannerTapped,
}: BulkwiseBannerProps) {
  return (
    <View style={styles.row}>
      <Link onPress={bannerTapped} style={({ pressed }) => [styles.panel, pressed && styles.pressed]}>
        <View style={styles.texts}>
          <Text style={styles.text}>
            <Text weight="700">Bulkwise: </Text>
            {label}
          </Text>
          {promotionEndingDays !== '' && (
            <View style={styles.end}>
              <Icons.Timer width={16} height={16} color="#0F0F0F" />
              <Text style={styles.text}>
                {promotionEndingDescription} <Text weight="700">{promotionEndingDays}</Text> ({promotionEndingDate})
              </Text>
            </View>
          )}
        </View>
        <Icons.ChevronRight width={20} height={20} color="#000000" />
      </Link>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { paddingHorizontal: 12, marginBottom: 12 },
  panel: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    padding: 10,
    paddingRight: 15,
    borderRadius: radii.s,
    backgroundColor: '#E4F1CF',
  },
  pressed: { opacity: 0.7 },
  texts: { flex: 1, gap: 10 },
  end: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  text: { flexShrink: 1, fontSize: 14, lineHeight: 18, color: '#0F0F0F' },
});
