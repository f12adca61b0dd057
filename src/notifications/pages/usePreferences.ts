import { useState } from 'react';
import { ProfilePageService } from '@/account/profileService';
import type { CommunicationPreferences } from '@/account/userRecords';
import { useShopperVisit } from '@/auth/useShopperVisit';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { useShopperChange } from '@/platform/api/userHooks';
import { Identity } from '@/platform/identity';
import { Turns } from '@/platform/turns';

/** The field of the record behind each control. */
const FIELDS = {
  Email: 'optInEmail',
  Call: 'optInPhone',
  SMS: 'optInSms',
  Daily: 'newsletterDailyDeals',
  Weekly: 'newsletterWeeklyDeals',
  I1: 'shoppingInterest01',
  I2: 'shoppingInterest02',
  I3: 'shoppingInterest03',
  I4: 'shoppingInterest04',
} as const;

export type ChangeKey = keyof typeof FIELDS;

declare module '@/platform/analytics/events' {
  interface AnalyticsEvents {
    update_communication_preference: Partial<Record<Lowercase<ChangeKey>, boolean>>;
  }
}

const identity = new Identity();
/** A read waits for a running save, also for that of a page that has been closed. */
const requests = new Turns();

/** How the shopper may be contacted: read at each visit, and changed only once a change is saved. */
export function usePreferences() {
  const [record, setRecord] = useState<CommunicationPreferences>();
  const [running, setRunning] = useState(0);
  const [hasAsked, setAsked] = useState(false);

  /** What the request gives becomes the record; after a failure the record stays as it was. */
  const run = async (request: () => Promise<CommunicationPreferences | undefined>) => {
    const isWanted = identity.remember();
    setRunning((count) => count + 1);
    const result = await requests.take(async () => (isWanted() ? request() : undefined)).catch(() => undefined);
    if (!isWanted()) return;
    if (result) setRecord(result);
    setRunning((count) => count - 1);
    setAsked(true);
  };

  const read = useShopperVisit(() => void run(async () => (await ProfilePageService.getCommunicationPrefURL()).data));

  useShopperChange(() => {
    setRecord(undefined);
    setRunning(0);
    setAsked(false);
  });

  const isBusy = running > 0;
  const isOn = (key: ChangeKey) => Boolean(record?.[FIELDS[key]]);

  const change = (key: ChangeKey) => {
    if (!record || isBusy) return;
    const value = !isOn(key);
    const changed = { ...record, [FIELDS[key]]: value };
    firebaseAnalytics.logEvent('update_communication_preference', { [key.toLowerCase()]: value });
    void run(() => ProfilePageService.updateCommunicationPrefURL(changed).then(() => changed));
  };

  return { record, isBusy, hasFailed: hasAsked && !record, isOn, change, read };
}
