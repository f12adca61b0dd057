import type { NotificationData, NotificationMessage } from '../records';

interface NotificationType {
  title: string;
  /** Heavier sections stand higher; 0 when left out. */
  weight?: number;
  subTitle?: string;
  showInQuickLinks: boolean;
}

export type KnownType = 'order' | 'promo' | 'redeem';

export const NOTIFICATION_TYPES: Readonly<Record<KnownType, NotificationType>> = {
  order: { title: 'Orders', weight: 10, showInQuickLinks: true },
  promo: { title: 'Promotions', showInQuickLinks: true },
  redeem: { title: 'Redeemable', subTitle: 'Apply coupons on trolley to get discount', showInQuickLinks: true },
};

export const KNOWN_TYPES = Object.keys(NOTIFICATION_TYPES) as KnownType[];

const OTHER: NotificationType = { title: 'Other', weight: -1, showInQuickLinks: false };

export interface InboxSection {
  key: string;
  /** None for the section of all other messages. */
  type?: KnownType;
  title: string;
  subtitle?: string;
  data: NotificationMessage[];
}

const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined);

/** Some senders put blanks around their keys, or something else where a text belongs: that is of no use to the inbox. */
export function readable(message: NotificationMessage): NotificationMessage {
  const texts = Object.entries(message.data ?? {}).filter(([, value]) => typeof value === 'string');
  const data: NotificationData = Object.fromEntries(texts.map(([key, value]) => [key.trim(), value]));
  return { ...message, title: textOf(message.title), body: textOf(message.body), data };
}

export const knownTypeOf = ({ data }: NotificationMessage) => KNOWN_TYPES.find((type) => type === data?.type);

const rowOf = (type?: KnownType) => (type ? NOTIFICATION_TYPES[type] : OTHER);
const weightOf = (type?: KnownType) => rowOf(type).weight ?? 0;
const timeOf = ({ received, sent }: NotificationMessage) => received ?? sent ?? 0;

/** The sections of all types, or that of the selected one; in each the newest message comes first. */
export function inboxSections(messages: readonly NotificationMessage[], selected?: KnownType): InboxSection[] {
  return [...new Set(messages.map(knownTypeOf))]
    .filter((type) => !selected || type === selected)
    .sort((one, other) => weightOf(other) - weightOf(one))
    .map((type) => ({
      key: type ?? 'other',
      type,
      title: rowOf(type).title,
      subtitle: rowOf(type).subTitle,
      data: messages.filter((each) => knownTypeOf(each) === type).sort((one, other) => timeOf(other) - timeOf(one)),
    }));
}
