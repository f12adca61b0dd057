import { useContext } from 'react';
import { Pressable } from 'react-native';
import { NavigationDrawerContext } from '@/navigation/NavigationDrawerContext';
import { Icons } from '@/ui/icons/Icons';

/** Opens the side menu. */
export function NavigationDrawerButton({ color = '#000', size }: { color?: string; size?: number }) {
  const { openDrawer } = useContext(NavigationDrawerContext);
  return (
    // At the first touch; a very short one and the keyboard only press.
    <Pressable role="button" aria-label="Menu" onPressIn={openDrawer} onPress={openDrawer} hitSlop={10}>
      <Icons.BurgerMenu color={color} width={size} height={size} />
    </Pressable>
  );
}
