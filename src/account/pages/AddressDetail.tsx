import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { push } from '@/navigation/navigation';
import { eNavPages } from '@/navigation/routes';
import { AddressContext } from '../AddressContext';
import { addressService } from '../addressService';
import { AddressCards, SavedAddresses } from './SavedAddresses';
import { useSavedAddresses } from './useSavedAddresses';

/** The signed-in shopper's addresses in the profile. */
export function AddressDetail() {
  const setAddressesLoading = useContext(AddressContext)?.setAddressesLoading;
  const { addresses, areAllShown, showMore, setPage, remove } = useSavedAddresses();

  useFocusEffect(
    useCallback(() => {
      setPage(0);
      if (!addressService.addresses) setAddressesLoading?.(true);
      void addressService.fetchAddresses();
    }, [setPage, setAddressesLoading]),
  );

  const items = addresses.map(({ addressId: id, formattedAddress, addressName, selectedAddress, defaultAddress }) => ({
    data: {
      id,
      address: formattedAddress,
      label: addressName,
      ...(selectedAddress && { tag: 'Selected' }),
      canDelete: !selectedAddress && !defaultAddress,
      canEdit: true,
      isDefault: defaultAddress,
    },
    onDelete: remove,
    onEdit: () => push(eNavPages.Address, { addressId: id, type: 'edit', address: 'default' }),
  }));
  return (
    <View style={styles.fill}>
      <SavedAddresses isCentred>
        <AddressCards
          items={items}
          areAllShown={areAllShown}
          onEndReached={showMore}
          remove={remove}
          style={styles.fill}
        />
      </SavedAddresses>
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
