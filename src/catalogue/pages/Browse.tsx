import { useRef, useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { drawerStackService } from '@/navigation/drawerStack';
import { navigateToPLP, type PageProps } from '@/navigation/navigation';
import { usePageTitle } from '@/navigation/usePageTitle';
import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { colours } from '@/ui/theme';
import type { CategoryNode } from '../categoryNode';
import { levelOf, namesOf, tapOf } from '../categoryNames';
import { useCategories } from '../useCategories';
import { Category } from './Category';
import { SubCategory } from './SubCategory';

declare module '@/navigation/routes' {
  interface RouteParams {
    /** `index` is the place of the department that is open at first. */
    Category: { index?: number | string; title?: string };
  }
}

/** The departments, and what the chosen one holds. */
export default function Browse({ route }: PageProps<'Category'>) {
  const categories = useCategories();
  const [index] = useState(() => Number(route.params?.index || 0));
  const [chosen, setChosen] = useState<CategoryNode>();
  const strip = useRef<ScrollView>(null);
  const activeC1 = chosen ?? categories?.[index];
  usePageTitle(activeC1?.title);

  if (!categories || !activeC1) {
    return (
      <View style={styles.loading}>
        <ActivityIndicator size="large" color={colours.text} aria-label="Loading categories" />
      </View>
    );
  }

  const handleC1Pressed = (code: string) => {
    const category = categories.find(({ link }) => link === code);
    if (!category) return;
    firebaseAnalytics.logEvent('select_category', tapOf(category, 1));
    firebaseAnalytics.setPage('Category', namesOf(category).screen_name);
    setChosen(category);
  };

  const handleC2Pressed = (c2Index: number) => {
    const category = activeC1.children?.[c2Index];
    if (!category) return;
    const ga = namesOf(activeC1, category);
    firebaseAnalytics.logEvent('select_category_c2', tapOf(category, 2));
    if (category.children?.length) {
      const { screen_name } = ga;
      const c1Index = categories.findIndex(({ link }) => link === activeC1.link);
      drawerStackService.openDrawer('CatDrawer', { index: c1Index, c2Index, ga: { screen_name } });
    } else {
      const { link, title } = category;
      navigateToPLP({ category: link, title, category_level: levelOf(category, 2), module_type: 'category', ga });
    }
  };

  return (
    <View style={styles.page}>
      <ScrollView
        ref={strip}
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles.strip}
        contentContainerStyle={styles.tiles}
      >
        {categories.map((category, place) => (
          <View
            key={category.link}
            // The department that the page opens with may lie outside the screen.
            onLayout={({ nativeEvent: { layout } }) => {
              if (place === index && place > 0) strip.current?.scrollTo({ x: layout.x - 100, animated: false });
            }}
          >
            <Category
              link={category.link}
              title={category.title}
              image={category.image}
              fallbackImage={category.fallBackImage}
              textColor="#3c3c3c"
              isActive={category.title === activeC1.title}
              onPressed={handleC1Pressed}
            />
          </View>
        ))}
      </ScrollView>
      <ScrollView key={activeC1.link} showsVerticalScrollIndicator={false} style={styles.grid}>
        <SubCategory category={activeC1} onPressed={handleC2Pressed} />
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.surface },
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: colours.surface },
  strip: { flexGrow: 0 },
  grid: { flex: 1 },
  tiles: { alignItems: 'flex-start', gap: 12, paddingHorizontal: 12, paddingVertical: 8 },
});
