import type { AlertButton, AlertOptions, ShowAlert } from './alertOptions';
import { addBackKeyListener } from './backKey';

/**
 * The browser's own modal dialog lies above everything the app draws, keeps the focus inside and
 * makes the rest of the page unreachable, for the keyboard and a screen reader alike.
 */
const STYLES = `
.telvo-alert { box-sizing: border-box; width: 280px; max-width: calc(100vw - 32px); max-height: calc(100vh - 32px);
  margin: auto; padding: 0; border: 0; border-radius: 14px; overflow: auto; background: #fff; color: #111;
  font: 14px/1.35 system-ui, sans-serif; text-align: center; box-shadow: 0 12px 40px rgba(0, 0, 0, 0.25); }
.telvo-alert::backdrop { background: rgba(0, 0, 0, 0.4); }
.telvo-alert h2 { margin: 0; padding: 20px 16px 4px; font-size: 17px; font-weight: 600; }
.telvo-alert p { margin: 0; padding: 0 16px; white-space: pre-line; overflow-wrap: anywhere; }
.telvo-alert div { display: flex; flex-wrap: wrap; margin-top: 20px; }
.telvo-alert button { flex: 1 0 100%; min-height: 48px; padding: 8px; border: 0; border-top: 1px solid #ddd;
  background: none; color: #0062cc; font: inherit; font-size: 17px; cursor: pointer; }
.telvo-alert .pair button { flex-basis: 40%; }
.telvo-alert .pair button + button { border-left: 1px solid #ddd; }
.telvo-alert button:hover, .telvo-alert button:active { background: #f2f2f2; }
.telvo-alert button:focus-visible { outline: 2px solid #0062cc; outline-offset: -3px; }
.telvo-alert .cancel { font-weight: 600; }
.telvo-alert .destructive { color: #c62828; }
`;

const waiting: AlertOptions[] = [];
let isShowing = false;

function element<Tag extends keyof HTMLElementTagNameMap>(tag: Tag, text = '', className = '') {
  const made = document.createElement(tag);
  made.textContent = text;
  made.className = className;
  return made;
}

function addStyles() {
  if (document.getElementById('telvo-alert-styles')) return;
  const styles = element('style', STYLES);
  styles.id = 'telvo-alert-styles';
  document.head.append(styles);
}

function showNext() {
  const options = waiting.shift();
  isShowing = options !== undefined;
  if (!options) return;

  const { title, message, buttons, cancelable = false, onDismiss } = options;
  const choices: readonly AlertButton[] = buttons?.length ? buttons : [{ text: 'OK' }];
  const dialog = element('dialog', '', 'telvo-alert');
  dialog.setAttribute('role', 'alertdialog');
  dialog.setAttribute('aria-label', title);

  const close = (answer?: () => void) => {
    stopBackKey();
    // Only now may the dialog close: whatever closes it before that opens it again.
    dialog.removeEventListener('close', reopen);
    dialog.close();
    dialog.remove();
    try {
      answer?.();
    } finally {
      showNext();
    }
  };
  const dismiss = () => {
    if (cancelable) close(onDismiss);
    return true;
  };
  const reopen = () => dialog.showModal();
  const stopBackKey = addBackKeyListener(dismiss);

  dialog.append(element('h2', title));
  if (message) {
    const text = element('p', message);
    text.id = 'telvo-alert-message';
    dialog.setAttribute('aria-describedby', text.id);
    dialog.append(text);
  }
  const row = element('div', '', choices.length === 2 ? 'pair' : '');
  for (const choice of choices) {
    const button = element('button', choice.text, choice.style);
    button.type = 'button';
    button.addEventListener('click', () => close(choice.onPress));
    row.append(button);
  }
  dialog.append(row);

  // The browser lets the focus leave through its own bars; a platform alert keeps it.
  dialog.addEventListener('keydown', (event) => {
    const isAtEnd = document.activeElement === (event.shiftKey ? row.firstElementChild : row.lastElementChild);
    if (event.key !== 'Tab' || !isAtEnd) return;
    event.preventDefault();
    const next = event.shiftKey ? row.lastElementChild : row.firstElementChild;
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
}

/** One at a time: a second alert waits until the first one is answered. */
export const showAlert: ShowAlert = (options) => {
  waiting.push(options);
  if (!isShowing) showNext();
};
