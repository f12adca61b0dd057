import { BackHandler } from 'react-native';
import { backKeyHook, type AddBackKeyListener } from './backKeyHandler';

/** Android's back key. An iPhone has none and never calls the handler. */
export const addBackKeyListener: AddBackKeyListener = (handler) => {
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => handler() === true);
  return () => subscription.remove();
};

export const useBackKey = backKeyHook(addBackKeyListener);
