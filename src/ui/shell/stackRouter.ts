import { StackRouter, type StackRouterOptions } from '@react-navigation/native';

/** A stack whose "navigate" goes back to the nearest page of that name, whoever asks, before it opens a new one. */
export function GoBackStackRouter(options: StackRouterOptions): ReturnType<typeof StackRouter> {
  const router = StackRouter(options);
  return {
    ...router,
    getStateForAction: (state, action, config) =>
      router.getStateForAction(
        state,
        action.type === 'NAVIGATE' ? { ...action, payload: { ...action.payload, pop: true } } : action,
        config,
      ),
  };
}
