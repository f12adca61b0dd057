import { use } from 'react';
import { StyleSheet, View } from 'react-native';
import { DefaultImage } from './kit';
import { IMAGES } from '@/platform/images';
import { Button } from '@/ui/Button';
import { FullscreenImageContext } from '@/ui/fullscreenImage/FullscreenImageContext';
import { ProductTileSashView } from '@/ui/ProductTileSashView';
import { colours } from '@/ui/theme';
import type { GalleryGroup } from './entry';

const BANNER = { uri: '/medias/banners/braai/wide-760x365.webp' };
const BROKEN = { uri: '/medias/nothing-here.webp' };

function OpensPicture() {
  const viewer = use(FullscreenImageContext);
  return <Button look="outlined" text="Look closer" onPress={() => viewer?.openFullscreenImage(BANNER.uri)} />;
}

export const pictures: GalleryGroup = {
  title: 'Pictures',
  entries: {
    'DefaultImage: from the web, no address, a broken one, a broken one with a fallback': () => (
      <View style={styles.row}>
        <DefaultImage source={BANNER} style={styles.picture} alt="Braai" />
        <DefaultImage source={{ uri: '' }} style={styles.picture} />
        <DefaultImage source={BROKEN} style={styles.picture} />
        <DefaultImage source={BROKEN} fallbackImage={IMAGES.CARDBOARD_BOX_CLOSED} style={styles.picture} />
      </View>
    ),
    'FullscreenImage: pinch, drag, double tap; a press closes it': OpensPicture,
    'ProductTileSashView: tile, no colour, product page': () => (
      <View style={styles.row}>
        <ProductTileSashView sashTitle="Bulk deal" sashColor={colours.selected} />
        <ProductTileSashView sashTitle="New" />
        <ProductTileSashView sashTitle="Save R 50" sashColor={colours.error} isProductDetails />
      </View>
    ),
  },
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  picture: { width: 78, height: 78, borderRadius: 8 },
});
