import { fireEvent, render } from '@testing-library/react-native';
import { Path, Svg } from 'react-native-svg';
import type { Icon } from './icon';
import { Icons } from './Icons';

const { Onboarding, Payment, Notification, ...single } = Icons;
const all: Icon[] = [single, Onboarding, Payment, Notification].flatMap((group) => Object.values(group));

test('every icon draws, and no two alike', () => {
  const drawn = all.map((Drawn) => JSON.stringify(render(<Drawn />).toJSON()));
  expect(new Set(drawn).size).toBe(141);
});

test.each([
  ['its own size and colour', {}, { width: 14, height: 8, stroke: '#111' }],
  ['numbers', { width: 28, height: 16, color: '#00a651' }, { width: 28, height: 16, stroke: '#00a651' }],
  ['digits', { width: '48', height: '48' }, { width: 48, height: 48, stroke: '#111' }],
  ['one side', { width: '28' }, { width: 28, height: 16, stroke: '#111' }],
  ['a colour in its style', { style: [{ margin: 4 }, { color: '#fff' }] }, { width: 14, height: 8, stroke: '#fff' }],
])('takes %s', (_, props, { stroke, ...size }) => {
  const { UNSAFE_getByType } = render(<Icons.ChevronDown {...props} />);
  expect(UNSAFE_getByType(Svg).props).toMatchObject(size);
  expect(UNSAFE_getByType(Path).props.stroke).toBe(stroke);
});

test('takes a press', () => {
  const onPress = jest.fn();
  const { getByRole } = render(<Icons.Info onPress={onPress} accessibilityLabel="Delivery fee" />);
  fireEvent.press(getByRole('button', { name: 'Delivery fee' }));
  expect(onPress).toHaveBeenCalledTimes(1);
});
