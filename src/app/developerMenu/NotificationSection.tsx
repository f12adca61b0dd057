/*
 * Shows the UUID and the message count, both live from subjects, and sends a sample notification
 * of a chosen type. The choice is kept in state until the button passes it to sendSample.
 */
import { useState } from 'react';
import { notificationsService } from '@/notifications/notificationsService';
import { copyText } from '@/platform/device/clipboard';
import { useSubject } from '@/platform/useSubject';
import { Icons } from '@/ui/icons/Icons';
import { DebugAccordion, DebugButton, Line, Row, Select } from './parts';

export function NotificationSection() {
  // A count of 0 is shown as 0; only null or undefined becomes N/A.
  const count = useSubject(notificationsService.count$);
  const uuid = useSubject(notificationsService.uuid$) ?? 'N/A';
  // The row none is stored as undefined, so sendSample gets no type name; the other rows are
  // passed on as their own text.
  const [type, setType] = useState<string | undefined>('random');
  return (
    <DebugAccordion headerText="Notifications">
      <Line>Push notification options</Line>
      <Row label={`UUID: ${uuid}`}>
        <Icons.Copy width={24} height={24} onPress={() => void copyText(uuid)} accessibilityLabel="Copy UUID" />
      </Row>
      <Line>{`Total messages: ${count ?? 'N/A'}`}</Line>
      <Row label="Sample Type:">
        <Select
          label="Sample Type"
          rows={['promo', 'order', 'redeem', 'none', 'random']}
          first="random"
          onSelect={(row) => setType(row === 'none' ? undefined : row)}
        />
      </Row>
      <DebugButton onPress={() => notificationsService.sendSample(type)}>Send sample</DebugButton>
    </DebugAccordion>
  );
}
