import { launchCameraAsync, requestCameraPermissionsAsync } from 'expo-image-picker';
import { Alert } from 'react-native';
import { takePhoto } from './photos';

jest.mock('expo-image-picker');

test.each([
  ['granted, and never to be asked again', true, false, true, []],
  ['refused this time', false, true, true, []],
  ['refused for good', false, false, true, ['Camera permission request']],
  ['granted, but it does not open', true, true, false, ['Camera permission request failed']],
])('the camera: %s', async (_case, granted, canAskAgain, opens, alerts) => {
  const alert = jest.spyOn(Alert, 'alert').mockReset();
  (requestCameraPermissionsAsync as jest.Mock).mockResolvedValue({ granted, canAskAgain });
  (launchCameraAsync as jest.Mock).mockImplementation(async () => {
    if (!opens) throw new Error('No camera');
    return { assets: [{ uri: 'file:///id.jpg' }] };
  });
  expect(await takePhoto('Allow it?')).toEqual(granted && opens ? { uri: 'file:///id.jpg' } : null);
  expect(alert.mock.calls.map(([title]) => title)).toEqual(alerts);
});
