import { DialogPopup } from '@/ui/dialog/DialogPopup';

export function ReorderErrorPopup({ onDismiss }: { onDismiss: () => void }) {
  return (
    <DialogPopup
      title="Our apologies"
      message="There was an error adding these items to your trolley."
      primaryText="OK"
      primaryAction={onDismiss}
      onClose={onDismiss}
    />
  );
}
