import { StyleSheet, View } from 'react-native';
import { navigateToContactUs, navigateToTandCs } from '@/navigation/navigation';
import ImageComponents from '@/platform/images';
import { SETTINGS } from '@/platform/settings';
import { Button } from '@/ui/Button';
import { GestureDrawer } from '@/ui/drawers/GestureDrawer';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';

/** Tells who has just signed in that the guest's trolley is now part of the shopper's own. */
export function MergeDrawer({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  return (
    <GestureDrawer name="Fetching Your Trolley" visible={visible} showHeader={false} onClose={onClose}>
      <View style={styles.message}>
        <Text weight="700" role="heading" style={styles.title}>
          Fetching Your Trolley
        </Text>
        <ImageComponents.CardboardBoxPile style={styles.picture} />
        <Text style={styles.text}>
          We have fetched all your products in your trolley under your user profile, please verify before proceeding to
          checkout.
        </Text>
        <Button text="Ok!" onPress={onClose} style={styles.button} textStyle={styles.caption} />
        <Text style={styles.text}>
          <Text
            weight="700"
            role="link"
            onPress={() => navigateToContactUs({ url: `${SETTINGS.groupSiteUrl}/privacy-policy-2/`, padding: 0 })}
          >
            Privacy Policy
          </Text>
          {' | '}
          <Text weight="700" role="link" onPress={() => navigateToTandCs()}>
            Terms & Conditions
          </Text>
        </Text>
      </View>
    </GestureDrawer>
  );
}

const styles = StyleSheet.create({
  message: { height: 320, alignItems: 'center', justifyContent: 'space-between', padding: 20 },
  title: { fontSize: 20, lineHeight: 26, color: colours.text },
  picture: { width: 73, height: 77 },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: colours.text },
  button: { width: 350, maxWidth: '100%', minHeight: 40, borderRadius: 20, backgroundColor: '#000' },
  caption: { color: colours.surface },
});
