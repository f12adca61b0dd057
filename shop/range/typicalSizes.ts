import type { ProductRecord } from './records';

// Length, width and height in centimetres and weight in kilograms of a product as it is packed.

const BY_PICTURE: Record<string, [number, number, number, number]> = {};

const WEIGHTS: Record<string, number> = { kg: 1, g: 0.001, L: 1.04, l: 1.04, ml: 0.00104 };

/** The weight that a size such as "6 x 330 ml" names. */
const weightOf = (size: string): number | undefined => {
  const [, count = '1', amount = '', unit = ''] = /^(?:(\d+) x )?([\d.]+) (kg|g|L|l|ml)$/.exec(size) ?? [];
  return amount ? Number(count) * Number(amount) * (WEIGHTS[unit] ?? 1) : undefined;
};

const tenths = (value: number): number => Math.max(0.1, Math.round(value * 10) / 10);

export const typicalSize = (picture: string, size: string): ProductRecord['dimensions'] => {
  const weight = weightOf(size);
  const known = BY_PICTURE[picture];
  if (known && weight === undefined) {
    const [length, width, height, kilograms] = known;
    return { length, width, height, weight: kilograms };
  }
  // A litre of groceries is about 11 cm wide and 14 cm high.
  const scale = Math.cbrt(weight ?? 0.5);
  return {
    length: tenths(8 * scale),
    width: tenths(11 * scale),
    height: tenths(14 * scale),
    weight: Math.max(0.01, Math.round((weight ?? 0.5) * 1.05 * 100) / 100),
  };
};
