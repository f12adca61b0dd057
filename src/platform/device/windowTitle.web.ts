const APP = 'Telvo';

/** Of all that is on show; the last one counts. */
let shown: { title: string }[] = [];

function show(titles: typeof shown) {
  shown = titles;
  const title = titles.at(-1)?.title;
  document.title = title ? `${title} | ${APP}` : APP;
}

/** Names the browser's tab, and so its history and bookmarks, until the returned function is called. */
export function showTitle(title: string | undefined): (() => void) | undefined {
  if (!title) return undefined;
  const entry = { title };
  show([...shown, entry]);
  return () => show(shown.filter((other) => other !== entry));
}
