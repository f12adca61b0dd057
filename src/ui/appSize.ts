import { Dimensions, useWindowDimensions } from 'react-native';

/** Past this a browser window shows the app as a column in its middle. */
const WIDEST_PHONE = 600;
const COLUMN = 480;

const widthIn = (window: number) => (window > WIDEST_PHONE ? COLUMN : window);

/** The size that the app has on the screen. It changes when a phone is turned or a browser window is resized. */
export function useAppSize(): { width: number; height: number } {
  const { width, height } = useWindowDimensions();
  return { width: widthIn(width), height };
}

/** The app's width at this moment, for code that draws nothing. */
export const appWidth = () => widthIn(Dimensions.get('window').width);
