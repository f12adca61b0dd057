import { colours } from '../theme';

const SIZE = 32;
const INSET = 4;

const STYLES = `
.telvo-arrow { position: fixed; z-index: 10000; box-sizing: border-box; width: ${SIZE}px; height: ${SIZE}px;
  border-radius: 50%; background: ${colours.surface}; box-shadow: 0 1px 6px rgba(0, 0, 0, 0.35); cursor: pointer;
  user-select: none; }
.telvo-arrow::after { content: ''; position: absolute; top: 11px; left: 9px; width: 8px; height: 8px;
  border: solid ${colours.text}; border-width: 2px 2px 0 0; rotate: 45deg; }
.telvo-arrow.back { scale: -1 1; }
.telvo-arrow.spent { opacity: 0.4; cursor: default; }
`;

function rowAround(element: Element | null): Element | null {
  if (!element) return null;
  const scrolls = element.scrollWidth > element.clientWidth + 1 && getComputedStyle(element).overflowX === 'auto';
  return scrolls ? element : rowAround(element.parentElement);
}

/** Shows an arrow at each end of the sideways row under the mouse, where there is more to see. For browsers only. */
export function followMouse(): void {
  let row: Element | null = null;

  const arrows = ([-1, 1] as const).map((direction) => {
    const arrow = document.createElement('div');
    arrow.className = direction < 0 ? 'telvo-arrow back' : 'telvo-arrow';
    arrow.title = direction < 0 ? 'Back' : 'More';
    arrow.hidden = true;
    // A keyboard and a screen reader go along a row by its items.
    arrow.ariaHidden = 'true';
    arrow.addEventListener('mousedown', (event) => event.preventDefault());
    arrow.addEventListener('click', () =>
      row?.scrollBy({ left: direction * row.clientWidth * 0.8, behavior: 'smooth' }),
    );
    return { arrow, direction };
  });
  const isArrow = (target: EventTarget | null) => arrows.some(({ arrow }) => arrow === target);

  const showOn = (next: Element | null) => {
    row = next;
    for (const { arrow, direction } of arrows) {
      if (!row) {
        arrow.hidden = true;
        continue;
      }
      const { left, right, top, height } = row.getBoundingClientRect();
      const isSpent = (direction < 0 ? row.scrollLeft : row.scrollWidth - row.clientWidth - row.scrollLeft) <= 1;
      // Under the mouse it stays, or one click too many would open what lies below.
      arrow.hidden = isSpent && !arrow.matches(':hover');
      arrow.classList.toggle('spent', isSpent);
      arrow.style.left = `${direction < 0 ? left + INSET : right - SIZE - INSET}px`;
      arrow.style.top = `${top + (height - SIZE) / 2}px`;
    }
  };

  document.addEventListener('pointerover', ({ target, pointerType }) => {
    if (!isArrow(target)) showOn(pointerType === 'mouse' ? rowAround(target as Element) : null);
  });
  // Whatever else scrolls, or a key opens, takes the row from under its arrows.
  document.addEventListener('scroll', ({ target }) => showOn(target === row ? row : null), true);
  document.addEventListener('keydown', () => showOn(null), true);

  document.head.append(Object.assign(document.createElement('style'), { textContent: STYLES }));
  document.body.append(...arrows.map(({ arrow }) => arrow));
}
