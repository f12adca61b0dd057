import type { StyleProp, ViewStyle } from 'react-native';
import type { AppBarProps } from '@/navigation/BarContainerContext';
import { colours } from '@/ui/theme';
import type { BottomBarProps } from './BottomBar';

type AppBarWord = 'Self' | 'Hidden' | 'Empty' | 'SearchProduct' | 'SearchOrder' | 'Default';

/** The app bar that a route asks for. "Self" leaves the bar to the page. */
export type AppBarConfigEntry =
  | AppBarWord
  | {
      type: 'Title' | 'Empty' | 'Hidden' | 'SearchProduct' | 'SearchOrder';
      text?: string;
      mode?: AppBarProps['mode'];
    };

export type BottomBarConfigEntry =
  'Menu' | 'Hidden' | 'Default' | { type: 'Menu'; selected?: number; style?: StyleProp<ViewStyle> };

/** Bars by route name, whatever the case of its letters. */
export type BarTable<Entry> = Readonly<Record<string, Entry>>;

export interface BarsState {
  app: AppBarProps;
  bottom: BottomBarProps;
}

export type BarsAction =
  { type: 'app'; props: AppBarProps } | { type: 'bottom'; props: BottomBarProps } | { type: 'all'; data: BarsState };

export function barsReducer(state: BarsState, action: BarsAction): BarsState {
  switch (action.type) {
    case 'app':
      return { ...state, app: action.props };
    case 'bottom':
      return { ...state, bottom: action.props };
    case 'all':
      return action.data;
    default:
      return state;
  }
}

export function entryFor<Entry>(table: BarTable<Entry>, page: string): Entry | undefined {
  const wanted = page.toLowerCase();
  return Object.entries(table).find(([name]) => name.toLowerCase() === wanted)?.[1];
}

const VARIANTS: Partial<Record<string, AppBarProps['variant']>> = {
  Title: 'text',
  Empty: 'empty',
  Hidden: 'hidden',
  SearchProduct: 'search',
  SearchOrder: 'search',
};

/** Undefined leaves the bar as it is. */
export function appBarOf(entry: AppBarConfigEntry | undefined, byDefault: AppBarProps): AppBarProps | undefined {
  if (entry === 'Self') return undefined;
  const { type, text, mode } = typeof entry === 'object' ? entry : { type: entry };
  const variant = VARIANTS[type ?? ''];
  if (!variant) return byDefault;
  if (typeof entry !== 'object') return { ...byDefault, variant };
  return { ...byDefault, variant, mode, ...(type === 'Title' && { title: text }) };
}

export const backgroundOf = ({ backgroundColor, mode = 'dark' }: AppBarProps): string =>
  backgroundColor ?? (mode === 'dark' ? '#000000' : colours.surface);

export const HIDDEN: BottomBarProps = { variant: 'hidden' };

export function bottomBarOf(entry: BottomBarConfigEntry | undefined, menu: BottomBarProps): BottomBarProps {
  if (entry === 'Menu') return menu;
  if (typeof entry !== 'object' || entry.type !== 'Menu') return HIDDEN;
  return { ...menu, selected: entry.selected, style: entry.style };
}
