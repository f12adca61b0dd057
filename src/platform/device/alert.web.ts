import type { AlertOptions, ShowAlert } from './alertOptions';
import { openDialog } from './browserDialog';

const waiting: AlertOptions[] = [];
let isShowing = false;

function showNext() {
  const options = waiting.shift();
  isShowing = options !== undefined;
  if (!options) return;

  const answer = (callback?: () => void) => () => {
    try {
      callback?.();
    } finally {
      showNext();
    }
  };
  const { title, message, buttons, cancelable = false, onDismiss } = options;
  openDialog({
    title,
    message,
    buttons: (buttons?.length ? buttons : [{ text: 'OK' }]).map((button) => ({
      ...button,
      onPress: answer(button.onPress),
    })),
    cancelable,
    onDismiss: answer(onDismiss),
  });
}

/** One at a time: a second alert waits until the first one is answered. */
export const showAlert: ShowAlert = (options) => {
  waiting.push(options);
  if (!isShowing) showNext();
};
