import { useEffect, useEffectEvent } from 'react';

/** Returns true when it dealt with the press; otherwise the handler before it is asked, and at last the app goes back. */
export type BackKeyHandler = () => boolean | null | undefined | void;

/** Adds a handler, which is asked before those that were there. Returns what removes it. */
export type AddBackKeyListener = (handler: BackKeyHandler) => () => void;

export function backKeyHook(addBackKeyListener: AddBackKeyListener) {
  /** Asks `handler` on each press of the back key while the component is mounted and `isActive`. */
  return function useBackKey(handler: BackKeyHandler, isActive = true): void {
    const onBack = useEffectEvent(handler);
    useEffect(() => (isActive ? addBackKeyListener(() => onBack()) : undefined), [isActive]);
  };
}
