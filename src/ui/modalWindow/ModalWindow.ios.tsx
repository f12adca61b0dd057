import { createContext, type ReactNode, useContext, useId, useLayoutEffect } from 'react';
import { Modal, StyleSheet, View } from 'react-native';
import { BehaviorSubject } from 'rxjs';
import { useSubject } from '@/platform/useSubject';
import type { ModalProps } from './modalProps';

interface OpenModal {
  id: string;
  /** The modal that it lies in. */
  parent?: string;
  popup?: ReactNode;
}

/** In the order in which they opened. */
const open$ = new BehaviorSubject<readonly OpenModal[]>([]);
const Parent = createContext<string | undefined>(undefined);

const presentedOf = (open: readonly OpenModal[]) =>
  open.reduce<string[]>((chain, { id, parent }) => (parent === chain.at(-1) ? [...chain, id] : chain), []);

/**
 * iOS presents a second modal only from within the first; one beside it never shows, not even later. So such a one
 * waits for its turn, and a pop-up is meanwhile drawn in the topmost one.
 */
export function ModalWindow({ isPopup, visible = true, children, ...props }: ModalProps) {
  const id = useId();
  const parent = useContext(Parent);
  const open = useSubject(open$);
  const popup = isPopup ? children : undefined;

  useLayoutEffect(() => {
    if (!visible) return;
    open$.next([...open$.value, { id, parent }]);
    return () => open$.next(open$.value.filter((modal) => modal.id !== id));
  }, [id, parent, visible]);

  useLayoutEffect(() => {
    if (visible && popup) open$.next(open$.value.map((modal) => (modal.id === id ? { ...modal, popup } : modal)));
  }, [id, parent, popup, visible]);

  const presented = presentedOf(open);
  const guests = presented.at(-1) === id ? open.filter((modal) => modal.popup && !presented.includes(modal.id)) : [];
  return (
    <Modal {...props} visible={visible && presented.includes(id)}>
      <Parent value={id}>
        {children}
        {guests.map((guest) => (
          <View key={guest.id} aria-modal style={StyleSheet.absoluteFill}>
            {guest.popup}
          </View>
        ))}
      </Parent>
    </Modal>
  );
}
