import type { ConsignmentEntry, DeliveryGroup, OrderConsignment, OrderRecord } from '@/orders/records';
import { isTvLicenceFee, TV_LICENCE_FINE_PRODUCT_CODE } from '@/product/tvLicenceProducts';

const MONTHS = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];
const FINISHED = ['Delivered', 'Cancelled', 'Collected'];

/** "07 Mar 2024": the day as the platform wrote it, whatever the phone's time zone. */
export function formatDate(timestamp = ''): string {
  const [year, month = '', day] = timestamp.split('T')[0]!.split('-');
  return day ? `${day} ${MONTHS[Number(month) - 1] ?? month.slice(0, 3)} ${year}` : '';
}

/** "AWAITING_PAYMENT" reads "Awaiting Payment". */
export function formatStatus(text = ''): string {
  const words = text.replaceAll('_', ' ').toLowerCase();
  return words.replace(/(^| )\S/g, (start) => start.toUpperCase());
}

/** A formatted amount without its currency sign, and without cents when there are none. */
export const formatPrice = (formattedValue = '') => formattedValue.slice(1).replace(/\.00$/, '');

export const itemCount = (quantity: number) => `${quantity} ${quantity > 1 ? 'items' : 'item'}`;

export const isLogReturnDisabled = (status = '') => status.toUpperCase() !== 'COMPLETED';

export const unitsOf = (parts: readonly { entries?: ConsignmentEntry[] }[] = []) =>
  parts.flatMap(({ entries = [] }) => entries).reduce((sum, { quantity = 0 }) => sum + quantity, 0);

export type GroupType = 'Delivery' | 'Store pickup';

/** A group, and its place among those of its kind. */
export interface PlacedGroup {
  group: DeliveryGroup;
  /** In the reply, which is the same for an order's details and its tracking. */
  position: number;
  type: GroupType;
  index: number;
  total: number;
  quantity: number;
}

/** Deliveries first, then pickups. */
export function placeGroups(groups: readonly DeliveryGroup[] = []): PlacedGroup[] {
  const all = groups.map((group, position) => {
    const type: GroupType = group.selectedFufilmentMode === 'COLLECT' ? 'Store pickup' : 'Delivery';
    return { group, position, type, quantity: unitsOf([group]) };
  });
  return ['Delivery', 'Store pickup'].flatMap((kind) =>
    all.filter(({ type }) => type === kind).map((each, at, { length }) => ({ ...each, index: at + 1, total: length })),
  );
}

export const groupTitle = ({ type, index, total }: Pick<PlacedGroup, 'type' | 'index' | 'total'>) =>
  `${type} - ${index} of ${total}`;

/** Owed licence fees have no picture worth showing: the product behind them lends its own. */
export function groupPicture({ entries = [] }: DeliveryGroup): { image?: string; showTVLicenseImage: boolean } {
  const [first, second] = entries.map(({ orderEntry }) => orderEntry?.product);
  const shown = first?.code === TV_LICENCE_FINE_PRODUCT_CODE ? second : first;
  return { image: shown?.images?.[0]?.url, showTVLicenseImage: isTvLicenceFee(first?.code) };
}

export interface Estimate {
  /** In bold, on a line of its own. */
  headline?: string;
  text?: string;
}

const isNormalConsignment = ({ entries }: OrderConsignment) =>
  entries?.[0]?.orderEntry?.product?.tradingType?.toLowerCase() === 'normal';

/** When a group will be with the shopper, or how it ended. */
export function getEstimate(group: DeliveryGroup, order: OrderRecord | undefined): Estimate {
  if (FINISHED.includes(formatStatus(group.statusCode))) return { text: group.statusFriendly };
  const consignment = order?.consignments?.find(({ code }) => code === group.consignmentCode);
  if (!consignment) return {};
  const isCollected = group.selectedFufilmentMode?.toLowerCase() === 'collect';
  if (isCollected && isNormalConsignment(consignment)) {
    return { headline: 'Next Day Pickup', text: '(Available for orders placed before 12:00 pm)' };
  }
  const when = consignment.estimatedFulfilmentDescription;
  return when ? { text: (isCollected ? 'Est. collection: ' : 'Est. delivery: ') + when } : {};
}

/** A step's progress text: the first field of its record, whose name the platform chooses. */
export function progressOf({ trackingProgressDetails = [] }: DeliveryGroup, key: string): string | undefined {
  const detail = trackingProgressDetails.find(
    (each) => each?.trackingProgressStep === key && Object.keys(each).length > 1,
  );
  return detail && Object.values(detail)[0];
}

/** What a tile shows in place of the product's price of today. */
export function orderValueOf({ orderEntry }: ConsignmentEntry, hasPersonalDiscounts: boolean): string | undefined {
  const paid = orderEntry.totalPrice?.formattedValue;
  const price = orderEntry.product.price?.formattedValue;
  if (hasPersonalDiscounts) return paid ?? price;
  return price ? undefined : paid;
}
