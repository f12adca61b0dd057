import type { ReactElement } from 'react';
import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import type { BarNavigation } from '@/navigation/BarContainerContext';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';
import { type NavigationBarItem, NavigationBarDefaultItems } from './menuItems';

export interface BottomBarProps {
  variant?: 'nav' | 'custom' | 'hidden';
  /** The tabs, in order. */
  items?: readonly NavigationBarItem[];
  /** Index of the chosen tab, which takes no press. */
  selected?: number;
  style?: StyleProp<ViewStyle>;
  navStyle?: StyleProp<ViewStyle>;
  backgroundColor?: string;
  /** What the variant "custom" shows. */
  children?: ReactElement;
  navigation?: BarNavigation;
}

export function BottomBar({ variant, style, backgroundColor = colours.surface, children, ...tabs }: BottomBarProps) {
  if (variant === 'hidden') return <View />;
  return (
    <View style={[styles.bar, { backgroundColor }, style]}>
      {variant === 'custom' && children}
      {variant === 'nav' && <Tabs {...tabs} />}
    </View>
  );
}

type TabsProps = Pick<BottomBarProps, 'items' | 'selected' | 'navStyle' | 'navigation'>;

function Tabs({ items = [], selected = -1, navStyle, navigation }: TabsProps) {
  return (
    <View style={[styles.tabs, navStyle]} role="tablist">
      {items.map(({ name, route, getParams, onSelectionChanged }, index) => {
        const isSelected = index === selected;
        return (
          <Pressable
            key={name}
            role="tab"
            aria-selected={isSelected}
            disabled={isSelected}
            // The container's handle takes the parameters of all routes as one union.
            onPress={() => navigation?.navigate(route as 'Launch', getParams?.())}
            hitSlop={10}
            style={styles.tab}
          >
            <Text style={styles.label} numberOfLines={1}>
              {name.trim()}
            </Text>
            {onSelectionChanged(isSelected)}
          </Pressable>
        );
      })}
    </View>
  );
}

/** The menu of tabs for whoever needs it outside the bar below the pages. */
export function DefaultMenuBar(props: BottomBarProps) {
  return <BottomBar variant="nav" items={NavigationBarDefaultItems} style={styles.line} {...props} />;
}

const styles = StyleSheet.create({
  bar: { minHeight: 52, flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center' },
  tabs: {
    flex: 1,
    width: '100%',
    padding: 10,
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
  },
  // The name is spoken first, then the count on the icon above it.
  tab: { minWidth: '15%', flexDirection: 'column-reverse', alignItems: 'center', justifyContent: 'center' },
  label: { width: '100%', fontSize: 11, lineHeight: 20, color: '#4d4d4d', textAlign: 'center' },
  line: { borderTopColor: '#EEEEEE', borderTopWidth: 1 },
});
