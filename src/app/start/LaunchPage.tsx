import Constants from 'expo-constants';
import { StyleSheet, View } from 'react-native';
import { IMAGES } from '@/platform/images';
import { DefaultImage } from '@/ui/DefaultImage';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';

/** The splash picture, while the app gets ready. */
export function LaunchPage({ backgroundColor = colours.surface }: { backgroundColor?: string }) {
  const version = Constants.expoConfig?.version;
  return (
    <View style={styles.page}>
      <View style={[styles.page, { backgroundColor }]}>
        <DefaultImage source={IMAGES.TELVO_LOGO_BLACK_SPLASH} style={styles.picture} contentFit="contain" alt="Telvo" />
      </View>
      {version && <Text style={styles.version}>{`Version: ${version}`}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  picture: { width: '100%', height: '100%' },
  version: { padding: 8, fontSize: 12, textAlign: 'center', color: colours.text },
});
