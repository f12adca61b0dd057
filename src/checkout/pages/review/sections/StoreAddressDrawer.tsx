import { useState } from 'react';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { AddressSearch } from '@/account/AddressSearch';
import type { CollectionStore } from '@/checkout/records';
import { useAppSize } from '@/ui/appSize';
import { GestureDrawer } from '@/ui/drawers/GestureDrawer';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, radii } from '@/ui/theme';
import { addressLines, getOpenTimes, todaysName } from '../storeTexts';
import { useStoreSearch } from '../useStoreSearch';
import { Fact, FRAME, Heading, Note } from './parts';

interface StoreAddressDrawerProps {
  cartId: string;
  visible: boolean;
  selectedStoreCode?: string;
  onClose: () => void;
  onSelectAddress: (storeCode: string) => void;
}

/** Finds the stores where the order can be picked up. */
export function StoreAddressDrawer(props: StoreAddressDrawerProps) {
  const { stores, searchLoading, usingLocation, searchPlace, handleLocation } = useStoreSearch(props.cartId);
  const { height } = useAppSize();
  const header = (
    <Text weight="700" role="heading" style={styles.title}>
      Stores
    </Text>
  );
  return (
    <GestureDrawer name="Stores" visible={props.visible} header={header} onClose={props.onClose}>
      <View style={styles.search}>
        <View style={styles.place}>
          <AddressSearch
            placeholder="Search for address or store"
            loading={searchLoading}
            onPlaceSelected={searchPlace}
          />
        </View>
        <Pressable
          onPress={handleLocation}
          disabled={usingLocation}
          role="button"
          aria-label="Use location"
          aria-busy={usingLocation}
          hitSlop={2}
          style={styles.locate}
        >
          {usingLocation ? (
            <ActivityIndicator size="small" color={colours.text} />
          ) : (
            <Icons.CurrentLocation width={20} height={20} />
          )}
          <Note>Use location</Note>
        </Pressable>
      </View>
      {stores.length > 0 ? (
        <ScrollView style={{ maxHeight: height / 2 }} contentContainerStyle={styles.list}>
          <Heading>Stores near you</Heading>
          <Text style={styles.small}>
            Your order is available for pickup at these Telvo stores. Please note that changing your store might affect
            your region and delivery address.
          </Text>
          {stores.map((store, index) => (
            <StoreAddressResult
              key={index}
              store={store}
              active={store.name === props.selectedStoreCode}
              onPress={() => store.name && props.onSelectAddress(store.name)}
            />
          ))}
        </ScrollView>
      ) : (
        <View style={styles.empty}>
          <Icons.SearchEmpty width={120} height={120} />
          <Note>Search for an address or store.</Note>
        </View>
      )}
    </GestureDrawer>
  );
}

function StoreAddressResult({
  store,
  active,
  onPress,
}: {
  store: CollectionStore;
  active: boolean;
  onPress: () => void;
}) {
  const [today] = useState(todaysName);
  const telNo = store.address?.phone;
  const distanceKm = Number.parseFloat(String(store.distanceKm));
  return (
    <Pressable
      onPress={onPress}
      role="button"
      aria-current={active}
      style={({ pressed }) => [styles.store, active && styles.active, pressed && styles.pressed]}
    >
      <View style={styles.row}>
        <Fact icon={Icons.Pin} isBold>
          {store.displayName}
        </Fact>
        {distanceKm >= 0 && <Text style={styles.small}>{`${distanceKm.toFixed(2)} km`}</Text>}
      </View>
      <View style={[styles.row, styles.wrapped]}>
        <Text style={styles.small}>{addressLines(store).join('\n')}</Text>
        <View style={styles.facts}>
          <Fact icon={Icons.Clock} isSmall>
            {getOpenTimes(store, today) ?? 'Visit website'}
          </Fact>
          {!!telNo && (
            <Fact icon={Icons.Phone} isSmall>
              {telNo}
            </Fact>
          )}
        </View>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  title: { fontSize: 20, lineHeight: 24, color: colours.text },
  search: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingHorizontal: 16, paddingBottom: 16 },
  // Too narrow for its words, it takes a row of its own.
  place: { flexGrow: 100, flexBasis: 240, flexDirection: 'row' },
  locate: {
    flexGrow: 1,
    justifyContent: 'center',
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: radii.round,
    borderColor: colours.text,
  },
  list: { gap: 10, paddingHorizontal: 16, paddingBottom: 20 },
  empty: { alignItems: 'center', gap: 12, paddingTop: 16, paddingBottom: 48 },
  small: { fontSize: 12, lineHeight: 18, color: colours.textMuted },
  store: { gap: 6, padding: 12, borderWidth: 1, borderRadius: radii.m, borderColor: FRAME },
  active: { borderColor: '#80BAFF' },
  pressed: { opacity: 0.6 },
  row: { flexDirection: 'row', justifyContent: 'space-between', columnGap: 12, rowGap: 6 },
  wrapped: { flexWrap: 'wrap' },
  facts: { gap: 2 },
});
