import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';
import { colours, textSizes } from '@/ui/theme';

interface SortsProps {
  renderSorts: ReactNode;
  /** The sheet is closed. */
  onClose?: () => void;
}

declare module '@/navigation/drawerStack' {
  interface DrawerProps {
    Sorts: SortsProps;
  }
}

/** The rows scroll under their title. */
export default function Sorts({ renderSorts }: SortsProps) {
  return (
    <BottomSheetScrollView
      stickyHeaderIndices={[0]}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.content}
    >
      <View style={styles.head}>
        <Text weight="700" role="heading" style={styles.title}>
          Sort
        </Text>
      </View>
      {renderSorts}
    </BottomSheetScrollView>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 20, paddingBottom: 20 },
  head: { paddingBottom: 8, backgroundColor: colours.surface },
  title: { fontSize: textSizes.heading, color: colours.text },
});
