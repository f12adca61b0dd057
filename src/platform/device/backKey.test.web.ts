import type { addBackKeyListener as Add } from './backKey';

// jsdom, unlike browsers, counts a move asked for while it tells of another from the entry that it is leaving.
const go = history.go.bind(history);
history.go = (delta) => void setTimeout(() => go(delta));
const { addBackKeyListener } = jest.requireActual<{ addBackKeyListener: typeof Add }>('./backKey');

/** What the navigator would hear of. */
const heard: unknown[] = [];
window.addEventListener('popstate', (event) => heard.push(event.state?.id));

/** Turns, not time: on a busy machine a single wait can end before the moves have happened. */
async function settled() {
  for (let turn = 0; turn < 10; turn++) await new Promise((resolve) => setTimeout(resolve, 5));
}
/** As the browser's own button does it, past the page's `history.go`. */
const pressBack = () => {
  history.back();
  return settled();
};

test('the newest handler is asked first; what none deals with goes to the navigator', async () => {
  history.replaceState({ id: 'home' }, '');
  history.pushState({ id: 'list' }, '');
  history.pushState({ id: 'product' }, '');
  const asked: string[] = [];
  const removeFirst = addBackKeyListener(() => {
    asked.push('first');
  });
  const removeSecond = addBackKeyListener(() => {
    asked.push('second');
    return true;
  });

  await pressBack();
  expect([asked, heard, history.state.id]).toEqual([['second'], [], 'product']);

  removeSecond();
  await pressBack();
  expect([asked, heard, history.state.id]).toEqual([['second', 'first'], ['list'], 'list']);

  // The navigator's own way back is no press of the key.
  history.go(-1);
  await settled();
  expect([asked.length, heard, history.state.id]).toEqual([2, ['list', 'home'], 'home']);

  // On the first screen too, and the app is still there afterwards.
  await pressBack();
  expect([asked.length, heard.length, history.state.id]).toEqual([3, 2, 'home']);
  removeFirst();
});
