import { useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import type { PageProps } from '@/navigation/navigation';
import { eNavPages } from '@/navigation/routes';
import { showAlert } from '@/platform/device/alert';
import { IMAGES } from '@/platform/images';
import { useAppSize } from '@/ui/appSize';
import { DefaultImage } from '@/ui/DefaultImage';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, NARROW, radii } from '@/ui/theme';
import { addressService } from '../addressService';

export const CARD_HEIGHT = 146;
export const CARD_GAP = 14;

export interface AddressCardData {
  id: string;
  label?: string;
  address?: string;
  isSelected?: boolean;
  isDefault?: boolean;
  canDelete?: boolean;
  canEdit?: boolean;
  /** A word on a chip; "Default" for the default address without one. */
  tag?: string;
}

export interface AddressCardItem {
  data: AddressCardData;
  deleting?: boolean;
  /** The trolley is being sent there. */
  isChoosing?: boolean;
  onDelete?: (id: string) => Promise<unknown>;
  onCardTap?: (id: string) => void;
  onEdit?: (id: string) => void;
  newTVLicenseFlow?: boolean;
  /** Opens the address form when there is no `onEdit`. */
  navigation?: { push: (name: 'Address', params: PageProps<'Address'>['route']['params']) => void };
  cartId?: string | null;
}

export function AddressCard({ item }: { item: AddressCardItem }) {
  const { data, onDelete, onCardTap, onEdit, navigation, cartId, newTVLicenseFlow = false, isChoosing } = item;
  const { id, label = '', address, canDelete, canEdit } = data;
  const [isDeleting, setDeleting] = useState(item.deleting ?? false);
  const hasMap = useAppSize().width >= NARROW;
  const isSelected = data.isSelected && !newTVLicenseFlow;
  const tag = newTVLicenseFlow ? undefined : (data.tag ?? (data.isDefault ? 'Default' : undefined));

  const remove = () => {
    setDeleting(true);
    // Afterwards the card leaves the list.
    (onDelete ?? ((gone: string) => addressService.deleteAddress(gone)))(id).catch(() => setDeleting(false));
  };
  const askToRemove = () =>
    showAlert({
      title: 'Delete address?',
      message: `Are you sure you want to delete '${label}'?`,
      buttons: [
        { text: 'Delete', style: 'destructive', onPress: remove },
        { text: 'Cancel', style: 'cancel' },
      ],
    });
  const edit = () => {
    if (onEdit) onEdit(id);
    else navigation?.push(eNavPages.Address, { addressId: id, type: 'edit', address: 'default', cartId });
  };

  return (
    <View
      style={[styles.card, isSelected && styles.selected, isDeleting && styles.deleting]}
      {...(isDeleting && { inert: true })}
    >
      <Pressable
        onPress={() => onCardTap?.(id)}
        disabled={!onCardTap}
        {...(onCardTap && { role: 'button', 'aria-current': isSelected === true, 'aria-busy': isChoosing })}
        aria-label={[label, tag, address].filter(Boolean).join(', ')}
        style={({ pressed }) => [styles.press, pressed && styles.pressed]}
      >
        <View style={styles.person}>
          <View style={styles.face}>
            {isChoosing ? (
              <ActivityIndicator size="small" color={colours.text} />
            ) : (
              <Icons.Profile width={22} height={22} />
            )}
          </View>
          {isSelected && (
            <View style={styles.badge}>
              <Icons.CheckCircle width={18} height={18} color={colours.selected} />
            </View>
          )}
        </View>
        <View style={styles.words}>
          <View style={styles.heading}>
            <Text weight="700" numberOfLines={1} style={[styles.label, isSelected && styles.highlit]}>
              {label}
            </Text>
            {tag && (
              <Text weight="700" style={styles.tag}>
                {tag}
              </Text>
            )}
          </View>
          <Text numberOfLines={2} ellipsizeMode="tail" style={styles.address}>
            {address}
          </Text>
        </View>
        {hasMap && (
          <View style={styles.map}>
            <DefaultImage source={IMAGES.MAP} style={styles.picture} contentFit="cover" alt="" />
            <Icons.Waypoint width={24} height={24} style={styles.waypoint} />
          </View>
        )}
      </Pressable>
      {!newTVLicenseFlow && (canDelete || canEdit) && (
        <View style={styles.buttons}>
          {canDelete && (
            <Pressable
              onPress={askToRemove}
              disabled={isDeleting}
              role="button"
              aria-label={`Delete ${label}`}
              aria-busy={isDeleting}
              hitSlop={4}
              style={({ pressed }) => [styles.button, pressed && styles.pressed]}
            >
              {isDeleting ? (
                <ActivityIndicator size="small" color={colours.text} />
              ) : (
                <Icons.Delete width={18} height={18} />
              )}
            </Pressable>
          )}
          {canEdit && (
            <Pressable
              onPress={edit}
              role="button"
              aria-label={`Edit ${label}`}
              hitSlop={4}
              style={({ pressed }) => [styles.button, pressed && styles.pressed]}
            >
              <Icons.Edit width={18} height={18} />
            </Pressable>
          )}
        </View>
      )}
    </View>
  );
}

export function AddressCardSeparator() {
  return <View style={styles.gap} />;
}

const styles = StyleSheet.create({
  gap: { height: CARD_GAP },
  card: {
    height: CARD_HEIGHT,
    borderWidth: 2,
    borderColor: colours.border,
    borderRadius: radii.l,
    backgroundColor: colours.surface,
    overflow: 'hidden',
  },
  selected: { borderColor: colours.selected },
  deleting: { opacity: 0.4, pointerEvents: 'none' },
  press: { flex: 1, flexDirection: 'row', gap: 12, padding: 12 },
  pressed: { opacity: 0.6 },
  person: { width: 40 },
  face: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#F2F4F7',
  },
  badge: { position: 'absolute', top: 26, left: 26, borderRadius: 9, backgroundColor: colours.surface },
  words: { flex: 1, minWidth: 0, gap: 4 },
  heading: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, minHeight: 22 },
  label: { flexShrink: 1, fontSize: 16, color: colours.text },
  highlit: { color: colours.selected },
  tag: {
    flexShrink: 0,
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 10,
    overflow: 'hidden',
    fontSize: 11,
    color: colours.text,
    backgroundColor: '#FFF3A6',
  },
  address: { fontSize: 14, lineHeight: 19, color: '#5F6368' },
  map: { width: 84, height: 84, borderRadius: 42, overflow: 'hidden', alignSelf: 'center' },
  picture: { width: 84, height: 84 },
  waypoint: { position: 'absolute', top: 30, left: 30 },
  buttons: { position: 'absolute', left: 64, bottom: 10, flexDirection: 'row', gap: 10 },
  button: {
    width: 36,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#F2F4F7',
  },
});
