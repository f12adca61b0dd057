import type { Ref } from 'react';
import type { ImageStyle, StyleProp } from 'react-native';

/** What the animation toolkit asks of a picture that it moves. */
export interface MovablePicture {
  getAnimatableRef(): unknown;
}

export interface PictureViewProps {
  /** An address; on phones a packaged picture is a number. */
  source: { uri: string } | number;
  style?: StyleProp<ImageStyle>;
  /** Absent: "cover". */
  contentFit?: 'contain' | 'cover';
  /** For a picture that is zoomed: nothing makes it smaller to fit its style. */
  fullSize?: boolean;
  /** What a screen reader says. Most pictures stand beside their name: without one of their own, it passes them by. */
  alt?: string;
  onLoad?: (size: { width: number; height: number }) => void;
  onError: () => void;
  ref?: Ref<MovablePicture>;
}
