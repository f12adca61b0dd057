import { Modal } from 'react-native';
import type { ModalProps } from './modalProps';

/** Android and the browser lay any modal over any other. */
export function ModalWindow({ isPopup: _, ...props }: ModalProps) {
  return <Modal {...props} />;
}
