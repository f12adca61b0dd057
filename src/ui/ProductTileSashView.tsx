import { StyleSheet, View } from 'react-native';
import { Text } from './Text';
import { colours, radii } from './theme';

export interface ProductTileSashViewProps {
  sashTitle?: string;
  /** Of the outline and the title. */
  sashColor?: string;
  isCarousel?: boolean;
  /** The larger form of a product's page. */
  isProductDetails?: boolean;
}

/** A short promotional label, outlined. */
export function ProductTileSashView({
  sashTitle,
  sashColor,
  isCarousel = false,
  isProductDetails = false,
}: ProductTileSashViewProps) {
  return (
    <View
      style={[
        styles.sash,
        { height: isProductDetails ? 28 : 20, marginLeft: isCarousel ? 10 : 0 },
        sashColor ? { borderColor: sashColor } : null,
      ]}
    >
      <Text
        weight="700"
        numberOfLines={1}
        style={[isProductDetails ? styles.largeTitle : styles.title, { color: sashColor || colours.text }]}
      >
        {sashTitle}
      </Text>
    </View>
  );
}

export default ProductTileSashView;

const styles = StyleSheet.create({
  sash: { minWidth: 60, alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderRadius: radii.s },
  title: { fontSize: 11, paddingHorizontal: 8 },
  largeTitle: { fontSize: 16, paddingHorizontal: 12 },
});
