import { BKWCartCard } from '@/product/BKWCartCard';
import { RemovableRow } from '@/ui/gestures/RemovableRow';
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
  return (
    <RemovableRow
      title="Remove this deal?"
      message="Are you sure you want to remove this deal from your trolley?"
      onRemove={onRemove}
    >
      {(remove) => (
        <BKWCartCard
          promo={deal}
          entry={place}
          entries={response.cart?.entries}
          invalidCartEntries={response.invalidCartModifications}
          sashTitle="Bulkwise"
          disabled={disabled}
          onDelete={remove}
          onView={onView}
          onDealEdit={onEdit}
        />
      )}
    </RemovableRow>
  );
}
