import { goBack } from '@/navigation/navigation';
import { colours } from '../theme';
import { GestureDrawer, type GestureDrawerProps } from './GestureDrawer';

/** A sheet that is a page of its own: closing it goes back one screen. */
export function Drawer({ visible = false, onClose, ...sheet }: Omit<GestureDrawerProps, 'modal' | 'dimming'>) {
  if (!visible) return null;
  const close = () => {
    onClose?.();
    goBack();
  };
  return <GestureDrawer {...sheet} visible dimming={colours.overlay} onClose={close} />;
}

export default Drawer;
