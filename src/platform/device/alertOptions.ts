export interface AlertButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
}

export interface AlertOptions {
  title: string;
  message?: string;
  /** One "OK" when left out. Android shows at most three. */
  buttons?: readonly AlertButton[];
  /** True: a tap beside the alert or the back key closes it too. */
  cancelable?: boolean;
  /** Called when the alert was closed without a button. */
  onDismiss?: () => void;
}

export type ShowAlert = (options: AlertOptions) => void;
