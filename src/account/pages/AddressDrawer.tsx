import { BottomSheetFlatList } from '@gorhom/bottom-sheet';
import { useContext, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { drawerStackService } from '@/navigation/drawerStack';
import { navigateToAddress } from '@/navigation/navigation';
import { cartService } from '@/cart/cartService';
import { useComponentMount } from '@/platform/appHooks';
import { showAlert } from '@/platform/device/alert';
import { Button } from '@/ui/Button';
import { Text } from '@/ui/Text';
import { colours, radii } from '@/ui/theme';
import { AddressContext } from '../AddressContext';
import type { AddressDrawerProps } from '../addressDrawer';
import { addressService } from '../addressService';
import { onboardingService } from '../onboardingService';
import { type AddressCardData } from './AddressCard';
import { AddressCards, SavedAddresses } from './SavedAddresses';
import { useSavedAddresses } from './useSavedAddresses';

/** A signed-in shopper picks where the trolley goes, and adds, changes and removes addresses. */
export default function AddressDrawer({
  open = false,
  selectIgnoreCartAddress = false,
  onSelected,
  onRequestClose,
  selectedAddressId,
  canEditAddresses = true,
  canDeleteAddresses = true,
  newTVLicenseFlow = false,
}: AddressDrawerProps) {
  const context = useContext(AddressContext);
  const { addresses, areAllShown, showMore, remove } = useSavedAddresses();
  const [cartId] = useState(() => cartService.getCartId().catch(() => null));
  const [choosing, setChoosing] = useState<string>();
  const isOpen = useRef(true);

  useComponentMount(() => {
    isOpen.current = true;
    if (open) {
      if (!addressService.addresses) context?.setAddressesLoading(true);
      void addressService.fetchAddresses();
    }
    return () => {
      isOpen.current = false;
    };
  });

  const close = () => {
    // The shopper may have closed it already, and opened another one.
    if (isOpen.current) drawerStackService.closeDrawer();
    onRequestClose?.();
  };

  const add = () => {
    navigateToAddress({ type: 'add', address: 'default', newTVLicenseFlow });
    close();
  };

  const choose = async ({ id, address = '' }: AddressCardData) => {
    if (!selectIgnoreCartAddress) {
      setChoosing(id);
      context?.setAddressLoading(true);
      const trolley = await cartId;
      if (trolley) await onboardingService.selectCartAddress(id, trolley);
      else addressService.updateAddress(id);
    }
    onSelected?.(id, address);
    close();
  };

  const edit = async (id: string) => {
    navigateToAddress({ addressId: id, type: 'edit', address: 'default', cartId: await cartId });
    close();
  };

  const tellFailure = () =>
    showAlert({
      title: 'Error',
      message: 'Error while deleting address',
      buttons: [{ text: 'Cancel', style: 'cancel' }],
    });

  const items = addresses.map(({ addressId: id, formattedAddress, addressName, selectedAddress, defaultAddress }) => {
    const isSelected = selectedAddressId === undefined ? selectedAddress === true : selectedAddressId === id;
    const data: AddressCardData = {
      id,
      address: formattedAddress,
      label: addressName,
      isSelected,
      isDefault: defaultAddress,
      canDelete: canDeleteAddresses && !isSelected && !defaultAddress,
      canEdit: canEditAddresses,
    };
    return {
      data,
      isChoosing: choosing === id,
      newTVLicenseFlow,
      onDelete: remove,
      onCardTap: () => void choose(data),
      onEdit: (edited: string) => void edit(edited),
    };
  });
  return (
    <View style={styles.drawer}>
      <Text weight="700" role="heading" style={styles.title}>
        My Address
      </Text>
      <Button text="Add a new address" onPress={add} look="outlined" style={styles.add} />
      <View style={styles.divider} />
      <SavedAddresses>
        <AddressCards
          items={items}
          areAllShown={areAllShown}
          onEndReached={showMore}
          remove={remove}
          onFailedSwipe={tellFailure}
          List={BottomSheetFlatList}
          style={styles.list}
        />
      </SavedAddresses>
    </View>
  );
}

const styles = StyleSheet.create({
  drawer: { flex: 1, paddingHorizontal: 20 },
  title: { marginBottom: 16, fontSize: 20, color: colours.text },
  add: { borderRadius: radii.m },
  divider: { height: 1, marginVertical: 16, backgroundColor: colours.border },
  list: { flexShrink: 1, maxHeight: 466 },
});
