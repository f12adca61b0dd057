import { goBack } from '@/navigation/navigation';
import { GestureDrawer, type GestureDrawerProps } from './GestureDrawer';

/** A sheet that is a page of its own: closing it goes back one screen. */
export function Drawer({ visible = false, onClose, ...sheet }: Omit<GestureDrawerProps, 'modal' | 'dimming'>) {
  if (!visible) return null;
  const close = () => {
    onClose?.();
    goBack();
  };
  return <GestureDrawer {...sheet} visible dimming="rgba(0, 0, 0, 0.5)" onClose={close} />;
}

export default Drawer;
