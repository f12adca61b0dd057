import type { PushPermission } from './pushPermissionStatus';

const STATUS = { granted: 'authorized', denied: 'denied', default: 'undetermined' } as const;

export const pushPermission: PushPermission = {
  read: async () => STATUS[Notification.permission],
  ask: async () => STATUS[await Notification.requestPermission()],
};
