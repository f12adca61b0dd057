import type { PushPermission } from './pushPermissionStatus';

// Few ever ask, so the notifications module loads with the first question.
const notifications = () => import('expo-notifications');

type Answer = Awaited<ReturnType<Awaited<ReturnType<typeof notifications>>['getPermissionsAsync']>>;

async function statusOf({ granted, status, ios }: Answer) {
  const { IosAuthorizationStatus } = await notifications();
  if (ios?.status === IosAuthorizationStatus.PROVISIONAL) return 'provisional';
  if (granted) return 'authorized';
  return status === 'undetermined' ? 'undetermined' : 'denied';
}

export const pushPermission: PushPermission = {
  read: async () => statusOf(await (await notifications()).getPermissionsAsync()),
  ask: async () => statusOf(await (await notifications()).requestPermissionsAsync()),
};
