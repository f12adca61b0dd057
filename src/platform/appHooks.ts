import { useEffect } from 'react';
import { AppState, type AppStateStatus } from 'react-native';

export interface AppStateCallbacks {
  onForeground?: (state: AppStateStatus) => void;
  onBackground?: (state: AppStateStatus) => void;
  onChange?: (state: AppStateStatus, previous: AppStateStatus) => void;
}

const isAway = (state: AppStateStatus) => state === 'inactive' || state === 'background';

/** Tells when the app comes to the front or leaves it. The callbacks of the first showing serve for the screen's life. */
export function useAppState({ onForeground, onBackground, onChange }: AppStateCallbacks): void {
  useComponentMount(() => {
    let previous = AppState.currentState;
    const subscription = AppState.addEventListener('change', (state) => {
      if (isAway(previous) && state === 'active') onForeground?.(state);
      else if (isAway(state) && previous === 'active') onBackground?.(state);
      onChange?.(state, previous);
      previous = state;
    });
    return () => subscription.remove();
  });
}

/** Runs the function once when the screen is first shown; what it returns runs when the screen closes. */
export function useComponentMount(onMount: () => void | (() => void)): void {
  // eslint-disable-next-line react-hooks/exhaustive-deps
  useEffect(onMount, []);
}
