import type { ReactElement, ReactNode } from 'react';
import { Image, type ImageSourcePropType, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { drawerStackService } from '@/navigation/drawerStack';
import { IMAGES } from '@/platform/images';
import { useFlag } from '@/platform/useFlag';
import { Button } from '@/ui/Button';
import { Link } from '@/ui/Link';
import { ProductTileSashView } from '@/ui/ProductTileSashView';
import { PageNotice } from '@/ui/shell/PageNotice';
import { Text } from '@/ui/Text';
import { colours, radii, textSizes } from '@/ui/theme';

export const Divider = () => <View style={styles.divider} />;

export function SpacedRow({ style, children }: { style?: StyleProp<ViewStyle>; children?: ReactNode }) {
  return <View style={[styles.spaced, style]}>{children}</View>;
}

interface InformationCardProps {
  heading?: string;
  body?: string;
  image: ImageSourcePropType;
}

export function InformationCard({ heading = '', body = '', image }: InformationCardProps) {
  return (
    <View style={styles.card}>
      <Image source={image} style={styles.cardPicture} resizeMode="contain" alt="" />
      <View style={styles.cardTexts}>
        <Text weight="700" style={styles.cardHeading}>
          {heading}
        </Text>
        <Text style={styles.cardBody}>{body}</Text>
      </View>
    </View>
  );
}

interface DeliveryChipProps {
  icon?: ReactElement;
  text?: string;
  /** Makes the text a link. */
  onPress?: () => void;
}

export function DeliveryChip({ icon, text, onPress }: DeliveryChipProps) {
  return (
    <Link onPress={onPress} aria-label={text} style={styles.chip}>
      {icon}
      <Text style={[styles.chipText, onPress && styles.link]}>{text}</Text>
    </Link>
  );
}

interface PromotionProps {
  /** The sash's text. */
  promotion?: string;
  sashColor?: string;
  sashTextColor?: string;
  /** As text; empty for none. */
  endDate?: string;
}

export function Promotion({ promotion, sashColor, sashTextColor = colours.surface, endDate }: PromotionProps) {
  const intelligent = useFlag('isIntelligentSashEnabled');
  return (
    <SpacedRow style={styles.promotion}>
      {intelligent ? (
        promotion ? (
          <ProductTileSashView sashTitle={promotion} sashColor={sashColor} isProductDetails />
        ) : (
          <View />
        )
      ) : (
        <View style={[styles.sash, { backgroundColor: sashColor }]}>
          <Text weight="700" style={[styles.sashText, { color: sashTextColor }]}>
            {promotion}
          </Text>
        </View>
      )}
      {!!endDate && <Text style={[styles.endDate, { color: sashColor }]}>Ends {endDate}</Text>}
    </SpacedRow>
  );
}

interface ProductNotFoundProps {
  /** Where the page is no drawer. */
  onBack?: () => void;
  /** The product may exist: it could not be loaded. */
  onRetry?: () => void;
}

export function ProductNotFound({ onBack = () => drawerStackService.closeDrawer(), onRetry }: ProductNotFoundProps) {
  if (onRetry) {
    return (
      <PageNotice
        title="Ooops!"
        message="We could not load this product. Please check your connection and try again."
        actions={[
          { text: 'Try again', onPress: onRetry },
          { text: 'Take me back', onPress: onBack },
        ]}
      />
    );
  }
  return (
    <View style={styles.notFound}>
      <Image source={IMAGES.PRODUCT.NOT_FOUND} style={styles.notFoundPicture} resizeMode="contain" alt="" />
      <Text weight="700" role="heading" style={styles.notFoundTitle}>
        Product not found
      </Text>
      <Text style={styles.notFoundText}>
        We were not able to show you this product and this could be on us, we will work on this and get you your
        product.
      </Text>
      <Button look="text" text="Take me back" onPress={onBack} textStyle={styles.back} />
    </View>
  );
}

const styles = StyleSheet.create({
  divider: { marginVertical: 10, borderBottomWidth: 1, borderColor: '#EAEDF5' },
  spaced: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: 10,
    paddingHorizontal: 20,
    borderRadius: radii.s,
    backgroundColor: '#E8F3FF',
  },
  cardPicture: { width: 40, height: 40, marginRight: 20 },
  cardTexts: { flex: 1 },
  cardHeading: { fontSize: 12, lineHeight: 20, color: colours.text },
  cardBody: { fontSize: 10, lineHeight: 14, color: colours.text },
  chip: { flexDirection: 'row', alignItems: 'center', minHeight: 36 },
  chipText: { flexShrink: 1, marginLeft: 6, paddingVertical: 6, fontSize: textSizes.small, color: '#323232' },
  link: { color: colours.link, textDecorationLine: 'underline' },
  promotion: { marginBottom: 13, gap: 12 },
  sash: { flexShrink: 1, paddingVertical: 2, paddingHorizontal: 10, borderBottomRightRadius: 6 },
  sashText: { fontSize: 16, lineHeight: 20 },
  endDate: { flexShrink: 1, marginTop: 2, fontSize: 11, lineHeight: 18 },
  notFound: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 40,
    paddingBottom: '30%',
    backgroundColor: colours.surface,
  },
  notFoundPicture: { width: 112, height: 92, marginBottom: 40 },
  notFoundTitle: { marginBottom: 20, fontSize: 16, lineHeight: 20, color: colours.text },
  notFoundText: { marginBottom: 40, fontSize: 14, lineHeight: 20, textAlign: 'center', color: colours.text },
  back: { fontSize: 18, lineHeight: 20 },
});
