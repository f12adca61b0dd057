import { useEffect, useEffectEvent } from 'react';
import { Modal } from 'react-native';
import type { ModalProps } from './modalProps';

/** The open modals; the last lies on top. */
const open: unknown[] = [];

/** Hears Escape by itself: until a modal has faded in, the toolkit gives the key to nobody, or to the modal below. */
export function ModalWindow({ isPopup: _, onRequestClose, ...props }: ModalProps) {
  const { visible = true } = props;
  const escape = useEffectEvent(() => onRequestClose?.());
  useEffect(() => {
    if (!visible) return;
    const onKeyDown = (event: KeyboardEvent) => {
      const isOnTop = open.at(-1) === onKeyDown && !document.querySelector('dialog[open]');
      if (event.key !== 'Escape' || event.repeat || !isOnTop) return;
      // One stroke closes one thing.
      event.stopImmediatePropagation();
      escape();
    };
    open.push(onKeyDown);
    // Capturing: fields keep their keys to themselves.
    document.addEventListener('keydown', onKeyDown, true);
    return () => {
      open.splice(open.indexOf(onKeyDown), 1);
      document.removeEventListener('keydown', onKeyDown, true);
    };
  }, [visible]);
  return <Modal {...props} />;
}
