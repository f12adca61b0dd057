import { renderHook } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';
import { useAppState } from './appHooks';

test('tells when the app comes to the front and when it leaves', () => {
  let change: (state: AppStateStatus) => void = () => {};
  const remove = jest.fn();
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    change = listener;
    return { remove };
  });
  AppState.currentState = 'active';
  const told: string[] = [];
  const { unmount } = renderHook(() =>
    useAppState({
      onForeground: (state) => told.push(`front ${state}`),
      onBackground: (state) => told.push(`away ${state}`),
      onChange: (state, previous) => told.push(`${previous} > ${state}`),
    }),
  );
  (['inactive', 'background', 'active'] as const).forEach((state) => change(state));
  expect(told).toEqual([
    'away inactive',
    'active > inactive',
    'inactive > background',
    'front active',
    'background > active',
  ]);
  unmount();
  expect(remove).toHaveBeenCalled();
});
