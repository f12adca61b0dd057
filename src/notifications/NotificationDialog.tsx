import { useEffect, useState } from 'react';
import { Logger } from '@/platform/log/logger';
import { DialogPopup } from '@/ui/dialog/DialogPopup';
import { notificationsService } from './notificationsService';
import { openNotificationSetupDrawer } from './setupDrawer';

/** Right after an order is placed (`canShow`), offers notifications to a shopper whose phone does not permit them. */
export function NotificationDialog({ canShow }: { canShow: boolean }) {
  const [isVisible, setVisible] = useState(false);
  useEffect(() => {
    if (!canShow) return;
    notificationsService.checkPermission((hasPermissions) => {
      Logger.info('Notifications', {
        message: 'Should show notification setup dialog',
        hasPermissions,
        was_successful_payment: canShow,
        showing: !hasPermissions,
      });
      setVisible(!hasPermissions);
    });
  }, [canShow]);

  if (!isVisible) return null;
  const hide = () => setVisible(false);
  return (
    <DialogPopup
      title="Order notifications"
      message="Enable notifications in your device settings to recieve important notifications regarding your order status."
      primaryText="Yes, enable"
      primaryAction={() => {
        openNotificationSetupDrawer();
        hide();
      }}
      secondaryText="No thanks"
      secondaryAction={hide}
      onClose={hide}
      onBackKey={hide}
      isLow
    />
  );
}
