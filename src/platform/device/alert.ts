import { Alert } from 'react-native';
import type { ShowAlert } from './alertOptions';

export const showAlert: ShowAlert = ({ title, message, buttons, cancelable = false, onDismiss }) =>
  Alert.alert(title, message, buttons ? [...buttons] : undefined, { cancelable, onDismiss });
