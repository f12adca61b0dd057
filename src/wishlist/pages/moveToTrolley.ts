import { negativeJourneyService } from '@/navigation/negativeJourney';
import { cartService } from '@/cart/cartService';
import type { CartRecord, CartResponse } from '@/cart/records';
import { firstServerError } from '@/platform/api/failure';
import { toastAddedToTrolley } from '@/product/productToasts';
import { wishlistService } from '../wishlistService';

const ADDED = 1;

/** The product leaves the list only when the trolley has it, and the trolley keeps it only when it has left the list. */
export async function moveToTrolley(productCode: string, listName: string): Promise<void> {
  wishlistService.setIsUpdating(true);
  try {
    const reply = await cartService.addItemToCart([{ productCode, quantity: ADDED }]);
    if (!reply) {
      tellFailure('There is not enough stock.');
      return;
    }
    if (!(await leavesList(productCode, listName))) {
      await takeBack(productCode, reply.data);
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
    return lists !== null && !wishlistService.isProductInWishlist(productCode, listName);
  }
}

async function takeBack(productCode: string, { cart }: CartResponse) {
  const lineIn = (trolley: CartRecord | undefined) =>
    trolley?.entries?.find(({ product }) => product.code === productCode);
  const filled = lineIn(cart);
  const latest = await cartService.loadCart();
  // In a trolley that no longer has the product, its old number is another line's.
  const entryNumber = lineIn(latest ? latest.cart : cart)?.entryNumber;
  if (!filled || entryNumber === undefined) return;
  await cartService.updateCartItemQuantity([{ entryNumber, quantity: filled.quantity - ADDED }]);
}

const tellFailure = (message: string) =>
  negativeJourneyService.showError({
    type: 'popup',
    title: 'Failed to add to trolley',
    message,
    primaryText: 'Ok',
    primaryAction: negativeJourneyService.clearError,
  });
