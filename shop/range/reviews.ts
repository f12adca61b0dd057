/*
 * Makes up the reviews of a product from its code and its number of reviews. Each product gets a
 * mood, which pulls all its ratings down to a different degree; the rating then decides which
 * opinions can be picked and whether the product is recommended. Draws are keyed by product,
 * review and purpose, so nothing is stored here between calls.
 */
import { between, chance, oneOf } from './chance';
import type { ProductRecord } from './records';

// Reviews that shoppers wrote before the shop opened. Those that are sent to it are kept by the room that takes them.

export type ReviewRecord = {
  id: string;
  nickname: string;
  rating: number;
  title: string;
  text: string;
  recommended: boolean;
  /** Days before the day on which it is read. */
  daysAgo: number;
  /** Number of pictures. */
  photos: number;
};

/**
 * The space that ends the first string matters: without it the split would give "ImraanJabu" as
 * one name.
 */
const NAMES = (
  'Thandi Sipho Lerato Johan Naledi Pieter Ayesha Bongani Chantal Dineo Ebrahim Fatima Gerhard Hlengiwe Imraan ' +
  'Jabu Kagiso Liezl Mandla Nomsa Oupa Precious Riaan Sibongile Tebogo Unathi Vusi Wilna Xolani Yolandi Zanele'
).split(' ');
const PLACES = 'JHB CPT DBN PTA Kasi Karoo Bloem Mzansi PE Polokwane'.split(' ');

/**
 * Title and text are picked as a pair, so that they never contradict each other.
 */
type Opinion = [title: string, text: string];

/**
 * Needs at least one opinion for each rating from 1 to 5, since `ratingOf` can return any of them.
 */
const OPINIONS: Record<number, Opinion[]> = {
  5: [
    ['Love it', 'Exactly what I was looking for. I would buy it again tomorrow.'],
    ['Best value', 'I compared prices for weeks and this was the best deal by far.'],
    ['Lekker!', 'Arrived a day early and well packed. The whole family is happy with it.'],
    ['Highly recommended', 'We have had ours for three months now and there is nothing to complain about.'],
    ['Worth every cent', 'Good quality, and the price was right. Thank you for the quick delivery.'],
  ],
  4: [
    ['Very good', 'Does what it says. One star off because the box was a little dented.'],
    ['Happy', 'Good quality for the price. Delivery took a day longer than promised.'],
    ['Almost perfect', 'I like it a lot, I only wish that there were more colours to choose from.'],
  ],
  3: [
    ['It is okay', 'Not bad and not great. For the price I can live with it.'],
    ['Smaller than I thought', 'Check the measurements before you order. Otherwise fine.'],
  ],
  2: [
    ['Expected more', 'It works, but the quality is not what I am used to from this shop.'],
    ['Not for me', 'The picture looked better than the real thing. I gave it to my brother.'],
  ],
  1: [['Disappointed', 'Mine arrived damaged. The store replaced it without trouble, but I lost a week.']],
};

/**
 * The rating is one more than the number of limits passed. A draw of 0.5 with mood 0.6 gives 0.3,
 * which passes three limits and makes 4 stars; with mood 1 it stays 0.5, passes all four and makes
 * 5.
 */
const ratingOf = (key: string, mood: number): number => {
  const luck = chance(key, 'rating') * mood;
  return [0.02, 0.06, 0.14, 0.42].filter((limit) => luck > limit).length + 1;
};

/** Newest first. */
export const reviewsOf = (product: ProductRecord): ReviewRecord[] => {
  const mood = 0.6 + chance(product.code, 'mood') * 0.4;
  // Review `i` falls in its own slice of 700 days, which keeps the list newest first without
  // sorting. With 10 reviews a slice is 70 days: for `i` 3 and a draw of 0.5 the age is 2 + 245 =
  // 247 days. A product with 0 reviews gives an empty list and never reaches the division.
  return Array.from({ length: product.reviews }, (_, i) => {
    const key = `${product.code}/${i}`;
    const rating = ratingOf(key, mood);
    const [title, text] = oneOf(key, 'opinion', OPINIONS[rating] ?? []);
    return {
      id: key.replace(/\W/g, '-'),
      nickname: `${oneOf(key, 'name', NAMES)}${oneOf(key, 'place', PLACES)}${between(key, 'number', 1, 99)}`,
      rating,
      title,
      text,
      recommended: rating >= 4,
      daysAgo: 2 + Math.floor((700 * (i + chance(key, 'day'))) / product.reviews),
      photos: chance(key, 'photos') < 0.08 ? between(key, 'photo count', 1, 3) : 0,
    };
  });
};
