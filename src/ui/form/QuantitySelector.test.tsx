import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { QuantitySelector } from './QuantitySelector';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const wait = (time: number) => act(() => jest.advanceTimersByTime(time));

test('tells each tap at once and the last one when the taps pause; its owner can take it back', () => {
  const onChange = jest.fn();
  const settled = jest.fn((_count: number, reset: (count: number) => void) => reset(1));
  render(<QuantitySelector onChange={onChange} debouncedOnChange={settled} />);
  for (let taps = 0; taps < 3; taps++) {
    press('Increase quantity');
    wait(1999);
  }
  expect(onChange.mock.calls).toEqual([[2], [3], [4]]);
  expect(settled).not.toHaveBeenCalled();
  wait(1);
  expect(settled.mock.calls).toEqual([[4, expect.any(Function)]]);
  screen.getByText('1');
});

test.each([
  [3, 'Increase quantity', [4]],
  [1, 'Decrease quantity', []],
])('from %i, %s and gone: hands over %j', (initialQuantity, name, counts) => {
  const settled = jest.fn();
  const { unmount } = render(<QuantitySelector initialQuantity={initialQuantity} debouncedOnChange={settled} />);
  press(name);
  unmount();
  wait(5000);
  expect(settled.mock.calls.map(([count]) => count)).toEqual(counts);
});

test('stays within its limits, and takes a new quantity only while it is enabled', () => {
  const { rerender } = render(<QuantitySelector min={1} max={2} initialQuantity={1} />);
  press('Decrease quantity');
  screen.getByText('1');
  press('Increase quantity');
  press('Increase quantity');
  screen.getByText('2');
  rerender(<QuantitySelector min={1} max={9} initialQuantity={7} disabled />);
  screen.getByText('2');
  rerender(<QuantitySelector min={1} max={9} initialQuantity={7} />);
  screen.getByText('7');
});
