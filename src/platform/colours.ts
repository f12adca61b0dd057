export const PRIMARY_COLOR = '#FFDD00';
export const BACKGROUND_COLOR = '#fff';
export const DISABLED_COLOR = '#ddd';
