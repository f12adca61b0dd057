import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, View } from 'react-native';
import { KeyboardRoom } from './KeyboardRoom';

test('a form below the bars ends where the keyboard begins, and has all its room again afterwards', () => {
  const [top, height] = [103, 707];
  jest.mocked(View.prototype as View).measure.mockImplementation((done) => done(0, 0, 390, height, 0, top));
  render(<KeyboardRoom testID="form" />);
  const form = screen.getByTestId('form');
  fireEvent(form, 'layout');

  act(() => DeviceEventEmitter.emit('keyboardDidShow', { endCoordinates: { screenY: 500 } }));
  expect(form).toHaveStyle({ paddingBottom: 310 });
  act(() => DeviceEventEmitter.emit('keyboardDidHide', { endCoordinates: { screenY: 763 } }));
  expect(form).not.toHaveStyle({ paddingBottom: 310 });
});
