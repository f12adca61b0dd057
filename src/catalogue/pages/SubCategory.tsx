import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import type { CategoryNode } from '../categoryNode';
import { Category } from './Category';

interface SubCategoryProps {
  category: CategoryNode;
  /** Gets the position of the tapped category among the children. */
  onPressed: (index: number) => void;
}

/** A category's own categories, four in a row. */
export function SubCategory({ category, onPressed }: SubCategoryProps) {
  const { title, children = [] } = category;
  return (
    <View style={styles.panel}>
      <Text weight="700" role="heading" style={styles.title}>
        {title}
      </Text>
      <View style={styles.grid}>
        {children.map((child) => (
          <View key={child.link} style={styles.cell}>
            <Category
              link={child.link}
              image={child.image}
              title={child.title}
              circularBorder
              onPressed={(link) => onPressed(children.findIndex((each) => each.link === link))}
            />
          </View>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { margin: 12, paddingVertical: 16, borderRadius: 12, backgroundColor: colours.page },
  title: { marginBottom: 16, fontSize: 18, textAlign: 'center', color: colours.text },
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 20 },
  cell: { width: '25%', alignItems: 'center' },
});
