import type { StyleProp, ViewStyle } from 'react-native';

export interface SearchModalProps {
  open: boolean;
  onRequestClose: () => void;
  /** The place of a search pill within its bar. */
  layout?: { x: number; y: number; width: number; height: number };
  /** That of a round search button. */
  minLayout?: { top: number; left: number; right: number };
  /** The bar's look, for the text field that takes its place. */
  searchStyle: StyleProp<ViewStyle>;
}
