/*
 * Shows the state of the shopper's saved addresses and the list of them. SavedAddresses reads the
 * addresses and the loading flag from AddressContext and the failure flag from addressService,
 * then draws a spinner, a retry button, just a heading, or the list passed in as children.
 * AddressCards is such a list: its parent owns the items, the paging and the removal, and cards
 * that may be deleted are wrapped so that a swipe removes them.
 */
import { type ComponentType, type ReactElement, useContext, useState } from 'react';
import { ActivityIndicator, FlatList, type FlatListProps, StyleSheet, View } from 'react-native';
import { Button } from '@/ui/Button';
import { GestureCard } from '@/ui/gestures/GestureCard';
import { Text } from '@/ui/Text';
import { colours, radii } from '@/ui/theme';
import { useSubject } from '@/platform/useSubject';
import { AddressContext } from '../AddressContext';
import { addressService } from '../addressService';
import { AddressCard, type AddressCardItem, AddressCardSeparator, CARD_GAP, CARD_HEIGHT } from './AddressCard';

/** Says how the shopper's addresses stand, and draws their list when there are some. */
export function SavedAddresses({ isCentred = false, children }: { isCentred?: boolean; children: ReactElement }) {
  // Without a context value the defaults apply: not loading, no addresses and no setter, which is
  // why retry calls the setter with ?.
  const { areAddressLoading = false, addresses = [], setAddressesLoading } = useContext(AddressContext) ?? {};
  const hasFailed = useSubject(addressService.hasFailed$);
  const isEmpty = addresses.length === 0;

  // The order of the tests matters. Loading wins over everything, and addresses already at hand
  // are shown even when hasFailed is true; a failure is told only when there is nothing to choose
  // from.
  const heading = areAddressLoading
    ? 'Loading addresses'
    : !isEmpty
      ? 'Choose a delivery address'
      : hasFailed
        ? 'We could not load your addresses'
        : 'No saved addresses';
  const retry = () => {
    // Raised before the fetch so that the spinner takes the place of the button. Nothing in this
    // component lowers the flag again.
    setAddressesLoading?.(true);
    void addressService.fetchAddresses();
  };
  return (
    <>
      <Text weight="700" role="heading" style={[styles.heading, isCentred && styles.centred]}>
        {heading}
      </Text>
      {areAddressLoading ? (
        <View style={styles.loading}>
          <ActivityIndicator size="large" color={colours.text} aria-label="Loading" />
        </View>
      ) : isEmpty ? (
        hasFailed && <Button text="Try again" onPress={retry} style={styles.retry} />
      ) : (
        children
      )}
    </>
  );
}

interface AddressCardsProps {
  items: AddressCardItem[];
  /**
   * While false, a spinner stands below the last card. onEndReached is passed to the list either
   * way, so the parent must expect calls after the last page.
   */
  areAllShown: boolean;
  onEndReached: () => void;
  remove: (id: string) => Promise<void>;
  /** A card that was swiped away had to come back. */
  onFailedSwipe?: () => void;
  /** What scrolls: a sheet that is dragged has its own. */
  List?: ComponentType<FlatListProps<AddressCardItem>>;
  style?: FlatListProps<AddressCardItem>['style'];
}

/**
 * Distance from the top of one card to the next, from which getItemLayout works out positions
 * without measuring: index 2 starts at 2 * LENGTH. A card or separator of another height would put
 * the list's scroll positions out.
 */
const LENGTH = CARD_HEIGHT + CARD_GAP;

/**
 * Keys join the id and the index, so a repeated id does not clash. Removing a card shifts the
 * index of those after it, and they are mounted afresh, losing any state held in RemovableCard.
 */
export function AddressCards({
  items,
  areAllShown,
  onEndReached,
  remove,
  onFailedSwipe,
  List = FlatList,
  style,
}: AddressCardsProps) {
  return (
    <List
      data={items}
      keyExtractor={({ data }, index) => `address_card_${data.id}_${index}`}
      renderItem={({ item }) =>
        item.data.canDelete ? (
          <RemovableCard item={item} remove={remove} onFailure={onFailedSwipe} />
        ) : (
          <AddressCard item={item} />
        )
      }
      getItemLayout={(_, index) => ({ length: LENGTH, offset: LENGTH * index, index })}
      ItemSeparatorComponent={AddressCardSeparator}
      ListFooterComponent={
        areAllShown ? null : <ActivityIndicator size="small" color={colours.text} style={styles.more} />
      }
      initialNumToRender={5}
      maxToRenderPerBatch={5}
      windowSize={5}
      removeClippedSubviews
      showsVerticalScrollIndicator={false}
      onEndReachedThreshold={0.1}
      onEndReached={onEndReached}
      style={style}
      contentContainerStyle={styles.list}
    />
  );
}

interface RemovableCardProps extends Pick<AddressCardsProps, 'remove'> {
  item: AddressCardItem;
  onFailure?: () => void;
}

function RemovableCard({ item, remove, onFailure }: RemovableCardProps) {
  // True asks GestureCard to slide back. It must return to false through setResetSwipe, or a
  // second failed removal would change nothing.
  const [hasToClose, setHasToClose] = useState(false);
  const swipe = () => {
    // Only a rejected promise brings the card back. After a success nothing happens here: the card
    // goes when the parent's items no longer hold it.
    remove(item.data.id).catch(() => {
      setHasToClose(true);
      onFailure?.();
    });
  };
  return (
    <GestureCard
      primaryActionText="Remove"
      onPrimaryGesture={swipe}
      resetSwipe={hasToClose}
      setResetSwipe={() => setHasToClose(false)}
    >
      <AddressCard item={item} />
    </GestureCard>
  );
}

const styles = StyleSheet.create({
  heading: { marginBottom: 14, fontSize: 16, color: colours.text },
  centred: { textAlign: 'center' },
  loading: { height: 200, alignItems: 'center', justifyContent: 'center' },
  retry: { alignSelf: 'center', paddingHorizontal: 32, borderRadius: radii.m },
  more: { marginVertical: 16 },
  list: { paddingBottom: 50 },
});
