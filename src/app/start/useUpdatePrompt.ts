import { useEffect, useEffectEvent, useState } from 'react';
import gt from 'semver/functions/gt';
import valid from 'semver/functions/valid';
import { eNavPages } from '@/navigation/routes';
import { showAlert } from '@/platform/device/alert';
import { openAddress } from '@/platform/device/opener';
import { Logger } from '@/platform/log/logger';
import { useRemoteConfig } from '@/platform/remoteConfig';
import { runningVersion, useIsOn } from './useMaintenance';

/** What remote configuration says of the newest version in the store. */
export function useForceUpdate(updateAnswered: boolean) {
  const { config } = useRemoteConfig();
  const isAtLaunch = useIsOn(eNavPages.Launch);
  const { value } = config.latestAppVersion;
  return {
    hasUpdate: valid(value.version) !== null && gt(value.version, runningVersion()),
    // Never over an open page, which may be a payment.
    canShow: !config.fetching && isAtLaunch && !updateAnswered,
    info: config.latestAppVersion,
    uri: value.uri || undefined,
    fetchingConfig: config.fetching,
  };
}

type ForceUpdateInfo = ReturnType<typeof useForceUpdate>;

async function openStore(update: ForceUpdateInfo) {
  if (!update.uri) {
    Logger.error('Force update missing uri', { update });
    return;
  }
  const result = await openAddress(update.uri);
  if (result === 'refused') Logger.error('Force update uri open failed', { update });
  if (result === 'unavailable') Logger.error('Force update uri error', { error: 'Nothing opens the address', update });
}

/** Asks for an update from the launch screen. While locked, the app stays there and links wait. */
export function useUpdatePrompt(): { lockLinking: boolean; fetchingConfig: boolean } {
  const [answer, setAnswer] = useState<'update' | 'later'>();
  const update = useForceUpdate(answer !== undefined);
  const { info, hasUpdate, canShow, fetchingConfig } = update;
  const { type } = info.value;
  const isAsking = hasUpdate && canShow && (type === 'optional' || type === 'required');

  const ask = useEffectEvent(() => {
    const [message] = info.value.message;
    const agree = () => {
      setAnswer('update');
      void openStore(update);
    };
    showAlert(
      type === 'required'
        ? {
            title: 'Update available',
            message: message || 'There is an update available. The app requires this update to continue working.',
            buttons: [{ text: 'Update', onPress: agree }],
          }
        : {
            title: 'Update available',
            message: message || 'There is an update available. Would you like to update?',
            buttons: [
              { text: 'Yes, update', onPress: agree },
              { text: 'No', style: 'destructive', onPress: () => setAnswer('later') },
            ],
          },
    );
  });
  useEffect(() => {
    if (isAsking) ask();
  }, [info, isAsking]);

  return { lockLinking: isAsking || answer === 'update', fetchingConfig };
}
