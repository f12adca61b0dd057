/** A browser counts a drag that ends on what it began on as a press too. Called while dragging, this prevents that. */
export function dragIsNoPress(): void {
  const stop = (event: Event) => event.stopPropagation();
  const end = () => {
    // The press follows at once, before any timer.
    setTimeout(() => window.removeEventListener('click', stop, true));
    for (const name of ENDS) window.removeEventListener(name, end, true);
  };
  window.addEventListener('click', stop, true);
  for (const name of ENDS) window.addEventListener(name, end, true);
}

const ENDS = ['pointerup', 'pointercancel'] as const;
