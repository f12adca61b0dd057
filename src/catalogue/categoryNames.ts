import type { CategoryNode } from './categoryNode';

interface CategoryTap {
  code: string;
  title?: string;
  category_name: string;
  category_level: string;
}

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    select_category: CategoryTap;
    select_category_c2: CategoryTap;
    select_category_c3: CategoryTap;
  }
}

type Named = Pick<CategoryNode, 'title' | 'isPromotion'>;

/** "C1" to "C3"; below the promotions "P1" to "P3". */
export function levelOf({ isPromotion }: Pick<CategoryNode, 'isPromotion'>, level: number): string {
  return `${isPromotion ? 'P' : 'C'}${level}`;
}

/**
 * How analytics name the page of a category, by the way to it: "C2 > Groceries > Pantry". `prefix` is what stays the
 * same for its sisters: "C2 > Groceries >".
 */
export function namesOf(...path: [Named, ...Named[]]): { screen_name: string; prefix: string } {
  const titles = path.map(({ title }) => title);
  const level = levelOf(path[0], path.length);
  return {
    screen_name: [level, ...titles].join(' > '),
    prefix: `${[level, ...titles.slice(0, -1)].join(' > ')} >`,
  };
}

/** What each tap on a category tells. */
export function tapOf({ link, title, isPromotion }: CategoryNode, level: 1 | 2 | 3): CategoryTap {
  return { code: link, title, category_name: title, category_level: levelOf({ isPromotion }, level) };
}
