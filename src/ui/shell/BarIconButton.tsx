import type { ReactElement } from 'react';
import { StyleSheet } from 'react-native';
import { navigate, type NavigationParams } from '@/navigation/navigation';
import type { RouteName } from '@/navigation/routes';
import { Badge } from '../Badge';
import { Link } from '../Link';
import { Text } from '../Text';

interface IconButtonProps<Name extends RouteName> {
  icon: { active: ReactElement; inactive: ReactElement };
  text: string;
  route: { screen: Name; params?: NavigationParams[Name] };
  selected?: boolean;
  /** The count bubble; none when absent. */
  count?: number | string;
  onLongPress?: () => void;
}

/** An icon with its label that leads to a page, for a page's own bar. */
export function IconButton<Name extends RouteName>({
  icon,
  text,
  route,
  selected = false,
  count,
  onLongPress,
}: IconButtonProps<Name>) {
  return (
    <Link
      onPress={() => navigate(route.screen as 'Launch', route.params as NavigationParams['Launch'])}
      onLongPress={onLongPress}
      hitSlop={6}
      style={styles.button}
    >
      <Text style={styles.label}>{text}</Text>
      <Badge value={count} alignment={{ top: -2, right: -13 }}>
        {selected ? icon.active : icon.inactive}
      </Badge>
    </Link>
  );
}

const styles = StyleSheet.create({
  // The name is spoken first, then the count on the icon above it.
  button: { flexDirection: 'column-reverse', alignItems: 'center', justifyContent: 'center' },
  label: { fontSize: 11, lineHeight: 20, color: '#4d4d4d' },
});
