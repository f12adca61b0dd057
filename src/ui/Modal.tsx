import { useBackKey } from '@/platform/device/backKey';
import { ModalWindow } from './modalWindow/ModalWindow';
import type { ModalProps } from './modalWindow/modalProps';

/**
 * What lies over the whole app. While it is open the back key is its own, a browser's as a phone's: it asks
 * `onRequestClose`, and does nothing without one.
 */
export function Modal(props: ModalProps) {
  const { visible = true, onRequestClose } = props;
  // The toolkit's modal hears of a phone's key by itself, and then keeps it from all handlers.
  useBackKey(() => {
    onRequestClose?.();
    return true;
  }, visible);
  return <ModalWindow {...props} />;
}
