import { useEffect, useEffectEvent, useInsertionEffect, useLayoutEffect, useRef, type RefObject } from 'react';
import type { View } from 'react-native';

/** The toolkit keeps presses from a button that is off, and says that it is, also where the browser thinks it is on. */
function focusAlsoBusy(control: HTMLElement) {
  if (control instanceof HTMLButtonElement) control.disabled = false;
  control.focus({ preventScroll: true });
}

/** A browser takes the focus from a button that is off while it saves, and the next Tab would begin at the top. */
export function letBusyButtonsKeepFocus(): void {
  document.addEventListener('focusout', ({ target: button }) => {
    if (!(button instanceof HTMLButtonElement) || !button.disabled) return;
    queueMicrotask(() => {
      if (document.activeElement === document.body) focusAlsoBusy(button);
    });
  });
}

/** Neighbours may overlap this much, in points. */
const SEAM = 8;

/** Scrolls what a keyboard reaches clear of a footer that lies over the end of its page. */
export function showWhatTabReaches(): void {
  const show = (reached: Element) => {
    const { left, width, bottom } = reached.getBoundingClientRect();
    let cover = document.elementFromPoint(left + width / 2, bottom - SEAM);
    if (!cover || cover.contains(reached) || reached.contains(cover)) return;
    while (cover.parentElement && !cover.parentElement.contains(reached)) cover = cover.parentElement;
    let page = reached.parentElement;
    while (page && !/auto|scroll/.test(getComputedStyle(page).overflowY)) page = page.parentElement;
    const { top } = cover.getBoundingClientRect();
    if (page && page.getBoundingClientRect().top < top) page.scrollBy(0, bottom - top);
  };
  document.addEventListener('keyup', ({ key }) => {
    if (key === 'Tab' && document.activeElement) show(document.activeElement);
  });
}

/** What had the focus when something opened gets it back when that closes, unless something else has taken it. */
export function useFocusReturn(isOpen: boolean): void {
  const opener = useRef<Element | null>(null);
  // Before a field inside takes the focus by itself.
  useInsertionEffect(() => {
    if (isOpen) opener.current = document.activeElement;
  }, [isOpen]);
  useEffect(() => {
    if (!isOpen) return;
    return () => {
      const { activeElement, body } = document;
      const isLost = activeElement === body || activeElement?.closest('[inert]');
      if (isLost && opener.current instanceof HTMLElement) focusAlsoBusy(opener.current);
    };
  }, [isOpen]);
}

/** The open overlays; the last lies on top. */
const layers: HTMLElement[] = [];

/** Modals and the browser's own dialogs lie above every overlay, and see to their keys themselves. */
function isOnTop(layer: HTMLElement): boolean {
  const dialogs = document.querySelectorAll<HTMLElement>('dialog[open], [aria-modal=true]');
  return layers.at(-1) === layer && [...dialogs].every((dialog) => layers.includes(dialog));
}

function tabStopsIn(layer: HTMLElement): HTMLElement[] {
  return [...layer.querySelectorAll<HTMLElement>('[tabindex], button, input, textarea, a[href], iframe')].filter(
    (stop) => stop.tabIndex >= 0 && !stop.matches(':disabled, [inert] *') && stop.getClientRects().length > 0,
  );
}

/** A control that goes while it has the focus hands it on to the next one. */
export function useFocusHandedOn(control: RefObject<View | null>): void {
  useLayoutEffect(() => {
    const element = control.current as unknown as HTMLElement;
    return () => {
      if (document.activeElement !== element) return;
      const stops = tabStopsIn(layers.at(-1) ?? document.body);
      const place = stops.indexOf(element);
      (stops[place + 1] ?? stops[place - 1])?.focus();
    };
  }, [control]);
}

/** Leads Tab from one end of the layer to the other, and into it from outside. */
function keepTabInside(layer: HTMLElement, event: KeyboardEvent) {
  const stops = tabStopsIn(layer);
  const focused = document.activeElement;
  const side = event.shiftKey ? Node.DOCUMENT_POSITION_PRECEDING : Node.DOCUMENT_POSITION_FOLLOWING;
  if (focused && layer.contains(focused) && stops.some((stop) => focused.compareDocumentPosition(stop) & side)) return;
  event.preventDefault();
  stops.at(event.shiftKey ? -1 : 0)?.focus();
}

/** Holds the focus in an open overlay. Returns the properties that its layer needs for that. */
export function useHeldFocus(
  layer: RefObject<View | null>,
  { name, isOpen, onEscape }: { name: string; isOpen: boolean; onEscape: () => void },
): object | undefined {
  const escape = useEffectEvent(onEscape);
  useFocusReturn(isOpen);
  useEffect(() => {
    if (!isOpen) return;
    const element = layer.current as unknown as HTMLElement;
    const onKeyDown = (event: KeyboardEvent) => {
      if (event.key === 'Tab' && isOnTop(element)) keepTabInside(element, event);
      if (event.key === 'Escape' && !event.repeat && isOnTop(element)) escape();
    };
    layers.push(element);
    if (!element.contains(document.activeElement)) element.focus({ preventScroll: true });
    // Capturing: fields keep their keys to themselves.
    document.addEventListener('keydown', onKeyDown, true);
    return () => {
      layers.splice(layers.indexOf(element), 1);
      document.removeEventListener('keydown', onKeyDown, true);
    };
    // With another name it is another dialog, which takes the focus anew.
  }, [layer, isOpen, name]);
  return { tabIndex: -1, inert: !isOpen };
}
