import { ScrollView, StyleSheet, View } from 'react-native';
import { useFontsLoaded } from '@/ui/fonts';
import { Text } from '@/ui/Text';
import { colours, spacing, textSizes } from '@/ui/theme';
import { artwork } from './artwork';
import { cards } from './cards';
import { containers } from './containers';
import { controls } from './controls';
import { device } from './device';
import { drawers } from './drawers';
import type { GalleryGroup } from './entry';
import { feedback } from './feedback';
import { gestures } from './gestures';
import { pictures } from './pictures';
import { tips } from './tips';

const GROUPS: GalleryGroup[] = [
  feedback,
  drawers,
  gestures,
  controls,
  tips,
  pictures,
  device,
  containers,
  cards,
  artwork,
];

/** Every shared widget in its states. */
export default function Gallery() {
  useFontsLoaded();
  return (
    <ScrollView contentContainerStyle={styles.page}>
      {GROUPS.map(({ title, entries }) => (
        <View key={title} style={styles.group}>
          <Text weight="700" style={styles.title} role="heading">
            {title}
          </Text>
          {Object.entries(entries).map(([name, Entry]) => (
            <View key={name} style={styles.entry}>
              <Text style={styles.name}>{name}</Text>
              <Entry />
            </View>
          ))}
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { padding: spacing.l, gap: spacing.xl },
  group: { gap: spacing.l },
  title: { fontSize: textSizes.heading, color: colours.text },
  entry: { gap: spacing.s },
  name: { fontSize: textSizes.small, color: colours.textMuted },
});
