import { canGoBack, goBack } from '@/navigation/navigation';
import { addBackKeyListener } from '@/platform/device/backKey';

// A phone's navigator follows the back key by itself, a browser's does not. Added before anything is drawn, so that
// every screen and drawer is asked first.
addBackKeyListener(() => {
  if (!canGoBack()) return false;
  goBack();
  return true;
});
