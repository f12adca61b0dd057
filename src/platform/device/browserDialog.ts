import { addBackKeyListener } from './backKey';

export interface DialogButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  /** False: the dialog stays open. */
  mayClose?: () => boolean;
  onPress?: () => void;
}

export interface DialogOptions {
  title: string;
  /** What a screen reader calls the dialog, where the title names its field. */
  label?: string;
  message?: string;
  /** What the shopper fills in. */
  field?: HTMLElement;
  buttons: readonly DialogButton[];
  cancelable: boolean;
  onDismiss?: () => void;
}

const STYLES = `
.telvo-dialog { box-sizing: border-box; width: 280px; max-width: calc(100vw - 32px); max-height: calc(100vh - 32px);
  margin: auto; padding: 0; border: 0; border-radius: 14px; overflow: auto; background: #fff; color: #111;
  font: 14px/1.35 system-ui, sans-serif; text-align: center; box-shadow: 0 12px 40px rgba(0, 0, 0, 0.25); }
.telvo-dialog::backdrop { background: rgba(0, 0, 0, 0.4); }
.telvo-dialog h2 { margin: 0; padding: 20px 16px 4px; font-size: 17px; font-weight: 600; }
.telvo-dialog p { margin: 0; padding: 0 16px; white-space: pre-line; overflow-wrap: anywhere; }
.telvo-dialog input { box-sizing: border-box; min-height: 44px; width: calc(100% - 32px); margin: 12px 16px 0;
  padding: 8px 12px; border: 1px solid #999; border-radius: 8px; background: #fff; color: #111; font: inherit; font-size: 17px; }
.telvo-dialog div { display: flex; flex-wrap: wrap; margin-top: 20px; }
.telvo-dialog button { flex: 1 0 100%; min-height: 48px; padding: 8px; border: 0; border-top: 1px solid #ddd;
  background: none; color: #0062cc; font: inherit; font-size: 17px; cursor: pointer; }
.telvo-dialog .pair button { flex-basis: 40%; }
.telvo-dialog .pair button + button { border-left: 1px solid #ddd; }
.telvo-dialog button:hover, .telvo-dialog button:active { background: #f2f2f2; }
.telvo-dialog :focus-visible { outline: 2px solid #0062cc; outline-offset: -3px; }
.telvo-dialog .cancel { font-weight: 600; }
.telvo-dialog .destructive { color: #c62828; }
`;

function element<Tag extends keyof HTMLElementTagNameMap>(tag: Tag, text = '', className = '') {
  const made = document.createElement(tag);
  made.textContent = text;
  made.className = className;
  return made;
}

function addStyles() {
  if (document.getElementById('telvo-dialog-styles')) return;
  const styles = element('style', STYLES);
  styles.id = 'telvo-dialog-styles';
  document.head.append(styles);
}

/**
 * Shows a dialog that looks like a phone's own. It is the browser's modal one: above everything the app draws, with the
 * focus inside and the rest of the page out of reach, for the keyboard and a screen reader alike.
 *
 * Returns what closes it without an answer.
 */
export function openDialog({
  title,
  label = title,
  message,
  field,
  buttons,
  cancelable,
  onDismiss,
}: DialogOptions): () => void {
  const dialog = element('dialog', '', 'telvo-dialog');
  dialog.setAttribute('role', field ? 'dialog' : 'alertdialog');
  dialog.setAttribute('aria-label', label);

  const close = () => {
    stopBackKey();
    // Only now may the dialog close: whatever closes it before that opens it again.
    dialog.removeEventListener('close', reopen);
    dialog.close();
    dialog.remove();
  };
  const dismiss = () => {
    if (cancelable) {
      close();
      onDismiss?.();
    }
    return true;
  };
  const reopen = () => dialog.showModal();
  const stopBackKey = addBackKeyListener(dismiss);

  dialog.append(element('h2', title));
  if (message) {
    const text = element('p', message);
    text.id = 'telvo-dialog-message';
    dialog.setAttribute('aria-describedby', text.id);
    dialog.append(text);
  }
  if (field) dialog.append(field);

  const row = element('div', '', buttons.length === 2 ? 'pair' : '');
  for (const { text, style, mayClose, onPress } of buttons) {
    const button = element('button', text, style);
    button.type = 'button';
    button.addEventListener('click', () => {
      if (mayClose?.() === false) return;
      close();
      onPress?.();
    });
    row.append(button);
  }
  dialog.append(row);

  // The browser lets the focus leave through its own bars; a platform's dialog keeps it.
  dialog.addEventListener('keydown', (event) => {
    const first = field ?? row.firstElementChild;
    const [end, next] = event.shiftKey ? [first, row.lastElementChild] : [row.lastElementChild, first];
    if (event.key !== 'Tab' || document.activeElement !== end) return;
    event.preventDefault();
    if (next instanceof HTMLElement) next.focus();
  });
  dialog.addEventListener('cancel', (event) => {
    event.preventDefault();
    dismiss();
  });
  dialog.addEventListener('close', reopen);
  dialog.addEventListener('click', (event) => {
    if (event.target === dialog) dismiss();
  });

  addStyles();
  document.body.append(dialog);
  dialog.showModal();
  return close;
}
