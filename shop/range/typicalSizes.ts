import type { ProductRecord } from './records';

// Length, width and height in centimetres and weight in kilograms of a product as it is packed.

const BY_PICTURE: Record<string, [number, number, number, number]> = {
  fridge: [66, 60, 170, 62],
  doubleFridge: [76, 91, 178, 104],
  chestFreezer: [60, 112, 85, 46],
  washer: [60, 60, 85, 66],
  twinTub: [48, 82, 92, 24],
  dishwasher: [60, 60, 85, 48],
  stove: [60, 60, 90, 52],
  gasPlate: [36, 66, 12, 4.2],
  microwave: [36, 48, 28, 13],
  airFryer: [34, 28, 35, 5.4],
  kettle: [22, 16, 25, 1.2],
  toaster: [30, 18, 20, 1.4],
  blender: [20, 18, 40, 2.8],
  mixer: [38, 24, 33, 6.5],
  iron: [30, 12, 15, 1.3],
  vacuum: [42, 30, 32, 6],
  heater: [48, 26, 66, 11],
  fan: [42, 42, 120, 3.6],
  tv: [28, 123, 78, 14],
  monitor: [20, 61, 46, 4.6],
  laptop: [25, 36, 2, 1.8],
  tablet: [1, 16, 25, 0.5],
  phone: [1, 8, 16, 0.2],
  soundbar: [12, 90, 7, 5.5],
  speaker: [10, 22, 10, 0.8],
  partySpeaker: [34, 36, 68, 13],
  headphones: [20, 18, 8, 0.3],
  gameConsole: [26, 39, 10, 4.5],
  camera: [7, 12, 9, 0.5],
  powerStation: [24, 32, 26, 9],
  printer: [36, 44, 18, 5.2],
  couch: [92, 210, 88, 62],
  armchair: [82, 78, 104, 22],
  table: [90, 160, 76, 38],
  tvStand: [42, 150, 52, 34],
  bed: [204, 152, 110, 48],
  mattress: [188, 152, 28, 31],
  duvet: [50, 40, 25, 2.4],
  pillow: [70, 45, 15, 0.8],
  pot: [30, 30, 22, 5],
  pan: [46, 28, 6, 1.1],
  plates: [30, 30, 32, 8.5],
  shoe: [31, 20, 12, 0.8],
  boot: [34, 24, 14, 1.6],
  pram: [82, 48, 104, 7.2],
  carSeat: [48, 44, 66, 5.1],
  cot: [124, 66, 96, 19],
  kettleBraai: [60, 58, 98, 12],
  gasBraai: [56, 132, 112, 38],
  drumBraai: [50, 92, 80, 14],
  spade: [8, 22, 104, 2.1],
  hose: [38, 38, 14, 2.9],
  mower: [120, 46, 104, 18],
  patioSet: [82, 92, 22, 27],
  tent: [64, 20, 20, 5.6],
  gazebo: [156, 22, 22, 17],
  campChair: [92, 16, 16, 3.2],
  bicycle: [136, 22, 76, 15],
  kennel: [86, 66, 74, 17],
  petBed: [70, 55, 18, 1.2],
  aquarium: [52, 30, 36, 9],
  wheelbarrow: [140, 62, 60, 11],
  officeChair: [66, 62, 118, 13],
  desk: [60, 120, 75, 29],
  drill: [28, 10, 24, 1.9],
  ladder: [14, 48, 152, 5.3],
  tyre: [63, 63, 21, 9],
  carBattery: [24, 18, 19, 15],
};

const WEIGHTS: Record<string, number> = { kg: 1, g: 0.001, L: 1.04, l: 1.04, ml: 0.00104 };

/** The weight that a size such as "6 x 330 ml" names. */
const weightOf = (size: string): number | undefined => {
  const [, count = '1', amount = '', unit = ''] = /^(?:(\d+) x )?([\d.]+) (kg|g|L|l|ml)$/.exec(size) ?? [];
  return amount ? Number(count) * Number(amount) * (WEIGHTS[unit] ?? 1) : undefined;
};

const tenths = (value: number): number => Math.max(0.1, Math.round(value * 10) / 10);

export const typicalSize = (picture: string, size: string): ProductRecord['dimensions'] => {
  const known = BY_PICTURE[picture];
  if (known) {
    const [length, width, height, kilograms] = known;
    return { length, width, height, weight: kilograms };
  }
  const weight = weightOf(size);
  // A litre of groceries is about 11 cm wide and 14 cm high.
  const scale = Math.cbrt(weight ?? 0.5);
  return {
    length: tenths(8 * scale),
    width: tenths(11 * scale),
    height: tenths(14 * scale),
    weight: Math.max(0.01, Math.round((weight ?? 0.5) * 1.05 * 100) / 100),
  };
};
