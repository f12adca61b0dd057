import { nativeApplicationVersion, nativeBuildVersion } from 'expo-application';
import Constants from 'expo-constants';
import { brand, deviceType, DeviceType, modelName } from 'expo-device';
import { Platform } from 'react-native';
import type { DeviceInfo } from './deviceInfoRecord';

export const deviceInfo: DeviceInfo = {
  platform: Platform.OS === 'ios' ? 'ios' : 'android',
  brand: brand ?? 'Unknown',
  model: modelName ?? 'device',
  appVersion: nativeApplicationVersion ?? Constants.expoConfig?.version ?? '',
  buildVersion: nativeBuildVersion,
  isTablet: deviceType === DeviceType.TABLET,
};
