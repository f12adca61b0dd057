import { Modal } from 'react-native';
import type { ModalProps } from './modalProps';

/** Android lays any modal over any other. */
export function ModalWindow({ isPopup: _, ...props }: ModalProps) {
  return <Modal {...props} />;
}
