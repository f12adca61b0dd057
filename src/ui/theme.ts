import { BACKGROUND_COLOR, DISABLED_COLOR, PRIMARY_COLOR } from '@/platform/colours';

/** The design values that repeat. A screen's own exact figure stays with the screen. */
export const colours = {
  primary: PRIMARY_COLOR,
  text: '#111',
  /** For words: 4.5 to 1 on every light ground. Drawings may be paler. */
  textMuted: '#69696E',
  iconMuted: 'rgba(60, 60, 67, 0.6)',
  link: '#0075FF',
  selected: '#00A651',
  error: '#EB5757',
  /** A darker red, in which small words can be read. */
  errorText: '#C62828',
  promotion: '#D40F7D',
  deal: '#93C840',
  surface: BACKGROUND_COLOR,
  page: '#F5F5F5',
  border: '#E5E5EA',
  disabled: DISABLED_COLOR,
  overlay: 'rgba(0, 0, 0, 0.5)',
} as const;

export const spacing = { xs: 4, s: 8, m: 12, l: 16, xl: 24, xxl: 32 } as const;

export const radii = { s: 4, m: 8, l: 12, round: 999 } as const;

export const textSizes = { caption: 11, small: 12, body: 14, title: 16, heading: 20, display: 26 } as const;

/** The least height and width of anything that is tapped. */
export const TOUCH_TARGET = 44;

/** Below this width a phone has no room for what only adorns. */
export const NARROW = 375;
