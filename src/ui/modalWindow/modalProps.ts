import type { ModalProps as ToolkitModalProps } from 'react-native';

export interface ModalProps extends Omit<ToolkitModalProps, 'onRequestClose'> {
  onRequestClose?: () => void;
  /**
   * A question or a failure, which cannot wait until another modal has closed. On iOS that one then draws it, so its
   * content must need no context of its own place.
   */
  isPopup?: boolean;
}
