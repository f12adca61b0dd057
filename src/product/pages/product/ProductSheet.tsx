import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { type ReactNode, useEffect } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { colours } from '@/ui/theme';
import { ShareSign } from '../glyphs';
import { ProductHeader } from './ProductPictures';
import { ProductNotFound } from '../productWidgets';

export function ProductLoading() {
  return (
    <View style={styles.loading}>
      <ActivityIndicator size="large" color={colours.text} aria-label="Loading" />
    </View>
  );
}

export const ShareButton = ({ onPress }: { onPress: () => void }) => (
  <View style={styles.share}>
    <ShareSign width={25} height={25} color="#007AFF" onPress={onPress} accessibilityLabel="Share" />
  </View>
);

interface ProductSheetProps {
  isLoading: boolean;
  /** Absent: there is no such product, or with `onRetry` none that could be loaded. */
  name?: string;
  onRetry?: () => void;
  /** The page has opened: a sheet stands beside the stack of pages, which tell of their focus themselves. */
  onOpen: () => void;
  onShare: () => void;
  /** Room for what lies over the end of the content. */
  footerRoom?: number;
  footer?: ReactNode;
  children?: ReactNode;
}

/** The frame of a product's page in the bottom sheet. */
export function ProductSheet({
  isLoading,
  name,
  onRetry,
  onOpen,
  onShare,
  footerRoom = 80,
  footer,
  children,
}: ProductSheetProps) {
  useEffect(() => {
    onOpen();
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, []);
  if (isLoading || name === undefined) {
    return (
      <View style={styles.sheet}>
        <ProductHeader productName="" />
        {isLoading ? <ProductLoading /> : <ProductNotFound onRetry={onRetry} />}
      </View>
    );
  }
  return (
    <View style={styles.sheet}>
      <BottomSheetScrollView
        stickyHeaderIndices={[0]}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        style={styles.scroll}
      >
        <ProductHeader productName={name} />
        <ShareButton onPress={onShare} />
        {children}
        <View style={{ height: footerRoom }} />
      </BottomSheetScrollView>
      <View style={styles.seam} />
      {footer}
    </View>
  );
}

const styles = StyleSheet.create({
  sheet: { flex: 1, backgroundColor: colours.surface },
  // The sheet seldom begins at a whole dot of the screen: what has scrolled away would shine through there.
  seam: { position: 'absolute', top: -1, left: 0, right: 0, height: 3, backgroundColor: colours.surface },
  scroll: { flex: 1 },
  loading: { height: '90%', alignItems: 'center', justifyContent: 'center', backgroundColor: colours.surface },
  share: { alignItems: 'flex-end', marginHorizontal: 20 },
});
