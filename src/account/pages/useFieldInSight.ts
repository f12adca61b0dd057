import { useRef } from 'react';
import type {
  LayoutChangeEvent,
  LayoutRectangle,
  NativeScrollEvent,
  NativeSyntheticEvent,
  ScrollView,
} from 'react-native';

/** Between the field that is typed in and the keyboard. */
const ROOM = 100;

/** Scrolls so that the keyboard, which makes the scrolled area lower, leaves room below the field that is typed in. */
export function useFieldInSight() {
  const area = useRef<ScrollView>(null);
  const sight = useRef({ height: 0, offset: 0, fields: new Map<string, LayoutRectangle>(), focused: '' });

  const scroll = () => {
    const { height, offset, fields, focused } = sight.current;
    const field = fields.get(focused);
    if (!field) return;
    const y = field.y + field.height + ROOM - height;
    if (y > offset) area.current?.scrollTo({ y });
  };
  return {
    area: {
      ref: area,
      scrollEventThrottle: 50,
      onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
        sight.current.offset = nativeEvent.contentOffset.y;
      },
      onLayout: ({ nativeEvent }: LayoutChangeEvent) => {
        sight.current.height = nativeEvent.layout.height;
        scroll();
      },
    },
    field: (name: string) => ({
      onLayout: ({ nativeEvent }: LayoutChangeEvent) => {
        sight.current.fields.set(name, nativeEvent.layout);
      },
      onFocus: () => {
        sight.current.focused = name;
        scroll();
      },
    }),
  };
}
