/**
 * "refused": an address that must not leave the app, whoever sent it (a script, a file of the phone).
 * "unavailable": nothing on the device opens it.
 */
export type OpenResult = 'opened' | 'refused' | 'unavailable';

export type OpenAddress = (address: string) => Promise<OpenResult>;

const SCHEMES = [
  'http',
  'https',
  'mailto',
  'tel',
  'telprompt',
  'sms',
  'geo',
  'maps',
  'market',
  'itms-apps',
  'itms-appss',
];

export function isOpenable(address: string): boolean {
  const scheme = /^([a-z][a-z0-9+.-]*):/i.exec(address)?.[1];
  return scheme !== undefined && SCHEMES.includes(scheme.toLowerCase());
}
