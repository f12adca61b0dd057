import { negativeJourneyService } from '@/navigation/negativeJourney';
import { cartService } from '@/cart/cartService';
import { wholeQuantity } from '@/cart/cartEntries';
import type { CartResponse } from '@/cart/records';
import { firstServerError } from '@/platform/api/failure';
import { toastAddedToTrolley } from '@/product/productToasts';
import { wishlistService } from '../wishlistService';

const ADDED = 1;

/** The product leaves the list only when the trolley has it; where it can't leave the list, it is taken back. */
export async function moveToTrolley(productCode: string, listName: string): Promise<void> {
  wishlistService.setIsUpdating(true);
  try {
    const reply = await cartService.addItemToCart([{ productCode, quantity: ADDED }]);
    if (!reply) {
      tellFailure('There is not enough stock.');
      return;
    }
    if (!(await leavesList(productCode, listName)) && (await leavesTrolley(productCode, reply.data))) {
      tellFailure('Please try again later.');
      return;
    }
    toastAddedToTrolley();
  } catch (error) {
    const { subject, reason } = firstServerError(error) ?? {};
    tellFailure(subject || reason || 'Please try again later.');
  } finally {
    wishlistService.setIsUpdating(false);
  }
}

async function leavesList(productCode: string, listName: string): Promise<boolean> {
  try {
    await wishlistService.removeProductFromWishlist(productCode, listName);
    return true;
  } catch {
    // Where only the reply was lost, taking the product back would leave it nowhere.
    const lists = await wishlistService.fetchWishlists().catch(() => null);
    return lists === null || !wishlistService.isProductInWishlist(productCode, listName);
  }
}

/** False when the trolley keeps the unit that was added. */
async function leavesTrolley(productCode: string, added: CartResponse): Promise<boolean> {
  const lineIn = ({ cart }: CartResponse) => cart?.entries?.find(({ product }) => product.code === productCode);
  const before = await cartService.loadCart();
  // In a trolley that no longer has the product, its old number is another line's.
  const line = lineIn(before ?? added);
  if (!line) return !!before;
  const quantity = wholeQuantity(line) - ADDED;
  const reply = await cartService.updateCartItemQuantity([{ entryNumber: line.entryNumber, quantity }]);
  if (reply && !(reply instanceof Error)) return true;
  // Only the reply may have been lost.
  const after = await cartService.loadCart();
  const left = after && lineIn(after);
  return !!after && (!left || wholeQuantity(left) <= quantity);
}

const tellFailure = (message: string) =>
  negativeJourneyService.showError({
    type: 'popup',
    title: 'Failed to add to trolley',
    message,
    primaryText: 'Ok',
    primaryAction: negativeJourneyService.clearError,
  });
