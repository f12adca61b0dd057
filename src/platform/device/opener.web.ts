import { isOpenable, type OpenAddress } from './openable';

export const openAddress: OpenAddress = async (address) => {
  if (!isOpenable(address)) return 'refused';
  const link = document.createElement('a');
  link.href = address;
  // A page opens beside the app and can't reach back into it; the dialler and the mail program take no page.
  if (/^https?:/i.test(address)) link.target = '_blank';
  link.rel = 'noopener noreferrer';
  link.click();
  return 'opened';
};
