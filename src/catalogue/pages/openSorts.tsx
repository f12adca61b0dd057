import { Pressable, StyleSheet } from 'react-native';
import { drawerStackService } from '@/navigation/drawerStack';
import { useSubject } from '@/platform/useSubject';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, textSizes } from '@/ui/theme';
import type { ProductListing } from '../productListing';

/** The orders in which a list can be shown, in the app's bottom sheet. */
export function openSorts(listing: ProductListing) {
  drawerStackService.openDrawer('Sorts', { renderSorts: <SortRows listing={listing} /> });
}

/** The sheet may be open before the list's first reply names them. */
function SortRows({ listing }: { listing: ProductListing }) {
  const { sorts } = useSubject(listing.state$);
  return sorts.map(({ code, name, selected }) => (
    <Pressable
      key={code}
      role="radio"
      aria-checked={selected}
      onPress={() => listing.onSortSelect(code)}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Text weight={selected ? '700' : '400'} style={styles.name}>
        {name}
      </Text>
      {selected && <Icons.BlueTick width={16} height={16} color={colours.link} />}
    </Pressable>
  ));
}

const styles = StyleSheet.create({
  row: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderBottomWidth: 1,
    borderBottomColor: colours.border,
  },
  pressed: { opacity: 0.6 },
  name: { fontSize: textSizes.body, color: colours.text },
});
