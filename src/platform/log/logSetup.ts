import { Crash } from '../crash';
import { deviceInfo } from '../device/deviceInfo';
import { randomUUID } from '../device/hashes';
import { firebase } from '../firebase';
import { createLogger, Logger, LogLevel } from './logger';
import { SETTINGS } from '../settings';

/** Loaded once, before anything that logs: every start of the app has a log stream of its own. */
export const streamName = [`${deviceInfo.brand} ${deviceInfo.model}`, randomUUID(), `V ${deviceInfo.appVersion}`].join(
  ' - ',
);

createLogger({
  logGroupName: 'telvo-applogs-prod',
  region: 'eu-west-1',
  accessKeyId: SETTINGS.logAccessKeyId,
  secretAccessKey: SETTINGS.logSecretAccessKey,
  uploadFreq: 1000,
  maxRetry: 100,
  logStreamName: streamName,
});
Logger.setLevel(LogLevel.Debug);
Crash.recordAttributes({ key: 'stream', data: streamName });

const ignored = () => undefined;
firebase.inAppMessaging?.setMessagesDisplaySuppressed(true).catch(ignored);
firebase.analytics.setAnalyticsCollectionEnabled(true).catch(ignored);
firebase.performance?.setPerformanceCollectionEnabled(true).catch(ignored);
firebase.analytics.logAppOpen().catch(ignored);
