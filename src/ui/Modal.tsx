import { Modal as ToolkitModal, type ModalProps } from 'react-native';
import { useBackKey } from '@/platform/device/backKey';

/**
 * What lies over the whole app. While it is open the back key is its own, a browser's as a phone's: it asks
 * `onRequestClose`, and does nothing without one.
 */
export function Modal(props: Omit<ModalProps, 'onRequestClose'> & { onRequestClose?: () => void }) {
  const { visible = true, onRequestClose } = props;
  // The toolkit's modal hears of a phone's key by itself, and then keeps it from all handlers.
  useBackKey(() => {
    onRequestClose?.();
    return true;
  }, visible);
  return <ToolkitModal {...props} />;
}
