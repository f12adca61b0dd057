/** The design values that repeat. A screen's own exact figure stays with the screen. */
export const colours = {
  primary: '#FFDD00',
  text: '#111',
  textMuted: 'rgba(60, 60, 67, 0.6)',
  link: '#0075FF',
  selected: '#00A651',
  error: '#eb5757',
  surface: '#fff',
  page: '#F5F5F5',
  border: '#E5E5EA',
  disabled: '#ddd',
  overlay: 'rgba(0, 0, 0, 0.5)',
} as const;

export const spacing = { xs: 4, s: 8, m: 12, l: 16, xl: 24, xxl: 32 } as const;

export const radii = { s: 4, m: 8, l: 12, round: 999 } as const;

export const textSizes = { caption: 11, small: 12, body: 14, title: 16, heading: 20, display: 26 } as const;

/** The least height and width of anything that is tapped. */
export const TOUCH_TARGET = 44;
