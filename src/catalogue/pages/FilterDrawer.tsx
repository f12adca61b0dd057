import type BottomSheet from '@gorhom/bottom-sheet';
import { type ReactNode, useContext, useEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { BarContainerContext } from '@/navigation/BarContainerContext';
import { SlidingSheet } from '@/ui/drawers/SlidingSheet';
import { colours } from '@/ui/theme';

interface FilterDrawerProps {
  /** 0 shows the sheet, -1 closes it. */
  index: 0 | -1;
  snapHeight: string;
  /** May be told twice of one closing. */
  onClose: () => void;
  /** Escape, which like the back key takes back what was chosen. */
  onCancel: () => void;
  children: ReactNode;
}

/** A sheet over the page of a list. What it holds scrolls by itself, so only the sheet's handle pulls it down. */
export function FilterDrawer({ index, snapHeight, onClose, onCancel, children }: FilterDrawerProps) {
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
    <SlidingSheet
      ref={sheet}
      name="Filter"
      isOpen={index === 0}
      onEscape={onCancel}
      snapPoints={[snapHeight]}
      enableContentPanningGesture={false}
      backgroundStyle={styles.sheet}
      onChange={(position) => {
        if (position !== -1) return;
        onClose();
        showBottomBar();
      }}
      onClose={onClose}
    >
      {children}
    </SlidingSheet>
  );
}

const styles = StyleSheet.create({ sheet: { backgroundColor: colours.surface } });
