import { useState } from 'react';
import { BKWCartCard } from '@/product/BKWCartCard';
import { dialogPopupService } from '@/ui/dialog/dialogPopupService';
import { GestureCard } from '@/ui/GestureCard';
import type { AppliedProductPromotion, CartResponse } from '../records';

interface DealRowProps {
  deal: AppliedProductPromotion;
  /** Among the trolley's deals. */
  place: number;
  response: CartResponse;
  disabled: boolean;
  /** False when the deal is still there. */
  onRemove: () => Promise<boolean>;
  onView: () => void;
  onEdit: () => void;
}

export function DealRow({ deal, place, response, disabled, onRemove, onView, onEdit }: DealRowProps) {
  const [resetSwipe, setResetSwipe] = useState(false);
  const closeRow = () => setResetSwipe(true);
  const remove = async () => {
    if (!(await onRemove())) closeRow();
  };
  const askToRemove = () =>
    dialogPopupService.showDialog({
      title: 'Remove this deal?',
      message: 'Are you sure you want to remove this deal from your trolley?',
      primaryText: 'Yes',
      primaryAction: () => void remove(),
      secondaryText: 'No',
      secondaryAction: closeRow,
      onClose: closeRow,
    });
  return (
    <GestureCard
      primaryActionText="Remove"
      onPrimaryGesture={askToRemove}
      resetSwipe={resetSwipe}
      setResetSwipe={() => setResetSwipe(false)}
    >
      <BKWCartCard
        promo={deal}
        entry={place}
        entries={response.cart?.entries}
        invalidCartEntries={response.invalidCartModifications}
        sashTitle="Bulkwise"
        disabled={disabled}
        onDelete={() => void remove()}
        onView={onView}
        onDealEdit={onEdit}
      />
    </GestureCard>
  );
}
