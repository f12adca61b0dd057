/** What gestures need around the whole app. Loaded before anything else. */
export { GestureHandlerRootView as GestureRoot } from 'react-native-gesture-handler';
