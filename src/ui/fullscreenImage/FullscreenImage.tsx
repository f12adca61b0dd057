import { use } from 'react';
import { StyleSheet, View } from 'react-native';
import { loadedLate } from '../loadedLate';
import { FullscreenImageContext } from './FullscreenImageContext';

const GestureImage = loadedLate(() => import('./GestureImage'));

/** The viewer over the app; nothing while no picture is open. */
export function FullscreenImage() {
  const shown = use(FullscreenImageContext);
  if (!shown?.open) return null;
  const { source, closeFullscreenImage: close } = shown;
  return (
    <View style={styles.layer}>
      <GestureImage source={source} onClose={close} overlay={{ isOpen: true, close }} />
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(17, 17, 17, 0.8)' },
});
