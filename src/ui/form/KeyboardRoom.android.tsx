import { KeyboardAvoidingView, type ViewProps } from 'react-native';

export function KeyboardRoom(props: ViewProps) {
  return <KeyboardAvoidingView {...props} behavior="height" />;
}
