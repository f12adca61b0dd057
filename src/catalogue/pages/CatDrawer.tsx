import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { drawerStackService } from '@/navigation/drawerStack';
import { replaceWithPLP } from '@/navigation/navigation';
import type { GaParams } from '@/navigation/routes';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { Text } from '@/ui/Text';
import { colours, textSizes } from '@/ui/theme';
import type { CategoryNode } from '../categoryNode';
import { levelOf, namesOf, tapOf } from '../categoryNames';
import { useCategories } from '../useCategories';
import { Category } from './Category';
import { Chip } from './Chip';
import { SubCategory } from './SubCategory';

interface CatDrawerProps {
  /** Places of the department, and of the aisle in it. */
  index: number | string;
  c2Index: number | string;
  ga?: GaParams;
}

declare module '@/navigation/drawerStack' {
  interface DrawerProps {
    CatDrawer: CatDrawerProps;
  }
}

/** The shelves of an aisle, and the aisles beside it. */
export default function CatDrawer({ index, c2Index }: CatDrawerProps) {
  const activeC1 = useCategories()?.[Number(index)];
  const [chosen, setChosen] = useState<CategoryNode>();
  const activeC2 = chosen ?? activeC1?.children?.[Number(c2Index)];

  if (!activeC1 || !activeC2) {
    return (
      <View style={styles.loading}>
        <Text style={styles.loadingText}>Loading</Text>
        <ActivityIndicator color={colours.text} />
      </View>
    );
  }

  const openedDrawerSetActiveC2 = (category: CategoryNode) => {
    firebaseAnalytics.logEvent('select_category_c2', tapOf(category, 2));
    firebaseAnalytics.setPage('Category', namesOf(activeC1, category).screen_name);
    setChosen(category);
  };

  const handleC3Pressed = (place: number) => {
    const shelves = activeC2.children ?? [];
    const category = shelves[place];
    if (!category) return;
    drawerStackService.closeDrawer();
    firebaseAnalytics.logEvent('select_category_c3', tapOf(category, 3));
    replaceWithPLP({
      category: category.link,
      title: category.title,
      quicklinks: shelves.map(({ link, title }) => ({ category: link, title })),
      activeQuicklink: place,
      module_type: 'category',
      category_level: levelOf(category, 3),
      ga: namesOf(activeC1, activeC2, category),
    });
  };

  const others = activeC1.children?.filter(({ link, children }) => link !== activeC2.link && children?.length) ?? [];
  return (
    <View style={styles.sheet}>
      <View style={styles.top}>
        <Category image={activeC2.image} title={activeC2.title} isActive hideTitle />
        <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.chips}>
          {others.map((category) => (
            <Chip key={category.link} text={category.title} onPress={() => openedDrawerSetActiveC2(category)} />
          ))}
        </ScrollView>
      </View>
      <BottomSheetScrollView key={activeC2.link} showsVerticalScrollIndicator={false}>
        <SubCategory category={activeC2} onPressed={handleC3Pressed} />
      </BottomSheetScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  sheet: { flex: 1 },
  loading: { flexDirection: 'row', justifyContent: 'center', gap: 12, padding: 24 },
  loadingText: { fontSize: textSizes.body, color: colours.text },
  top: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingLeft: 12 },
  chips: { alignItems: 'center', gap: 8, paddingRight: 12 },
});
