import { PAGE_NAMES, PAGES } from '../pages';
import type { AppBarConfigEntry, BarTable, BottomBarConfigEntry } from './barSettings';
import { NavigationBarDefaultItems } from './menuItems';

/** One row for each page whose column has a value. */
function column<Entry>(cell: (page: (typeof PAGES)[keyof typeof PAGES]) => Entry | undefined): BarTable<Entry> {
  const rows = PAGE_NAMES.map((name) => [name, cell(PAGES[name])] as const);
  return Object.fromEntries(rows.filter((row): row is [(typeof PAGE_NAMES)[number], Entry] => row[1] !== undefined));
}

export const appBarConfig = column<AppBarConfigEntry>(({ appBar }) => appBar);

const tabOf = (name: string) => {
  const index = NavigationBarDefaultItems.findIndex((item) => item.name === name);
  return index < 0 ? undefined : index;
};

export const bottomBarConfigPlpRedesign = column<BottomBarConfigEntry>(
  ({ menu }) =>
    menu && {
      type: 'Menu',
      selected: tabOf(menu),
      // The trolley's summary lies right above its menu.
      style: menu === 'Trolley' ? { borderTopWidth: 0 } : { borderTopColor: '#EEEEEE', borderTopWidth: 1 },
    },
);

/** Where the side menu can be pulled out at the left edge. */
export const navDrawerPeek = PAGE_NAMES.filter((name) => PAGES[name].hasMenuEdge);
