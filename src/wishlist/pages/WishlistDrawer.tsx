/*
 * Shows the lists in a bottom sheet whose meaning changes with flags kept in wishlistService. With
 * no mode on, a press chooses the current list; while managing, it moves a product there; while
 * editing, rows offer rename and delete. Rows and footer set the flags on the service, and the new
 * values come back through the context. Only the busy state of a move is local, held by the row
 * that was pressed.
 */
import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { useContext, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { drawerStackService } from '@/navigation/drawerStack';
import { Button } from '@/ui/Button';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import { WishlistContext, type WishlistContextValue } from '../WishlistContext';
import { DEFAULT_WISHLIST, wishlistService } from '../wishlistService';
import { WishlistEditItem, WishlistItem } from './WishlistDrawerItems';

/**
 * Turns a failed request into a normal end, so the steps after an awaited call still run.
 */
const ignore = () => undefined;

/** Chooses, makes, renames and deletes lists, or moves a product from one to another. */
export function WishlistDrawer() {
  const context = useContext(WishlistContext);
  const lists = context?.wishlists?.allWishLists ?? [];
  // Who has no list at all can still make the first one.
  if (!context || (lists.length === 0 && !context.isCreating)) return null;
  return (
    <View style={styles.sheet}>
      <Text weight="700" role="heading" style={styles.title}>
        Wishlists
      </Text>
      <BottomSheetScrollView keyboardShouldPersistTaps="handled" style={styles.lists}>
        {context.isCreating && (
          <WishlistEditItem
            wishlistName=""
            editing
            onRename={(name) => {
              wishlistService.createWishlist(name).catch(ignore);
              // Does not wait for the request: the input row goes at once, whether or not the list
              // gets made.
              wishlistService.setIsCreating(false);
            }}
          />
        )}
        {lists.map(({ name }) => (
          <ListRow key={name} name={name} context={context} />
        ))}
      </BottomSheetScrollView>
      <Footer {...context} />
    </View>
  );
}

function ListRow({ name, context }: { name: string; context: WishlistContextValue }) {
  const { isEditing, isRenaming, isManaging, wishlistToRename } = context;
  const [isMoving, setMoving] = useState(false);

  // The default list skips this branch, so it can be neither renamed nor deleted here and stays a
  // plain row while others are edited.
  if (name !== DEFAULT_WISHLIST && isEditing) {
    const isEdited = isRenaming && name === wishlistToRename;
    const rename = async (typed: string) => {
      // An unchanged name sends no request. Otherwise the row stays in edit mode until the answer
      // comes, and leaves it after a failure too.
      if (typed !== name) await wishlistService.updateWishlistDetails(name, typed).catch(ignore);
      wishlistService.setIsRenaming(false);
    };
    // The key changes with the mode, so the item mounts anew and takes its text from
    // `wishlistName`, not from an earlier edit.
    return (
      <WishlistEditItem
        key={isEdited ? 'edited' : 'shown'}
        wishlistName={name}
        editing={isEdited}
        disabled={isRenaming && !isEdited}
        onEditName={() => {
          // The name goes first: with the flag first, the row renamed last time would match for a
          // moment.
          wishlistService.setWishlistToRename(name);
          wishlistService.setIsRenaming(true);
        }}
        onDelete={() => wishlistService.deleteWishlist(name).catch(ignore)}
        onRename={(typed) => void rename(typed)}
      />
    );
  }
  if (!isManaging) {
    const choose = () => {
      wishlistService.setCurrentWishlist(name);
      wishlistService.closeWishlistDrawer();
    };
    return <WishlistItem wishlistName={name} disabled={isRenaming} onPress={choose} />;
  }
  const move = async () => {
    setMoving(true);
    await moveProduct(context.productToManage, wishlistToRename, name);
    setMoving(false);
  };
  return <WishlistItem wishlistName={name} disabled={isMoving} onPress={() => void (isMoving || move())} />;
}

/** Into the other list first: whatever fails, the product is still on one. */
async function moveProduct(productCode: string, from: string, to: string) {
  // Choosing the list the product is already on sends nothing and just closes the drawer.
  if (from !== to) {
    try {
      await wishlistService.addProductToWishlist(null, productCode, to);
      await wishlistService.removeProductFromWishlist(productCode, from);
    } catch {
      // The drawer stays open for another try. If adding failed, the product is only on the old
      // list; if removing failed, it is on both.
      return;
    }
    // Not awaited: the drawer closes while the lists are still being fetched.
    wishlistService.fetchWishlists().catch(ignore);
  }
  wishlistService.closeWishlistDrawer();
}

function Footer({ isCreating, isManaging, isEditing, isRenaming, canEdit, closeAfterManage }: WishlistContextValue) {
  const finish = () => {
    // A list can be made in the middle of a move, so Done first ends only the creation and leaves
    // the move going.
    if (isCreating) {
      wishlistService.setIsCreating(false);
      return;
    }
    if (isManaging) {
      if (closeAfterManage) {
        drawerStackService.closeDrawer();
        wishlistService.closeWishlistDrawer();
      }
      wishlistService.setIsManaging(false);
    }
    if (isEditing) wishlistService.setIsEditing(false);
    if (isRenaming) wishlistService.setIsRenaming(false);
  };
  const isChoosing = !isCreating && !isManaging && !isEditing;
  // The empty view holds the left place, so that `space-between` keeps Done on the right.
  return (
    <View style={styles.footer}>
      {!isCreating && !isEditing ? (
        <Button text="Create new list" look="text" onPress={() => wishlistService.setIsCreating(true)} />
      ) : (
        <View />
      )}
      {isChoosing ? (
        canEdit && <Button text="Manage list" look="text" onPress={() => wishlistService.setIsEditing(true)} />
      ) : (
        <Button text="Done" look="text" onPress={finish} />
      )}
    </View>
  );
}

/**
 * The list area grows with its rows up to 210 and then scrolls, which keeps the footer close
 * below.
 */
const styles = StyleSheet.create({
  sheet: { flex: 1 },
  title: { paddingHorizontal: 20, paddingBottom: 12, fontSize: 20, lineHeight: 26, color: colours.text },
  lists: { flexShrink: 1, flexGrow: 0, maxHeight: 210 },
  footer: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: 20,
    borderTopWidth: 1,
    borderTopColor: colours.border,
  },
});
