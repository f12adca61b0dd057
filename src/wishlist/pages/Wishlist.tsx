/*
 * Draws the wishlist page: a spinner, a notice, or the lists with a button to make another. The
 * state comes from one `useWishlist` call, whose result is also handed to each section, so the
 * page and its sections share it. A section can thus ask for a deletion, while the question itself
 * is drawn once here for all lists. Changes go through wishlistService.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { navigateToSignIn } from '@/navigation/navigation';
import { authInstance } from '@/platform/api/clients';
import { useUser } from '@/platform/api/userHooks';
import { Button } from '@/ui/Button';
import { colours } from '@/ui/theme';
import { useWishlist } from '../useWishlist';
import { DEFAULT_WISHLIST, wishlistService } from '../wishlistService';
import { DeleteListQuestion } from './DeleteListQuestion';
import { WishlistNotice } from './WishlistNotice';
import { WishlistSection } from './WishlistSection';

/** What the shopper keeps for later, list by list. */
export default function Wishlist() {
  const page = useWishlist();
  const { isUser } = useUser();
  const { wishlists, hasNoWishlist, failedLoadWishList } = page;

  // Runs at each focus, not just at mount, so a guest who comes back to this page is sent to sign
  // in again. The empty dependency list keeps it from also running on each draw.
  useFocusEffect(
    useCallback(() => {
      if (authInstance.isGuest) navigateToSignIn({ isPage: true });
    }, []),
  );

  if (!wishlists) {
    // Only a signed-in shopper with neither an answer nor a failure waits here; a guest would
    // otherwise see the spinner without end.
    if (isUser && !hasNoWishlist && !failedLoadWishList) return <Loading />;
    // Having no list wins over a failure. A guest with both flags false also gets this notice, so
    // the error below needs a failure and `hasNoWishlist` false.
    if (hasNoWishlist || !failedLoadWishList) {
      return (
        <WishlistNotice
          title="Your wishlist is empty"
          message="Add products that you're not ready to buy yet by tapping on the heart icon."
        />
      );
    }
    return (
      <WishlistNotice
        title="Your wishlist did not load"
        message="An error occurred while loading your wishlist and this could be on us, we will work on this."
      >
        {isUser && <Button text="Retry" look="text" onPress={page.handleRetry} busy={page.loading} />}
      </WishlistNotice>
    );
  }

  const createList = () => {
    wishlistService.openWishlistDrawer();
    // Without this flag the drawer draws nothing for a shopper whose lists are empty.
    wishlistService.setIsCreating(true);
  };
  const closeQuestion = () => page.setShowDeleteListModal(false);
  const deleteList = () => {
    const { currentListToRemove: name } = page;
    // After a failure the list is there again.
    if (name !== DEFAULT_WISHLIST) wishlistService.deleteWishlist(name).catch(() => undefined);
    // The question closes without waiting for the deletion, and for the default list it closes
    // with nothing deleted.
    closeQuestion();
  };
  return (
    <View style={styles.page}>
      <View style={styles.header}>
        <Button text="Create new list" look="outlined" onPress={createList} style={styles.create} />
      </View>
      <ScrollView keyboardShouldPersistTaps="handled">
        {wishlists.allWishLists.map((list) => (
          <WishlistSection key={list.name} list={list} page={page} />
        ))}
        <View style={styles.end} />
      </ScrollView>
      <DeleteListQuestion visible={page.showDeleteListModal} onDelete={deleteList} onClose={closeQuestion} />
    </View>
  );
}

function Loading() {
  return (
    <View style={styles.loading}>
      <ActivityIndicator size="large" color={colours.text} aria-label="Loading" />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.page },
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: colours.surface },
  header: { alignItems: 'center', paddingVertical: 16 },
  create: { width: 220, height: 46, borderRadius: 23 },
  end: { height: 1, marginBottom: 20, backgroundColor: '#D5D9E0' },
});
