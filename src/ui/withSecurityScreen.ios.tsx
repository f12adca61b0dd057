/*
 * Wraps a screen so that an empty view takes its place whenever the app is not in front, following
 * the app state from mount to unmount.
 */
import { Component as ReactComponent, type ComponentType } from 'react';
import { AppState, View, type AppStateStatus, type NativeEventSubscription } from 'react-native';

/**
 * iOS passes through `inactive` on its way to the background, so both count as away.
 */
const isAway = (state: AppStateStatus) => state === 'background' || state === 'inactive';

function SecurityScreen() {
  return <View />;
}

/** Hides what a screen shows while the app is in the background, where the system keeps a picture of it. */
export function withSecurityScreen<Props extends object>(Component: ComponentType<Props>): ComponentType<Props> {
  return class WithSecurityScreen extends ReactComponent<Props, { showSecurityScreen: boolean }> {
    /**
     * Change events tell only of later changes, so the first state is read directly.
     */
    state = { showSecurityScreen: isAway(AppState.currentState) };
    private subscription?: NativeEventSubscription;

    componentDidMount() {
      this.subscription = AppState.addEventListener('change', (state) =>
        this.setState({ showSecurityScreen: isAway(state) }),
      );
    }

    componentWillUnmount() {
      this.subscription?.remove();
    }

    render() {
      // The screen is unmounted while hidden: its local state starts anew on return.
      return this.state.showSecurityScreen ? <SecurityScreen /> : <Component {...this.props} />;
    }
  };
}
