import { useBackKey } from '@/platform/device/backKey';
import { useFocusReturn } from './focus';
import { ModalWindow } from './modalWindow/ModalWindow';
import type { ModalProps } from './modalWindow/modalProps';

interface NamedModalProps extends ModalProps {
  /** What a screen reader calls the dialog. */
  'aria-label': string;
}

/**
 * What lies over the whole app. While it is open the back key is its own, a browser's as a phone's: it asks
 * `onRequestClose`, and does nothing without one.
 */
export function Modal(props: NamedModalProps) {
  const { visible = true, onRequestClose } = props;
  // The toolkit's modal hears of a phone's key by itself, and then keeps it from all handlers.
  useBackKey(() => {
    onRequestClose?.();
    return true;
  }, visible);
  return (
    <ModalWindow {...props}>
      <FocusReturn />
      {props.children}
    </ModalWindow>
  );
}

/** The toolkit forgets who opened a modal in which a field takes the focus. */
function FocusReturn() {
  useFocusReturn(true);
  return null;
}
