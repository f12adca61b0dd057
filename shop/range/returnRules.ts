import type { ProductRecord } from './records';

// What may go back, for which reasons, and what the shopper is asked.

export const REASONS = [
  { value: 'DAMAGED', label: 'It arrived damaged', needsPhoto: true },
  { value: 'WRONG_ITEM', label: 'I received the wrong item', needsPhoto: true },
  { value: 'FAULTY', label: 'It does not work', needsPhoto: false },
  { value: 'NOT_AS_DESCRIBED', label: 'It is not as described', needsPhoto: false },
  { value: 'CHANGED_MIND', label: 'I changed my mind', needsPhoto: false },
];

export const RESOLUTIONS = [
  { value: 'REFUND', label: 'Refund' },
  { value: 'EXCHANGE', label: 'Exchange' },
  { value: 'REPAIR', label: 'Repair' },
];

export const MOST_PHOTOS = 3;

/** The field of each answer, by the name under which it is updated. */
export const ANSWER_FIELDS = {
  OPENED: 'opened',
  ORIGINAL_PACKAGING: 'originalPackaging',
  USED_ITEM: 'usedItem',
  CONFIRM_PACKAGING: 'packageItemForCourier',
} as const;

export type Answers = Partial<Record<(typeof ANSWER_FIELDS)[keyof typeof ANSWER_FIELDS], boolean>>;

/** Why a line can't be returned; empty where the shop gives no reason. */
export type Bar = { reasonShortDescription?: string; reasonLongDescription: string; colour: string }[];

const bar = (reasonShortDescription: string | undefined, reasonLongDescription: string, colour = '#C62828'): Bar => [
  { reasonShortDescription, reasonLongDescription, colour },
];

export const RETURNED = bar('Already returned', 'Every unit of this item has been returned.', '#5F6B7A');

export function barOf({ fee, liquor, category }: ProductRecord, isDelivered: boolean): Bar | undefined {
  if (fee) return [];
  if (!isDelivered) return bar('Not delivered yet', 'An item can be returned once it is with you.', '#5F6B7A');
  if (liquor) return bar(undefined, 'Liquor can be returned in a store only');
  return category.startsWith('AC') ? bar('Perishable', 'Chilled food cannot be returned.') : undefined;
}

/** Appliances, TVs and computers have all four questions, groceries none, all else one. */
export function questionsOf({ category }: ProductRecord) {
  if (category.startsWith('A')) return {};
  const usedItemMessage = 'Has the item been used?';
  if (!/^[GHI]/.test(category)) return { usedItemMessage };
  return {
    notOpenedMessage: 'Has the box been opened?',
    originalPackagingMessage: 'Do you have the original packaging?',
    usedItemMessage,
    packageCourierMessage: 'Will you pack the item for the courier?',
  };
}

export const needsPhoto = (reason: string | undefined): boolean =>
  REASONS.some(({ value, needsPhoto }) => value === reason && needsPhoto);

/** What an entry lacks before it can be submitted. */
export function faultsOf(entry: { reason?: string; photos: string[]; answers: Answers }, product: ProductRecord) {
  return {
    reason: entry.reason === undefined,
    photo: needsPhoto(entry.reason) && entry.photos.length === 0,
    packaging: questionsOf(product).packageCourierMessage !== undefined && !entry.answers.packageItemForCourier,
  };
}
