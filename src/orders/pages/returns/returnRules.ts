import { max } from 'date-fns/max';
import type { CommerceEvents } from '@/platform/analytics/events';
import { fileNameOf, type PickedImage } from '@/platform/device/pictureRecords';
import type { ReturnEntryView, ReturnFile } from '../../returnRecords';

/** Whether the shopper may go on from this entry. */
export function isComplete(entry: ReturnEntryView | undefined): boolean {
  if (!entry) return false;
  const lacksPhoto = entry.imagesRequired && entry.images.length === 0;
  return !(entry.packageHasError || entry.imageHasError || lacksPhoto || entry.invalidReasonMsg);
}

export function refundData(entries: ReturnEntryView[]): CommerceEvents['refund'] {
  return {
    currency: 'ZAR',
    value: entries.reduce((sum, { total }) => sum + total, 0),
    items: entries.map((entry) => ({
      item_brand: entry.brand,
      item_category: entry.category,
      item_category_2: entry.category_2,
      item_category_3: entry.category_3,
      item_category_4: entry.category_4,
      item_name: entry.name,
      price: entry.price_value,
      quantity: entry.selectedQuantity,
    })),
  };
}

/** A photo as it is uploaded; nothing for one that came without its bytes. */
export function fileOf(picture: PickedImage): ReturnFile | undefined {
  if (!picture.base64) return undefined;
  const fileName = fileNameOf(picture);
  return {
    encodedImageString: picture.base64.replace('data:image/png;base64,', ''),
    mimeType: `image/${fileName.slice(fileName.lastIndexOf('.') + 1)}`,
    fileName,
    realFileName: fileName,
  };
}

/** The first one that the picker can give: it knows no seconds. */
export const wholeMinute = (date: Date): Date => new Date(Math.ceil(date.getTime() / 60_000) * 60_000);

/** Where the picker begins while no date is chosen: at the present time of day, on the first day that is allowed. */
export function firstPickUp(now: Date, minDate: Date): Date {
  const onFirstDay = new Date(minDate);
  onFirstDay.setHours(now.getHours(), now.getMinutes());
  return max([now, onFirstDay, minDate]);
}

/** "05 - Mar - 2024" */
export function pickUpDayOf(date: Date): string {
  const [, month, day, year] = date.toDateString().split(' ');
  return `${day} - ${month} - ${year}`;
}
