import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { IMAGES } from '@/platform/images';
import { FONTS } from '@/ui/fonts';
import { Icons } from '@/ui/icons/Icons';
import type { Icon } from '@/ui/icons/icon';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import type { GalleryGroup } from './entry';

/** The entries of a table, those of its groups as "group.name". */
const rowsOf = (table: object): [string, unknown][] =>
  Object.entries(table).flatMap(([name, value]) =>
    typeof value === 'object' && !('uri' in value)
      ? rowsOf(value).map(([inner, row]): [string, unknown] => [`${name}.${inner}`, row])
      : [[name, value]],
  );

const icons = rowsOf(Icons) as [string, Icon][];
const pictures = rowsOf(IMAGES) as [string, ImageSourcePropType][];

const PANGRAM = 'R 1 299,99 – sê “môre” vir Zoë & haar 12 jakkalse';

export const artwork: GalleryGroup = {
  title: 'Icons, pictures and typeface',
  entries: {
    Text: () => (
      <View>
        {[400, 700, 900].flatMap((weight) =>
          [false, true].map((italic) => (
            <Text key={`${weight}${italic}`} weight={weight} italic={italic}>
              {PANGRAM}
            </Text>
          )),
        )}
        <Text>{Object.keys(FONTS).join(', ')}</Text>
      </View>
    ),
    Icons: () => (
      <View style={styles.sheet}>
        {icons.map(([name, Drawn]) => (
          <View key={name} style={styles.cell}>
            <Drawn style={name === 'ChevronLeftWhite' && styles.dark} />
            <Text style={styles.name}>{name}</Text>
          </View>
        ))}
      </View>
    ),
    IMAGES: () => (
      <View style={styles.sheet}>
        {pictures.map(([name, source]) => (
          <View key={name} style={styles.cell}>
            <Image
              source={source}
              resizeMode="contain"
              style={[styles.picture, /WHITE|SMALL|LOADER/.test(name) && styles.dark]}
            />
            <Text style={styles.name}>{name}</Text>
          </View>
        ))}
      </View>
    ),
  },
};

const styles = StyleSheet.create({
  sheet: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  cell: { alignItems: 'center', justifyContent: 'flex-end', gap: 4, minWidth: 76 },
  picture: { width: 96, height: 80 },
  name: { fontSize: 9 },
  dark: { backgroundColor: colours.text },
});
