import { negativeJourneyService } from '@/app/services/negativeJourney';
import { cartService } from '@/cart/cartService';
import type { CartResponse } from '@/cart/records';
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
    try {
      await wishlistService.removeProductFromWishlist(productCode, listName);
    } catch {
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

async function takeBack(productCode: string, { cart }: CartResponse) {
  const lineIn = (response: CartResponse | undefined) =>
    response?.cart?.entries?.find(({ product }) => product.code === productCode);
  const filled = cart?.entries?.find(({ product }) => product.code === productCode);
  const entryNumber = (lineIn(await cartService.loadCart()) ?? filled)?.entryNumber;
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
