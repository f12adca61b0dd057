import { renderHook } from '@testing-library/react-native';
import { useParametersCount } from './useParametersCount';

test('new parameters count, the same ones drawn again do not', () => {
  const first = { code: 'A' };
  const { result, rerender } = renderHook(useParametersCount, { initialProps: first });
  const counts = [first, { code: 'A' }, { code: 'B' }].map((params) => {
    rerender(params);
    return result.current;
  });
  expect(counts).toEqual([0, 1, 2]);
});
