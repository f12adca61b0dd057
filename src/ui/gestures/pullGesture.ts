/** Below this a finger may still mean a tap or a sideways swipe. */
const SLOP = 6;
/** The list follows at half the finger's way, as if held by a spring. */
const RESISTANCE = 0.5;
const LONGEST_PULL = 96;
/** Let go past this, the pull refreshes. */
export const ENOUGH = 56;

interface PullListener {
  /** How far the list is pulled; 0 when it was let go. */
  onMove(distance: number): void;
  onRefresh(): void;
}

interface Start {
  x: number;
  y: number;
  isPull: boolean;
}

const preventDefault = (event: Event) => event.preventDefault();

/** Nothing between what was touched and the list is scrolled down. */
function isAtTop(target: EventTarget | null, list: HTMLElement): boolean {
  let node = target instanceof Element ? target : null;
  for (; node && node !== list; node = node.parentElement) if (node.scrollTop > 0) return false;
  return true;
}

/** A press that became a pull must not open the tile on which it ends. */
function swallowClick(list: HTMLElement) {
  const swallow = (event: Event) => {
    event.preventDefault();
    event.stopPropagation();
  };
  list.addEventListener('click', swallow, { capture: true, once: true });
  setTimeout(() => list.removeEventListener('click', swallow, { capture: true }), 50);
}

/** Follows pulls by finger and mouse on `list` until the returned function is called. */
export function followPulls(list: HTMLElement, { onMove, onRefresh }: PullListener): () => void {
  const ended = new AbortController();
  const { signal } = ended;
  let start: Start | null = null;
  let distance = 0;

  const begin = (event: Event, { clientX, clientY }: Touch | MouseEvent) => {
    start = isAtTop(event.target, list) ? { x: clientX, y: clientY, isPull: false } : null;
    distance = 0;
  };
  const move = (event: Event, { clientX, clientY }: Touch | MouseEvent) => {
    if (!start) return;
    const down = clientY - start.y;
    const sideways = Math.abs(clientX - start.x);
    if (!start.isPull) {
      if (Math.max(Math.abs(down), sideways) < SLOP) return;
      if (down < sideways || !event.cancelable) {
        start = null;
        return;
      }
      start.isPull = true;
      list.addEventListener('selectstart', preventDefault);
    }
    // Else the browser would scroll, or reload the whole page.
    event.preventDefault();
    distance = Math.min(Math.max(down * RESISTANCE, 0), LONGEST_PULL);
    onMove(distance);
  };
  const end = () => {
    const wasPull = start?.isPull;
    start = null;
    if (!wasPull) return;
    list.removeEventListener('selectstart', preventDefault);
    swallowClick(list);
    onMove(0);
    if (distance >= ENOUGH) onRefresh();
  };
  const cancel = () => {
    distance = 0;
    end();
  };

  list.addEventListener(
    'touchstart',
    (event) => (event.touches.length === 1 ? begin(event, event.touches[0]) : cancel()),
    {
      signal,
      passive: true,
    },
  );
  list.addEventListener('touchmove', (event) => move(event, event.touches[0]), { signal, passive: false });
  list.addEventListener('touchend', end, { signal });
  list.addEventListener('touchcancel', cancel, { signal });
  list.addEventListener('mousedown', (event) => event.button === 0 && begin(event, event), { signal });
  // On the window: the mouse may leave the list while its button is held.
  window.addEventListener('mousemove', (event) => move(event, event), { signal });
  window.addEventListener('mouseup', end, { signal });
  return () => {
    list.removeEventListener('selectstart', preventDefault);
    ended.abort();
  };
}
