import { act, render, screen, within } from '@testing-library/react-native';
import { Modal } from 'react-native';
import { Text } from '../Text';
import { ModalWindow } from './ModalWindow.ios';

const modal = (name: string, props: object = {}) => (
  <ModalWindow key={name} testID={name} {...props}>
    <Text>{name}</Text>
  </ModalWindow>
);

/** Until a modal that has closed has moved out. */
const pause = () => act(() => jest.runAllTimers());

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  pause();
  jest.useRealTimers();
});

test('a pop-up over a drawer is drawn in it, and stays when the drawer has closed', () => {
  render(<>{[modal('drawer'), modal('question', { isPopup: true })]}</>);
  expect(within(screen.getByTestId('drawer')).getByText('question')).toBeTruthy();
  expect(screen.queryByTestId('question')).toBeNull();

  screen.rerender(<>{[modal('question', { isPopup: true })]}</>);
  pause();
  expect(within(screen.getByTestId('question')).getByText('question')).toBeTruthy();
});

test('a modal within another shows at once; one beside it when that has moved out', () => {
  const drawer = <ModalWindow key="drawer">{modal('choices')}</ModalWindow>;
  render(<>{[drawer, modal('notice')]}</>);
  expect(screen.getByText('choices')).toBeTruthy();
  expect(screen.queryByText('notice')).toBeNull();

  screen.rerender(<>{[modal('notice')]}</>);
  expect(screen.queryByText('notice')).toBeNull();
  pause();
  expect(screen.getByText('notice')).toBeTruthy();
});

test('a modal that opens anew while it moves out waits for the end of that, and no longer', () => {
  const sheet = (visible: boolean) => modal('sheet', { visible, animationType: 'slide' });
  render(sheet(true));
  screen.rerender(sheet(false));
  screen.rerender(sheet(true));
  expect(screen.queryByText('sheet')).toBeNull();
  act(() => screen.UNSAFE_getByType(Modal).props.onDismiss());
  expect(screen.getByText('sheet')).toBeTruthy();

  // It soon closes again, and has all its time for that.
  act(() => jest.advanceTimersByTime(800));
  screen.rerender(sheet(false));
  screen.rerender(sheet(true));
  act(() => jest.advanceTimersByTime(800));
  expect(screen.queryByText('sheet')).toBeNull();
});
