import { drawerStackService } from '@/navigation/drawerStack';
import { eNavPages } from '@/navigation/routes';

/** The sheet that leads to the phone's settings. */
export function openNotificationSetupDrawer() {
  drawerStackService.openDrawer(eNavPages.NotificationSetupDrawer);
}
