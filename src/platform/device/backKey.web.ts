import { backKeyHook, type AddBackKeyListener, type BackKeyHandler } from './backKeyHandler';

/*
 * A browser tells of its back button only after it went back. So each press is undone at once, before the
 * navigator hears of it; then the handlers are asked, and when none dealt with it the browser goes back again.
 *
 * Every history entry carries its position, which tells a step back from one forward. Below the app's first
 * entry lies one more, so that a press on the first screen can be asked about too instead of leaving the page.
 */
const handlers: BackKeyHandler[] = [];

const browserGo = history.go.bind(history);
const browserPush = history.pushState.bind(history);
const browserReplace = history.replaceState.bind(history);

/** Where the app believes to be. */
let position: number = history.state?.position ?? 0;
/**
 * Moves under way that the navigator must hear of, its own and presses that no handler dealt with: until when each is
 * waited for. Some never come, where a frame that has closed left entries behind.
 */
let passing: number[] = [];
const letPass = () => passing.push(Date.now() + 1000);
/** How many entries the press went back that is being undone. */
let pressed = 0;

function handle(steps: number) {
  const isHandled = handlers.toReversed().some((handler) => handler() === true);
  if (isHandled) return;
  if (position - steps <= 0) {
    browserGo(-steps - 1);
  } else {
    letPass();
    browserGo(-steps);
  }
}

function onPopState(event: PopStateEvent) {
  const arrived: unknown = event.state?.position;
  if (typeof arrived !== 'number') return;

  passing = passing.filter((deadline) => deadline > Date.now());
  if (passing.shift()) {
    position = arrived;
  } else if (arrived === position) {
    event.stopImmediatePropagation();
    const steps = pressed;
    pressed = 0;
    if (steps > 0) handle(steps);
  } else if (arrived < position && (handlers.length > 0 || arrived === 0)) {
    event.stopImmediatePropagation();
    pressed = position - arrived;
    browserGo(pressed);
  } else {
    position = arrived;
  }
}

history.go = (delta) => {
  if (delta) letPass();
  browserGo(delta);
};
history.pushState = (state, unused, url) => {
  position++;
  browserPush({ ...state, position }, unused, url);
};
history.replaceState = (state, unused, url) => browserReplace({ ...state, position }, unused, url);

if (position === 0) {
  const state: unknown = history.state;
  history.replaceState(state, '');
  history.pushState(state, '');
}
// Capturing: before the navigator's own listener, whenever that was added.
window.addEventListener('popstate', onPopState, { capture: true });

export const addBackKeyListener: AddBackKeyListener = (handler) => {
  // A function of its own for each call, so that the same handler can be added twice.
  const added: BackKeyHandler = () => handler();
  handlers.push(added);
  return () => {
    const index = handlers.indexOf(added);
    if (index >= 0) handlers.splice(index, 1);
  };
};

export const useBackKey = backKeyHook(addBackKeyListener);
