import { render, screen, within } from '@testing-library/react-native';
import { Text } from '../Text';
import { ModalWindow } from './ModalWindow.ios';

const modal = (name: string, props: object = {}) => (
  <ModalWindow key={name} testID={name} {...props}>
    <Text>{name}</Text>
  </ModalWindow>
);

test('a pop-up over a drawer is drawn in it, and stays when the drawer closes', () => {
  render(<>{[modal('drawer'), modal('question', { isPopup: true })]}</>);
  expect(within(screen.getByTestId('drawer')).getByText('question')).toBeTruthy();
  expect(screen.queryByTestId('question')).toBeNull();

  screen.rerender(<>{[modal('question', { isPopup: true })]}</>);
  expect(within(screen.getByTestId('question')).getByText('question')).toBeTruthy();
});

test('a modal within another shows at once; one beside it when that has closed', () => {
  const drawer = <ModalWindow key="drawer">{modal('choices')}</ModalWindow>;
  render(<>{[drawer, modal('notice')]}</>);
  expect(screen.getByText('choices')).toBeTruthy();
  expect(screen.queryByText('notice')).toBeNull();

  screen.rerender(<>{[modal('notice')]}</>);
  expect(screen.getByText('notice')).toBeTruthy();
});
