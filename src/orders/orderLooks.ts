import { formatPrice } from '@/product/formatPrice';
import { colours } from '@/ui/theme';

/** The colour of an order that waits for something. */
export const WAITING_COLOUR = '#FF9900';

export function statusColour(statusValue: string): string {
  switch (statusValue.toLowerCase()) {
    case 'awaiting_payment':
    case 'syncing':
      return WAITING_COLOUR;
    case 'cancelled':
      return colours.error;
    default:
      return colours.selected;
  }
}

/** An order may cost nothing, which a product never does. */
export const formatAmount = (amount: number) => (amount ? formatPrice(amount) : '0');
