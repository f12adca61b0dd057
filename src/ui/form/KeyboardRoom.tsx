import { KeyboardAvoidingView, type ViewProps } from 'react-native';

/** Keeps its content above the keyboard. */
export function KeyboardRoom(props: ViewProps) {
  return <KeyboardAvoidingView {...props} behavior="padding" />;
}
