import BottomSheet, {
  BottomSheetBackdrop,
  BottomSheetHandle,
  type BottomSheetBackdropProps,
  type BottomSheetBackgroundProps,
  type BottomSheetHandleProps,
  type BottomSheetProps,
} from '@gorhom/bottom-sheet';
import type { ComponentProps, Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { Overlay } from '../Overlay';

type SlidingSheetProps = Pick<ComponentProps<typeof Overlay>, 'name' | 'isOpen' | 'onEscape'> &
  BottomSheetProps & { ref: Ref<BottomSheet> };

/** The library calls each of its parts a slider. */
const UNSPOKEN = { accessible: false, accessibilityRole: null, accessibilityLabel: null } as const;

/** A dialog that slides up to one height, and that a pull down or a press above it closes. */
export function SlidingSheet({ name, isOpen, onEscape, ...sheet }: SlidingSheetProps) {
  return (
    <Overlay name={name} isOpen={isOpen} onEscape={onEscape}>
      <BottomSheet
        index={0}
        enableDynamicSizing={false}
        enablePanDownToClose
        // The room for pulling it further up than it goes lies below the screen, where a browser would scroll to.
        enableOverDrag={false}
        overDragResistanceFactor={0}
        backdropComponent={Backdrop}
        backgroundComponent={Background}
        handleComponent={Handle}
        {...UNSPOKEN}
        {...sheet}
      />
    </Overlay>
  );
}

function Backdrop(props: BottomSheetBackdropProps) {
  return (
    <BottomSheetBackdrop {...props} appearsOnIndex={0} disappearsOnIndex={-1} accessibilityLabel="Close the sheet" />
  );
}

function Background({ style }: BottomSheetBackgroundProps) {
  return <View style={[styles.background, style]} />;
}

function Handle(props: BottomSheetHandleProps) {
  return <BottomSheetHandle {...props} {...UNSPOKEN} accessibilityHint={null} />;
}

const styles = StyleSheet.create({ background: { borderRadius: 15, pointerEvents: 'none' } });
