import { Pressable, StyleSheet, View } from 'react-native';
import { useFlag } from '@/platform/useFlag';
import { dialogPopupService } from '@/ui/dialog/dialogPopupService';
import { GestureCard } from '@/ui/gestures/GestureCard';
import { Icons } from '@/ui/icons/Icons';
import { IconButton } from '@/ui/IconButton';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import type { WishlistRecord } from '../records';
import type { useWishlist } from '../useWishlist';
import { DEFAULT_WISHLIST, wishlistService } from '../wishlistService';
import { moveToTrolley } from './moveToTrolley';
import { WishlistCard } from './WishlistCard';
import { cardOf } from './wishlistProduct';

interface WishlistSectionProps {
  list: WishlistRecord;
  page: ReturnType<typeof useWishlist>;
}

/** One list: its name, and its products while it is open. */
export function WishlistSection({ list, page }: WishlistSectionProps) {
  const isIntelligent = useFlag('isIntelligentSashEnabled');
  const { name, entries, count } = list;
  const isOpen = page.openedStates[name] ?? false;
  const Chevron = isOpen ? Icons.ChevronUp : Icons.ChevronDown;

  const rename = () => {
    wishlistService.openWishlistDrawer();
    wishlistService.setCurrentWishlist(name);
    wishlistService.setWishlistToRename(name);
    wishlistService.setIsEditing(true);
    wishlistService.setIsRenaming(true);
    wishlistService.setIsManaging(false);
    wishlistService.setIsCreating(false);
    page.handleAccordionToggle(name, true);
  };
  const askToDelete = () => {
    page.setCurrentListToRemove(name);
    page.setShowDeleteListModal(true);
  };
  const askToRemove = (productCode: string) => {
    const closeRow = () => page.setResetSwipe(true);
    dialogPopupService.showDialog({
      title: 'Remove this item?',
      message: `Are you sure you want to remove this item from "${name}"?`,
      primaryText: 'Yes',
      primaryAction: () => page.removeFromWishlist(productCode, name),
      secondaryText: 'No',
      secondaryAction: closeRow,
      onClose: closeRow,
    });
  };

  return (
    <View style={styles.section}>
      <View style={styles.head}>
        <Pressable
          onPress={() => page.handleAccordionToggle(name, !isOpen)}
          role="button"
          aria-label={name}
          aria-expanded={isOpen}
          style={StyleSheet.absoluteFill}
        />
        <Text weight="700" numberOfLines={1} aria-hidden style={styles.name}>
          {name}
        </Text>
        {name !== DEFAULT_WISHLIST && isOpen && (
          <>
            <IconButton
              icon={<Icons.Edit width={20} height={20} />}
              onPress={rename}
              accessibilityLabel={`Rename ${name}`}
              backgroundColor={colours.surface}
            />
            <IconButton
              icon={<Icons.Delete width={20} height={20} />}
              onPress={askToDelete}
              accessibilityLabel={`Delete ${name}`}
              backgroundColor={colours.surface}
            />
          </>
        )}
        <View style={styles.chevron}>
          <Chevron width={20} height={20} />
        </View>
      </View>
      {isOpen &&
        entries.map(({ product }, index) => {
          const { code } = product;
          if (!code) return null;
          return (
            <View key={`${code}_${index}`} style={styles.row}>
              <GestureCard
                primaryActionText="Remove"
                onPrimaryGesture={() => askToRemove(code)}
                resetSwipe={page.resetSwipe}
                setResetSwipe={() => page.setResetSwipe(false)}
              >
                <WishlistCard
                  {...cardOf(product, isIntelligent)}
                  disabled={page.isUpdating}
                  onRemoveFromWishlist={() => page.removeFromWishlist(code, name)}
                  onManageWishlists={() => {
                    wishlistService.setWishlistToRename(name);
                    page.manageWishlists(code);
                  }}
                  onAddToTrolley={() => void moveToTrolley(code, name)}
                />
              </GestureCard>
            </View>
          );
        })}
      {isOpen && count <= 0 && (
        <Text style={styles.empty}>This list is empty, you can add an item here by moving it here.</Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { borderTopWidth: 1, borderTopColor: '#D5D9E0' },
  head: { minHeight: 60, flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 20 },
  name: { flex: 1, fontSize: 20, lineHeight: 26, color: colours.text, pointerEvents: 'none' },
  chevron: { pointerEvents: 'none' },
  row: { marginHorizontal: 20, marginBottom: 20 },
  empty: { marginHorizontal: 20, marginBottom: 20, fontSize: 14, lineHeight: 20, color: colours.text },
});
