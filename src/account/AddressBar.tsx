import { type ReactNode, useContext } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, type StyleProp, View, type ViewStyle } from 'react-native';
import { drawerStackService } from '@/navigation/drawerStack';
import { useUser } from '@/platform/api/userHooks';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, radii } from '@/ui/theme';
import { AddressContext } from './AddressContext';
import type { AddressChoice } from './addressDrawer';
import { useAddress } from './addressHooks';
import type { GuestAddress, ProfileAddress } from './addressRecords';

/** A pill with one line, a box whose text wraps, or a box with a header. */
export type AddressBarType = 'compact' | 'comfortable' | 'large';

export interface StaticAddressBarProps {
  type?: AddressBarType;
  /** The address is being fetched. */
  loading?: boolean;
  /** The address that is shown is being changed. */
  loadingIcon?: boolean;
  address?: ProfileAddress | GuestAddress | null;
  /** Without it the bar can't be pressed. */
  onSelect?: () => void;
  /** In place of a missing address. */
  labelText?: string;
  selectText?: string;
  hideSelect?: boolean;
  icon?: ReactNode;
  header?: string;
  showAddressDisclaimer?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Where the trolley will be delivered to, in one row. */
export function StaticAddressBar(props: StaticAddressBarProps) {
  return <AddressBarBase {...props} />;
}

export interface AddressBarProps extends StaticAddressBarProps {
  onAddressSelected?: AddressChoice;
  drawerRequestClose?: () => void;
}

/** The bar of a signed-in shopper, who changes the address in a drawer. */
export function AddressBar({ onAddressSelected, drawerRequestClose, ...bar }: AddressBarProps) {
  const { isUser } = useUser();
  const { selectedAddress, defaultAddress } = useAddress();
  const isAddressLoading = useContext(AddressContext)?.isAddressLoading ?? false;
  if (!isUser) return <View />;

  const address = selectedAddress ?? defaultAddress;
  const openDrawer = () =>
    drawerStackService.openDrawer('AddressDrawer', {
      onSelected: onAddressSelected,
      open: true,
      onRequestClose: () => drawerRequestClose?.(),
    });
  return (
    <StaticAddressBar
      {...bar}
      address={address}
      loadingIcon={isAddressLoading}
      loading={!address && isAddressLoading}
      onSelect={openDrawer}
    />
  );
}

function AddressBarBase({
  type = 'comfortable',
  loading = false,
  loadingIcon = false,
  address,
  onSelect,
  labelText = 'Please select/add address',
  selectText = 'Change',
  hideSelect = false,
  icon,
  header,
  showAddressDisclaimer = false,
  style,
}: StaticAddressBarProps) {
  const isLarge = type === 'large';
  const isBusy = loading || loadingIcon;
  const isOff = loading || !onSelect;
  const text = loading ? 'Loading' : address?.formattedAddress || labelText;
  const title = header || address?.addressName || 'Address';
  const spinner = (
    <ActivityIndicator
      aria-label="Loading"
      size="small"
      color={colours.text}
      style={isLarge ? styles.small : styles.icon}
    />
  );

  const bar = (
    <Pressable
      onPress={() => !hideSelect && onSelect?.()}
      disabled={isOff}
      role="button"
      aria-label={[isLarge && title, text, !hideSelect && selectText].filter(Boolean).join(', ')}
      aria-busy={isBusy}
      style={({ pressed }) => [styles.bar, styles[type], style, pressed && !hideSelect && styles.pressed]}
    >
      {!isLarge && (isBusy ? spinner : (icon ?? <Icons.Pin width={20} height={20} style={styles.icon} />))}
      <View style={styles.words}>
        {isLarge && (
          <View style={styles.header}>
            {isBusy && spinner}
            <Text weight="700" numberOfLines={1} style={styles.title}>
              {title}
            </Text>
          </View>
        )}
        <Text
          style={[styles.text, isLarge && styles.largeText]}
          {...(type === 'compact' && { numberOfLines: 1, ellipsizeMode: 'tail' })}
        >
          {text}
        </Text>
      </View>
      {!hideSelect && (
        <Text style={[styles.select, isLarge && styles.largeSelect, isOff && styles.off]}>{selectText}</Text>
      )}
    </Pressable>
  );
  if (!showAddressDisclaimer) return bar;
  return (
    <View style={styles.frame}>
      {bar}
      <View style={styles.disclaimer}>
        <Icons.Info width={18} height={18} />
        <Text style={styles.disclaimerText}>
          This address will be submitted to the SABC as your TV license address.
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    backgroundColor: '#F2F4F7',
  },
  compact: { minHeight: 40, borderRadius: radii.round },
  comfortable: { minHeight: 44, paddingVertical: 8, borderRadius: 6 },
  large: { minHeight: 64, paddingVertical: 12, borderRadius: 6 },
  pressed: { opacity: 0.6 },
  icon: { width: 20, height: 20 },
  small: { width: 16, height: 16, transform: [{ scale: 0.8 }] },
  words: { flex: 1, minWidth: 0 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingRight: 80, marginBottom: 4 },
  title: { flexShrink: 1, fontSize: 16, color: colours.text },
  text: { fontSize: 14, lineHeight: 19, color: colours.text },
  largeText: { paddingRight: 80 },
  select: { fontSize: 14, color: colours.link, textDecorationLine: 'underline' },
  largeSelect: { position: 'absolute', top: 14, right: 12 },
  off: { color: '#8E8E93' },
  frame: { borderWidth: 1, borderColor: colours.border, borderRadius: 8 },
  disclaimer: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 12 },
  disclaimerText: { flex: 1, fontSize: 12, lineHeight: 17, color: colours.text },
});
