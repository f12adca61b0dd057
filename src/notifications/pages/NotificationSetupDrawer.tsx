import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ProfilePageService } from '@/account/profileService';
import { drawerStackService } from '@/navigation/drawerStack';
import { openAppSettings } from '@/platform/device/appSettings';
import { deviceInfo } from '@/platform/device/deviceInfo';
import { IMAGES } from '@/platform/images';
import { Button } from '@/ui/Button';
import { DefaultImage } from '@/ui/DefaultImage';
import { Text } from '@/ui/Text';
import { colours, textSizes } from '@/ui/theme';
import { notificationsService } from '../notificationsService';
import { switchedOff } from '../switchedOff';

const { ANDROID_SWITCH, IOS_BELL, IOS_SWITCH } = IMAGES.NOTIFICATIONS;

const STEPS = {
  android: [{ picture: ANDROID_SWITCH, width: 32, height: 19, text: 'Enable “Show Notifications”' }],
  ios: [
    { picture: IOS_BELL, width: 28, height: 28, text: 'Tap on “Notifications”' },
    { picture: IOS_SWITCH, width: 30, height: 16, text: 'Enable “Allow Notifications”' },
  ],
  web: [],
};

/** Says where the phone's own switch for notifications lies, and leads there. */
export default function NotificationSetupDrawer() {
  const { bottom } = useSafeAreaInsets();
  const uid = useRef<Promise<string | undefined>>(undefined);
  useEffect(() => {
    uid.current = ProfilePageService.getProfile()
      .then(({ data }) => data.uid)
      .catch(() => undefined);
  }, []);

  const openSettings = async () => {
    drawerStackService.closeDrawer();
    void switchedOff.forget();
    await openAppSettings().catch(() => undefined);
    notificationsService.permissionChangeInBackground(await uid.current);
  };

  return (
    <View style={[styles.sheet, { paddingBottom: Math.max(bottom, 20) }]}>
      <Text weight="700" role="heading" style={styles.title}>
        Turn push notifications on
      </Text>
      <Text style={styles.text}>To turn on push notifications, you need to enable them in device settings.</Text>
      {STEPS[deviceInfo.platform].map(({ picture, width, height, text }) => (
        <View key={text} style={styles.step}>
          <View style={styles.picture}>
            <DefaultImage source={picture} style={{ width, height }} />
          </View>
          <Text weight="700" style={styles.text}>
            {text}
          </Text>
        </View>
      ))}
      <Button text="Open settings" onPress={openSettings} style={styles.button} />
    </View>
  );
}

const styles = StyleSheet.create({
  sheet: { flex: 1, gap: 16, paddingHorizontal: 20 },
  title: { fontSize: textSizes.heading, color: colours.text },
  text: { fontSize: textSizes.body, lineHeight: 20, color: colours.text },
  step: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  picture: { width: 32, alignItems: 'center' },
  button: { height: 50, marginTop: 'auto', borderRadius: 5 },
});
