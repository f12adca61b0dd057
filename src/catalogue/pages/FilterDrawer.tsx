import BottomSheet, { BottomSheetBackdrop, type BottomSheetBackdropProps } from '@gorhom/bottom-sheet';
import { type ReactNode, useContext, useEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { BarContainerContext } from '@/navigation/BarContainerContext';
import { colours } from '@/ui/theme';

interface FilterDrawerProps {
  /** 0 shows the sheet, -1 closes it. */
  index: 0 | -1;
  snapHeight: string;
  /** May be told twice of one closing. */
  onClose: () => void;
  children: ReactNode;
}

/** A sheet over the page of a list. What it holds scrolls by itself, so only the sheet's handle pulls it down. */
export function FilterDrawer({ index, snapHeight, onClose, children }: FilterDrawerProps) {
  const { hideBottomBar, showBottomBar } = useContext(BarContainerContext);
  const sheet = useRef<BottomSheet>(null);

  useEffect(() => {
    if (index === -1) {
      sheet.current?.close();
      return;
    }
    hideBottomBar();
    return showBottomBar;
  }, [index, hideBottomBar, showBottomBar]);

  return (
    <BottomSheet
      ref={sheet}
      index={0}
      snapPoints={[snapHeight]}
      enableDynamicSizing={false}
      enablePanDownToClose
      enableContentPanningGesture={false}
      backdropComponent={Backdrop}
      backgroundStyle={styles.sheet}
      // The room for pulling it further up than it goes lies below the screen, where a browser would scroll to.
      enableOverDrag={false}
      overDragResistanceFactor={0}
      onChange={(position) => {
        if (position !== -1) return;
        onClose();
        showBottomBar();
      }}
      onClose={onClose}
      accessible={false}
    >
      {children}
    </BottomSheet>
  );
}

function Backdrop(props: BottomSheetBackdropProps) {
  return <BottomSheetBackdrop {...props} appearsOnIndex={0} disappearsOnIndex={-1} />;
}

const styles = StyleSheet.create({ sheet: { backgroundColor: colours.surface } });
