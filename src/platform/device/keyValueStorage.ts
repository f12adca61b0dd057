import AsyncStorage from '@react-native-async-storage/async-storage';
import { withJson } from './keyValueStorageJson';

export const keyValueStorage = withJson({
  getItem: (key) => AsyncStorage.getItem(key),
  setItem: (key, value) => AsyncStorage.setItem(key, value),
  removeItem: (key) => AsyncStorage.removeItem(key),
  getAllKeys: () => AsyncStorage.getAllKeys(),
  clear: () => AsyncStorage.clear(),
});
