import type { WithSpringConfig } from 'react-native-reanimated';

/** How everything that is dragged comes to rest. */
export const SPRING_CONFIG = {
  damping: 100,
  mass: 1,
  stiffness: 100,
  overshootClamping: true,
} as const satisfies WithSpringConfig;

/** What a widget lets its owner set of a spring. */
export type SpringSettings = Partial<Record<'damping' | 'mass' | 'stiffness', number>>;

/** What the settings of a widget's own spring are laid over. */
export const SOFT_SPRING = { damping: 10, mass: 1, stiffness: 100 } as const satisfies WithSpringConfig;

/** How far ahead a release is carried, in seconds: a short flick counts more than a long slow drag. */
const CARRIED = 0.4;

export function clamp(value: number, lower: number, upper: number): number {
  'worklet';
  return Math.min(Math.max(value, lower), upper);
}

/** The one of the points that is nearest to where the release carries the value. */
export function snapPoint(value: number, velocity: number, points: readonly number[]): number {
  'worklet';
  const aim = value + CARRIED * velocity;
  return points.reduce((nearest, point) => (Math.abs(point - aim) < Math.abs(nearest - aim) ? point : nearest));
}
