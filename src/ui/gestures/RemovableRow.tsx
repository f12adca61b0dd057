import { type ReactNode, useState } from 'react';
import { dialogPopupService } from '@/ui/dialog/dialogPopupService';
import { GestureCard } from '@/ui/gestures/GestureCard';

interface RemovableRowProps {
  /** What lies behind the row. */
  actionText?: string;
  title: string;
  message: string;
  /** False when what the row shows is still there. */
  onRemove: () => Promise<boolean>;
  /** Draws the row; its own button removes without a question. */
  children: (remove: () => void) => ReactNode;
}

/** A row that is swiped away after a question. It closes again unless what it shows has gone. */
export function RemovableRow({ actionText = 'Remove', title, message, onRemove, children }: RemovableRowProps) {
  const [resetSwipe, setResetSwipe] = useState(false);
  const closeRow = () => setResetSwipe(true);
  const remove = async () => {
    if (!(await onRemove())) closeRow();
  };
  const ask = () =>
    dialogPopupService.showDialog({
      title,
      message,
      primaryText: 'Yes',
      primaryAction: () => void remove(),
      secondaryText: 'No',
      secondaryAction: closeRow,
      onClose: closeRow,
    });
  return (
    <GestureCard
      primaryActionText={actionText}
      onPrimaryGesture={ask}
      resetSwipe={resetSwipe}
      setResetSwipe={() => setResetSwipe(false)}
    >
      {children(() => void remove())}
    </GestureCard>
  );
}
