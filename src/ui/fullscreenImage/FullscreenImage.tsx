import { lazy, Suspense, use } from 'react';
import { StyleSheet, View } from 'react-native';
import { FullscreenImageContext } from './FullscreenImageContext';

const GestureImage = lazy(() => import('./GestureImage'));

/** The viewer over the app; nothing while no picture is open. */
export function FullscreenImage() {
  const shown = use(FullscreenImageContext);
  if (!shown?.open) return null;
  return (
    <View style={styles.layer}>
      <Suspense fallback={null}>
        <GestureImage source={shown.source} onClose={shown.closeFullscreenImage} />
      </Suspense>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(17, 17, 17, 0.8)' },
});
