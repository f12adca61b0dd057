import BottomSheet, {
  BottomSheetBackdrop,
  BottomSheetHandle,
  type BottomSheetBackdropProps,
  type BottomSheetBackgroundProps,
  type BottomSheetHandleProps,
  type BottomSheetProps,
} from '@gorhom/bottom-sheet';
import { type ComponentProps, type Ref, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Easing } from 'react-native-reanimated';
import { useDragIsNoPress } from '../gestures/dragPress';
import { Overlay } from '../Overlay';
import { Shield } from '../Shield';

type SlidingSheetProps = Pick<ComponentProps<typeof Overlay>, 'name' | 'isOpen' | 'onEscape'> &
  BottomSheetProps & { ref: Ref<BottomSheet> };

/** The library calls each of its parts a slider. */
const UNSPOKEN = { accessible: false, accessibilityRole: null, accessibilityLabel: null } as const;

/** Without a slow last stretch, in which the sheet would look up, and would not be pressed yet. */
const SLIDE = { duration: 250, easing: Easing.out(Easing.cubic) };

/**
 * A dialog that slides up to one height, and that a pull down or a press above it closes. Until it is up it takes no
 * press: the second one of a double tap was not meant for it.
 */
export function SlidingSheet({ name, isOpen, onEscape, onChange, ...sheet }: SlidingSheetProps) {
  const [isUp, setUp] = useState(false);
  const dragged = useRef<View>(null);
  useDragIsNoPress(dragged);
  return (
    <Overlay name={name} isOpen={isOpen} onEscape={onEscape}>
      <View ref={dragged} style={styles.room}>
        <BottomSheet
          index={0}
          animationConfigs={SLIDE}
          onChange={(index, ...place) => {
            if (index === 0) setUp(true);
            onChange?.(index, ...place);
          }}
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
      {!isUp && <Shield />}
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
