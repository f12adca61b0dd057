import { StyleSheet, View } from 'react-native';
import { drawerStackService } from '@/navigation/drawerStack';
import { navigateToLinkTVLicence, navigateToSignIn } from '@/navigation/navigation';
import { authInstance } from '@/platform/api/clients';
import { Button } from '@/ui/Button';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';

/** A TV set in the trolley, and no licence that is known. */
export function TVLicenceRequired({ embedded, onNav }: { embedded: boolean; onNav?: () => void }) {
  const link = () => {
    onNav?.();
    if (!authInstance.isUser) {
      navigateToSignIn();
      return;
    }
    if (embedded) drawerStackService.closeDrawer();
    navigateToLinkTVLicence();
  };
  return (
    <View style={styles.box}>
      <Text style={styles.text}>SABC requires a TV licence</Text>
      <Button text="Link my TV licence" onPress={link} style={styles.button} textStyle={styles.caption} />
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    marginTop: 16,
    padding: 14,
    gap: 12,
    alignItems: 'center',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderRadius: 6,
    borderColor: colours.text,
  },
  text: { fontSize: 14, lineHeight: 20, color: colours.text },
  button: { alignSelf: 'stretch', borderRadius: 22, backgroundColor: colours.text },
  caption: { fontSize: 14, color: colours.surface },
});
