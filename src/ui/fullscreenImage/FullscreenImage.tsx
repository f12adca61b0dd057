import { use } from 'react';
import { StyleSheet } from 'react-native';
import { loadedLate } from '../loadedLate';
import { Overlay } from '../Overlay';
import { FullscreenImageContext } from './FullscreenImageContext';

const GestureImage = loadedLate(() => import('./GestureImage'));

/** The viewer over the app; nothing while no picture is open. */
export function FullscreenImage() {
  const shown = use(FullscreenImageContext);
  if (!shown?.open) return null;
  const { source, closeFullscreenImage: close } = shown;
  return (
    <Overlay name="Picture" onEscape={close} style={styles.layer}>
      <GestureImage source={source} onClose={close} overlay={{ isOpen: true, close }} />
    </Overlay>
  );
}

const styles = StyleSheet.create({
  layer: { pointerEvents: 'auto', backgroundColor: 'rgba(17, 17, 17, 0.8)' },
});
