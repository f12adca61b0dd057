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
  /** Closed, and still moving out: until this at the latest. */
  leaving?: ReturnType<typeof setTimeout>;
}

/** In the order in which they opened. */
const open$ = new BehaviorSubject<readonly OpenModal[]>([]);
const Parent = createContext<string | undefined>(undefined);

/** Longer than iOS takes. The toolkit tells the end only to a modal that is still part of its page. */
const LEAVING_MS = { none: 100, fade: 1000, slide: 1000 };

const presentedOf = (open: readonly OpenModal[]) =>
  open.reduce<OpenModal[]>((chain, modal) => (modal.parent === chain.at(-1)?.id ? [...chain, modal] : chain), []);

function forgetLeaving(id: string) {
  const gone = open$.value.filter((modal) => modal.id === id && modal.leaving);
  // A timer that runs on would cut the modal's next leaving short.
  for (const { leaving } of gone) clearTimeout(leaving);
  open$.next(open$.value.filter((modal) => !gone.includes(modal)));
}

/**
 * iOS presents a second modal only from within the first; one beside it, or one that comes while the first still moves
 * out, never shows, not even later. So such a one waits for its turn, and a pop-up is meanwhile drawn in the topmost one.
 */
export function ModalWindow({
  isPopup,
  visible = true,
  animationType = 'none',
  onDismiss,
  children,
  ...props
}: ModalProps) {
  const id = useId();
  const parent = useContext(Parent);
  const open = useSubject(open$);
  const popup = isPopup ? children : undefined;

  useLayoutEffect(() => {
    if (!visible) return;
    open$.next([...open$.value, { id, parent }]);
    return () => {
      const leaving = setTimeout(() => forgetLeaving(id), LEAVING_MS[animationType]);
      open$.next(open$.value.map((modal) => (modal.id === id ? { leaving, ...modal } : modal)));
    };
  }, [animationType, id, parent, visible]);

  useLayoutEffect(() => {
    if (visible && popup) open$.next(open$.value.map((modal) => (modal.id === id ? { ...modal, popup } : modal)));
  }, [id, parent, popup, visible]);

  const presented = presentedOf(open);
  const top = presented.at(-1);
  const waiting = open.filter((modal) => !modal.leaving && !presented.includes(modal));
  const guests = top?.id === id && !top.leaving ? waiting.filter((modal) => modal.popup) : [];
  return (
    <Modal
      {...props}
      animationType={animationType}
      visible={visible && presented.some((modal) => modal.id === id && !modal.leaving)}
      onDismiss={() => {
        forgetLeaving(id);
        onDismiss?.();
      }}
    >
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
