import BottomSheet, {
  BottomSheetBackdrop,
  BottomSheetHandle,
  type BottomSheetBackdropProps,
  type BottomSheetBackgroundProps,
  type BottomSheetHandleProps,
  type BottomSheetProps,
} from '@gorhom/bottom-sheet';
import { type ComponentProps, type Ref, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Easing, ReduceMotion } from 'react-native-reanimated';
import { useDragIsNoPress } from '../gestures/dragPress';
import { Overlay } from '../Overlay';

type SlidingSheetProps = Pick<ComponentProps<typeof Overlay>, 'name' | 'isOpen' | 'onEscape'> &
  BottomSheetProps & { ref: Ref<BottomSheet> };

/** The library calls each of its parts a slider. */
const UNSPOKEN = { accessible: false, accessibilityRole: null, accessibilityLabel: null } as const;

/** Without a slow last stretch, in which the sheet would look up, and still be on its way. */
const SLIDE = { duration: 250, easing: Easing.out(Easing.cubic) };

/** A dialog that slides up to one height, and that a pull down or a press above it closes. */
export function SlidingSheet({ name, isOpen, onEscape, ...sheet }: SlidingSheetProps) {
  const dragged = useRef<View>(null);
  useDragIsNoPress(dragged);
  return (
    <Overlay name={name} isOpen={isOpen} onEscape={onEscape}>
      <View ref={dragged} style={styles.room}>
        <BottomSheet
          index={0}
          animationConfigs={SLIDE}
          // Without its motion a sheet may never come up on Android, and doesn't tell that it is about to close.
          overrideReduceMotion={ReduceMotion.Never}
          // Else it stays as high as the keyboard has lifted it.
          keyboardBlurBehavior="restore"
          enableDynamicSizing={false}
          enablePanDownToClose
          // Next to none: the room for pulling it further up than it goes lies below the screen, where a browser would
          // scroll to. With none at all, a sheet that was pulled right down to the edge never tells that it has closed.
          overDragResistanceFactor={0.0001}
          backdropComponent={Backdrop}
          backgroundComponent={Background}
          handleComponent={Handle}
          {...UNSPOKEN}
          {...sheet}
        />
      </View>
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

const styles = StyleSheet.create({
  room: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
  background: { borderRadius: 15, pointerEvents: 'none' },
});
