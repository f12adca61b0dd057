import { StyleSheet, View } from 'react-native';
import { IMAGES } from '@/platform/images';
import { useFlag } from '@/platform/useFlag';
import { DefaultImage } from '@/ui/DefaultImage';
import { ProductTileSashView } from '@/ui/ProductTileSashView';
import { Text } from '@/ui/Text';
import { colours, radii } from '@/ui/theme';
import type { EntryCard } from '../entryCards';

interface CheckoutCartCardProps extends EntryCard {
  isInStock: boolean;
  showSash?: boolean;
  sashTitle?: string;
  sashColor?: string;
}

export function CheckoutCartCard(props: CheckoutCartCardProps) {
  const { sashTitle, sashColor } = props;
  const isLicence = useFlag('isNewTvLicenseEnabled') && props.showTVLicenseImage;
  return (
    <View style={styles.card}>
      {props.showSash && !!sashTitle && !!sashColor && (
        <View style={styles.sash}>
          <ProductTileSashView sashTitle={sashTitle} sashColor={sashColor} />
        </View>
      )}
      <View style={styles.row}>
        <DefaultImage
          source={isLicence ? IMAGES.LINK_TV_LICENCE.TVLicenseImage : { uri: props.productImage }}
          contentFit="contain"
          style={styles.picture}
        />
        <View style={styles.words}>
          <Text numberOfLines={2} style={styles.name}>
            {props.formattedProductName}
          </Text>
          <Text style={styles.units}>{`${props.unitPrice} x ${props.quantity ?? ''}`}</Text>
          <View style={styles.last}>
            <Text weight="700" style={styles.price}>
              {props.productPrice}
            </Text>
            {props.isInStock && !isLicence && <Text style={styles.stock}>In Stock</Text>}
          </View>
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: 12, borderRadius: radii.m, backgroundColor: colours.surface },
  sash: { alignSelf: 'flex-start', marginBottom: 6 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  picture: { width: 88, height: 88 },
  words: { flex: 1, gap: 4 },
  name: { fontSize: 14, lineHeight: 19, color: colours.text },
  units: { fontSize: 12, lineHeight: 16, color: colours.textMuted },
  last: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between' },
  price: { fontSize: 20, lineHeight: 26, color: colours.text },
  stock: { fontSize: 12, color: colours.selected },
});
