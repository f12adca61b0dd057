import { memo, type ReactElement, useContext } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, View } from 'react-native';
import { BarContainerContext } from '@/navigation/BarContainerContext';
import { drawerStackService } from '@/navigation/drawerStack';
import { RefreshControl } from '@/ui/gestures/RefreshControl';
import { colours } from '@/ui/theme';
import { ComponentRender, type ContentListItem } from './ComponentRender';
import { GreyBar } from './GreyBar';

interface ContentProps {
  components: ContentListItem[];
  ListHeaderComponent: ReactElement;
  refreshing: boolean;
  onPullToRefresh: () => void;
  /** Shows a spinner at the list's foot. */
  canLoadMore: boolean;
  handleOnEndReached: () => void;
  onTouchStart: () => void;
}

/** The home page's list. */
export const Content = memo(function Content({
  components,
  ListHeaderComponent,
  refreshing,
  onPullToRefresh,
  canLoadMore,
  handleOnEndReached,
  onTouchStart,
}: ContentProps) {
  const { showBottomBar } = useContext(BarContainerContext);
  const startDrag = () => {
    showBottomBar();
    if (drawerStackService.getIndex() === 0) drawerStackService.closeDrawer();
  };
  return (
    <FlatList
      data={components}
      keyExtractor={({ uid, renderKey }, index) => `${index}_${uid}_${renderKey}`}
      renderItem={({ item, index }) => <ComponentRender item={item} index={index} />}
      ItemSeparatorComponent={Separator}
      ListHeaderComponent={ListHeaderComponent}
      ListFooterComponent={
        <View style={styles.foot}>
          {canLoadMore && <ActivityIndicator size={24} color={colours.text} aria-label="Loading more" />}
        </View>
      }
      refreshControl={<RefreshControl refreshing={refreshing} onRefresh={onPullToRefresh} />}
      onEndReached={handleOnEndReached}
      onEndReachedThreshold={0.5}
      onTouchStart={onTouchStart}
      onScrollBeginDrag={startDrag}
      showsVerticalScrollIndicator={false}
      initialNumToRender={3}
      maxToRenderPerBatch={1}
      windowSize={11}
      style={styles.list}
    />
  );
});

function Separator() {
  return (
    <View style={styles.separator}>
      <GreyBar />
    </View>
  );
}

const styles = StyleSheet.create({
  separator: { paddingVertical: 16 },
  list: { flex: 1 },
  foot: { height: 72, justifyContent: 'center' },
});
