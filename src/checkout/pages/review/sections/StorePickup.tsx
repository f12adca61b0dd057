import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { CheckoutConsignment, CollectionStore } from '@/checkout/records';
import { CheckoutGroup } from '@/ui/CheckoutGroup';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, radii } from '@/ui/theme';
import { addressLines, getOpenTimes, todaysName } from '../storeTexts';
import { CheckoutDeliveryGroup, type ShowConsignment } from './DeliveryGroups';
import { ActionRow, Fact, FRAME, Heading, Note, PICKUP_POSSIBLE, Problem } from './parts';

interface StoreAddressProps {
  selectedStore?: CollectionStore;
  disabled: boolean;
  onChangeStore: () => void;
  /** There where a TV is picked up. `address` is empty until one is saved. */
  licenceAddress?: { address: string; showAddressError: boolean; onDeliveryAddressChange: () => void };
}

interface StorePickupProps extends StoreAddressProps {
  /** Nothing of the order is delivered. */
  onlyPickup: boolean;
  storeItems?: CheckoutConsignment[];
  onDeliveryDrawer?: ShowConsignment;
}

export function StorePickup({ onlyPickup, storeItems, onDeliveryDrawer, ...store }: StorePickupProps) {
  return (
    <CheckoutGroup
      key={String(onlyPickup)}
      title="Store pickup"
      subTitle={<Note>{PICKUP_POSSIBLE}</Note>}
      showExpandable={!onlyPickup}
    >
      <StoreAddress {...store} />
      {storeItems && (
        <View style={styles.items}>
          <Heading>Items</Heading>
          {storeItems.map((data, index) => (
            <CheckoutDeliveryGroup
              key={index}
              data={data}
              index={index}
              isCollection
              onShow={() => onDeliveryDrawer?.(index, data)}
            />
          ))}
        </View>
      )}
    </CheckoutGroup>
  );
}

function StoreAddress({ selectedStore: store = {}, disabled, onChangeStore, licenceAddress }: StoreAddressProps) {
  const [today] = useState(todaysName);
  const telNo = store.address?.phone;
  return (
    <View style={styles.card}>
      <ActionRow text="Change" subject="store" disabled={disabled} onPress={onChangeStore}>
        <Fact icon={Icons.Store} isBold>
          Closest store:
        </Fact>
      </ActionRow>
      <Heading>{store.displayName}</Heading>
      <Note>{addressLines(store).join('\n')}</Note>
      <View style={styles.facts}>
        <Fact icon={Icons.Clock}>{getOpenTimes(store, today) ?? 'Check the website'}</Fact>
        {!!telNo && <Fact icon={Icons.Phone}>{telNo}</Fact>}
      </View>
      <Text style={styles.small}>You will need to collect your order within 10 days of being notified.</Text>
      {licenceAddress && (
        <View style={styles.licence}>
          <ActionRow
            text={licenceAddress.address ? 'Change' : 'Add address'}
            subject="TV licence address"
            disabled={disabled}
            onPress={licenceAddress.onDeliveryAddressChange}
          >
            <Fact icon={Icons.Truck} isBold>
              TV licence address:
            </Fact>
          </ActionRow>
          {!!licenceAddress.address && <Note>{licenceAddress.address}</Note>}
          {licenceAddress.showAddressError && <Problem>TV licence address is required for pickup</Problem>}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { marginTop: 12, padding: 12, paddingTop: 0, borderWidth: 1, borderRadius: radii.m, borderColor: FRAME },
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 4, marginVertical: 10 },
  small: { fontSize: 12, lineHeight: 16, color: colours.textMuted },
  licence: { marginTop: 8 },
  items: { gap: 8, marginTop: 16 },
});
