import { AppState, type AppStateStatus, type NativeEventSubscription } from 'react-native';

/** Calls back each time the app returns to the foreground; a start is no return. */
export function onReturn(callback: () => void): NativeEventSubscription {
  let previous: AppStateStatus = 'active';
  return AppState.addEventListener('change', (state) => {
    const isBack = state === 'active' && previous !== 'active';
    previous = state;
    if (isBack) callback();
  });
}
