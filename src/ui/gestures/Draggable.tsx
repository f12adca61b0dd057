import { useEffect, useState, type ReactNode } from 'react';
import {
  Image,
  PanResponder,
  StyleSheet,
  View,
  type GestureResponderEvent,
  type ImageSourcePropType,
  type PanResponderGestureState,
  type ViewProps,
} from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, type SharedValue } from 'react-native-reanimated';
import { useAppSize } from '../appSize';
import { colours } from '../theme';
import { clamp } from './gestures';
import { Text } from '../Text';

type DragHandler = (event: GestureResponderEvent, gesture: PanResponderGestureState) => void;

export interface DraggableProps {
  /** Where the box rests in its window-sized layer. */
  x?: number;
  y?: number;
  z?: number;
  /** How far its edges may be dragged. 0 or absent: no limit. */
  minX?: number;
  maxX?: number;
  minY?: number;
  maxY?: number;
  /** Of the default box. */
  renderSize?: number;
  renderText?: string;
  isCircle?: boolean;
  renderColor?: string;
  imageSource?: ImageSourcePropType;
  /** In place of the default box. It gets no presses of its own. */
  children?: ReactNode;
  /** Each drag begins at the resting place, also after `onReverse` moved the box. */
  shouldReverse?: boolean;
  onDrag?: DragHandler;
  onDragRelease?: DragHandler;
  /** How far from where the drag began the box comes to lie; by default it goes back there. */
  onReverse?: () => { x: number; y: number };
  /** Shows the allowed area. */
  debug?: boolean;
  animatedViewProps?: ViewProps;
}

const UNLIMITED = 999999999;
const ORIGIN = { x: 0, y: 0 };

const isLimit = (limit: number | undefined): limit is number => Number.isFinite(limit) && limit !== 0;

/** How far an edge pair may move from where it is. Where the limits leave no room, the lower one counts. */
function allowed(moved: number, low: number, high: number, min?: number, max?: number): number {
  const most = isLimit(max) ? max - high : UNLIMITED;
  const least = isLimit(min) ? min - low : -UNLIMITED;
  return clamp(moved, least, Math.max(least, most));
}

/** One for all renders of a box: its owner may draw it again on each move. */
class Drag {
  private start = ORIGIN;
  private props: DraggableProps = {};

  constructor(
    private readonly translation: SharedValue<typeof ORIGIN>,
    private size: { width: number; height: number },
  ) {}

  follow(props: DraggableProps) {
    this.props = props;
  }

  resize(size: { width: number; height: number }) {
    this.size = size;
  }

  private moveBy(by: typeof ORIGIN) {
    this.translation.set({ x: this.start.x + by.x, y: this.start.y + by.y });
  }

  private readonly move: DragHandler = (event, gesture) => {
    const { x = 0, y = 0, minX, maxX, minY, maxY, onDrag } = this.props;
    const left = x + this.start.x;
    const top = y + this.start.y;
    this.moveBy({
      x: allowed(gesture.dx, left, left + this.size.width, minX, maxX),
      y: allowed(gesture.dy, top, top + this.size.height, minY, maxY),
    });
    onDrag?.(event, gesture);
  };

  private readonly release: DragHandler = (event, gesture) => {
    this.props.onDragRelease?.(event, gesture);
    this.moveBy(this.props.onReverse?.() ?? ORIGIN);
  };

  readonly responder = PanResponder.create({
    onStartShouldSetPanResponderCapture: () => true,
    onMoveShouldSetPanResponderCapture: () => true,
    onPanResponderTerminationRequest: () => false,
    onPanResponderGrant: () => {
      this.start = this.props.shouldReverse ? ORIGIN : this.translation.get();
    },
    onPanResponderMove: this.move,
    onPanResponderRelease: this.release,
    // The system took the touch: the box must not stay where it hung.
    onPanResponderTerminate: this.release,
  });
}

/** A box that follows the finger and springs back to where the drag began. */
export function Draggable(props: DraggableProps) {
  const { x = 0, y = 0, z = 1, renderSize = 36, isCircle = false, renderColor, children, debug = false } = props;
  const { width, height } = useAppSize();
  const translation = useSharedValue(ORIGIN);
  const move = useAnimatedStyle(() => ({
    transform: [{ translateX: translation.get().x }, { translateY: translation.get().y }],
  }));

  const [drag] = useState(() => new Drag(translation, { width: renderSize, height: renderSize }));
  useEffect(() => drag.follow(props));

  const { minX, maxX, minY, maxY, animatedViewProps } = props;
  const limits = {
    left: minX || -9999,
    right: maxX ? width - maxX : -9999,
    top: minY || -9999,
    bottom: maxY ? height - maxY : -9999,
  };
  return (
    <View style={[styles.layer, { width, height }]}>
      {debug && Boolean(minX || maxX || minY || maxY) && <View style={[styles.limits, limits]} />}
      <Animated.View
        {...animatedViewProps}
        {...drag.responder.panHandlers}
        onLayout={({ nativeEvent }) => drag.resize(nativeEvent.layout)}
        style={[
          styles.box,
          { left: x, top: y, zIndex: z, elevation: z, backgroundColor: renderColor },
          isCircle && { borderRadius: renderSize },
          children ? styles.baseline : [styles.centred, { width: renderSize, height: renderSize }],
          animatedViewProps?.style,
          move,
        ]}
      >
        {children ?? <DefaultContent {...props} renderSize={renderSize} />}
      </Animated.View>
    </View>
  );
}

export default Draggable;

function DefaultContent({ imageSource, renderSize, renderText = '＋' }: DraggableProps) {
  if (imageSource) return <Image source={imageSource} style={{ width: renderSize, height: renderSize }} />;
  return <Text style={styles.text}>{renderText}</Text>;
}

/** Keeps a browser from scrolling the page or marking text with the same finger; phones don't know it. */
const ownTouch: object = { touchAction: 'none', userSelect: 'none' };

const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0, left: 0, pointerEvents: 'box-none' },
  limits: {
    position: 'absolute',
    borderWidth: 4,
    borderColor: '#fced0ecc',
    backgroundColor: '#ff000044',
    pointerEvents: 'none',
  },
  box: { position: 'absolute', cursor: 'pointer', ...ownTouch },
  baseline: { alignItems: 'baseline' },
  centred: { alignItems: 'center', justifyContent: 'center' },
  text: { color: colours.surface, textAlign: 'center' },
});
