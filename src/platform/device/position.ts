import {
  Accuracy,
  getCurrentPositionAsync,
  getForegroundPermissionsAsync,
  getLastKnownPositionAsync,
  requestForegroundPermissionsAsync,
} from 'expo-location';
import { PositionTimeout, type PositionReader } from './positionRecords';

export const position: PositionReader = {
  getPermission: getForegroundPermissionsAsync,
  requestPermission: requestForegroundPermissionsAsync,

  getPosition: (timeoutMs) =>
    new Promise((resolve, reject) => {
      const timer = setTimeout(() => reject(new PositionTimeout()), timeoutMs);
      getCurrentPositionAsync({ accuracy: Accuracy.High })
        .then(({ coords: { latitude, longitude } }) => resolve({ latitude, longitude }), reject)
        .finally(() => clearTimeout(timer));
    }),

  getLastKnownPosition: async () => {
    const last = await getLastKnownPositionAsync();
    return last && { latitude: last.coords.latitude, longitude: last.coords.longitude };
  },
};
