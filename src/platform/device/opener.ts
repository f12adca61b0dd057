import { Linking } from 'react-native';
import { isOpenable, type OpenAddress } from './openable';

/** Opens an address outside the app: a web page, the dialler, the mail program or the store. */
export const openAddress: OpenAddress = async (address) => {
  if (!isOpenable(address)) return 'refused';
  try {
    await Linking.openURL(address);
    return 'opened';
  } catch {
    return 'unavailable';
  }
};
