import { Component, type ErrorInfo, type ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { FailedPage } from './FailedPage';

export interface ErrorBoundaryInfo {
  error: unknown;
  /** Where in the tree it happened. */
  stack: { componentStack?: string | null } | string;
  tag: string;
}

export type ErrorDisplay = (info: ErrorBoundaryInfo, content: ReactNode) => ReactNode;

interface ErrorBoundaryProps {
  tag: string;
  onError: (info: ErrorBoundaryInfo) => void;
  /** What stands in for the content after a failure; it is handed the content to show it once more. */
  errorDisplay?: ErrorDisplay;
  /** What the content is about: with another one it is tried again. */
  subject?: string;
  /** False where the page before is no way out. */
  hasBack?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

interface ErrorBoundaryState {
  failed: boolean;
  info?: ErrorBoundaryInfo;
}

/** Keeps a failure while drawing to the part of the screen that it happened in, and reports it once. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, ErrorBoundaryState> {
  state: ErrorBoundaryState = { failed: false };

  static getDerivedStateFromError(): ErrorBoundaryState {
    return { failed: true };
  }

  componentDidCatch(error: unknown, stack: ErrorInfo) {
    const info = { error, stack, tag: this.props.tag };
    this.setState({ info });
    this.props.onError(info);
  }

  componentDidUpdate(before: ErrorBoundaryProps, { failed }: ErrorBoundaryState) {
    if (failed && before.subject !== this.props.subject) this.retry();
  }

  private readonly retry = () => this.setState({ failed: false, info: undefined });

  private content() {
    const { errorDisplay, hasBack, children } = this.props;
    const { failed, info } = this.state;
    if (!failed) return children;
    if (!info) return null;
    if (!errorDisplay) return <FailedPage onRetry={this.retry} hasBack={hasBack} />;
    return (
      <OrNothing>
        <Display of={() => errorDisplay(info, <OrNothing>{children}</OrNothing>)} />
      </OrNothing>
    );
  }

  render() {
    return <View style={this.props.style}>{this.content()}</View>;
  }
}

function Display({ of }: { of: () => ReactNode }) {
  return of();
}

/** Content that has failed before and may fail again. */
class OrNothing extends Component<{ children: ReactNode }, { failed: boolean }> {
  state = { failed: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  render() {
    return this.state.failed ? null : this.props.children;
  }
}
