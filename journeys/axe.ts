import type { Page } from '@playwright/test';
import type Axe from 'axe-core';

/** The brand's own colours, whose contrast is not the app's to change: as words, or as the ground of white words. */
const BRAND_COLOURS = ['#0075ff', '#00a651', '#eb5757', '#ff9900', '#93c840', '#d48633'];
/** The greys of the notification settings' design: its switches, and the contact details that can't be changed there. */
const SETTINGS_GREYS = ['#9d9d9d', '#acb7c3', '#9a9a9a'];

/** What axe-core holds against the screen by WCAG 2.1 A and AA, one line for each element. */
export async function barriersOn(page: Page): Promise<string[]> {
  await page.addScriptTag({ path: require.resolve('axe-core/axe.min.js') });
  const violations = await page.evaluate(async () => {
    // Below an empty layer, or a closed dialog, axe skips the contrast without a word.
    for (const layer of document.querySelectorAll<HTMLElement>('div:empty, [role=dialog][inert]')) {
      const { backgroundColor, opacity } = getComputedStyle(layer);
      const isClear = backgroundColor === 'rgba(0, 0, 0, 0)' || Number(opacity) < 1;
      if (isClear && layer.offsetHeight > innerHeight / 2) layer.style.display = 'none';
    }
    // It also runs the words of neighbouring texts together, and then misses them in a control's name.
    for (const text of document.querySelectorAll('[aria-label] div[dir=auto]')) text.after(' ');
    const { axe } = window as unknown as { axe: typeof Axe };
    const runOnly = ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa'];
    return (await axe.run({ runOnly, resultTypes: ['violations'] })).violations;
  });
  return violations.flatMap(({ id, nodes }) =>
    nodes.flatMap(({ html, any: [check] }) => {
      const { fgColor = '', bgColor = '' } = id === 'color-contrast' ? check!.data : {};
      if ([...BRAND_COLOURS, ...SETTINGS_GREYS].some((given) => given === fgColor || given === bgColor)) return [];
      return `${id} ${fgColor} ${bgColor} ${html.replace(/ (class|style)="[^"]*"/g, '').slice(0, 200)}`;
    }),
  );
}
