import { memo, type ReactElement, useContext, useRef } from 'react';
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
  /** Asked for more, again and again while the end is near. */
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
  const place = useRef({ content: 0, window: 0, offset: 0 });
  // The list's own `onEndReached` says nothing of its first items, and nothing twice of the same height.
  const look = (change: Partial<typeof place.current>) => {
    const { content, window, offset } = Object.assign(place.current, change);
    // Below another page it has no size.
    if (content > 0 && window > 0 && content - offset - window < window / 2) handleOnEndReached();
  };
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
      onContentSizeChange={(_, content) => look({ content })}
      onLayout={({ nativeEvent: { layout } }) => look({ window: layout.height })}
      onScroll={({ nativeEvent: { contentOffset } }) => look({ offset: contentOffset.y })}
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
