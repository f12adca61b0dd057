import Constants from 'expo-constants';
import type { DeviceInfo } from './deviceInfoRecord';

/** The first that the browser's description of itself names: many also name the browsers they descend from. */
const BROWSERS = { 'Edg/': 'Edge', 'OPR/': 'Opera', 'SamsungBrowser/': 'Samsung Internet', 'Firefox/': 'Firefox' };
const ANCESTORS = { 'Chrome/': 'Chrome', 'CriOS/': 'Chrome', 'Safari/': 'Safari' };
const SYSTEMS = {
  Android: 'Android',
  iPhone: 'iPhone',
  iPad: 'iPad',
  Windows: 'Windows',
  'Mac OS': 'Mac',
  Linux: 'Linux',
};

const named = (marks: Record<string, string>) =>
  Object.entries(marks).find(([mark]) => navigator.userAgent.includes(mark))?.[1];

export const deviceInfo: DeviceInfo = {
  platform: 'web',
  brand: named({ ...BROWSERS, ...ANCESTORS }) ?? 'Unknown',
  model: named(SYSTEMS) ?? 'browser',
  appVersion: Constants.expoConfig?.version ?? '',
  buildVersion: null,
  // A wide window shows the app in the size of a phone.
  isTablet: false,
};
