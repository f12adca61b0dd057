import { CartWrites } from './cartWrites';

test('nobody waits for ever for a lost write, but its late end is told', async () => {
  jest.useFakeTimers();
  const writes = new CartWrites();
  const told: boolean[] = [];
  writes.isChanging$({}).subscribe((isChanging) => told.push(isChanging));
  let answer!: () => void;
  const written = writes.follow(() => new Promise<void>((resolve) => (answer = resolve)));
  expect(told).toEqual([false, true]);
  jest.runAllTimers();
  expect(told).toEqual([false, true, false]);
  answer();
  await written;
  expect(told).toEqual([false, true, false, true, false]);
});
