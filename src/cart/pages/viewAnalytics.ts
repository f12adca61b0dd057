import { firebaseAnalytics } from '@/platform/analytics/analytics';
import { Insider } from '@/platform/marketing/insider';
import { getDiscountObject } from '../cartAnalytics';
import type { CartResponse } from '../records';

/** The shopper looks at the trolley; without one that could be loaded, only that is told. */
export function logCartView(response: CartResponse | undefined): void {
  const cart = response?.cart;
  if (!cart) {
    firebaseAnalytics.logViewCart({ checkout_flow_type: 'standard' });
    return;
  }
  logInsiderCartViewEvent(response);
  firebaseAnalytics.logViewCart({
    cart_id: cart.code,
    currency: 'ZAR',
    value: cart.totalPrice?.value ?? 0,
    checkout_flow_type: 'standard',
    ...getDiscountObject(cart.staffPensionerDiscount),
    items: (cart.entries ?? []).map(({ product, quantity, totalPrice, staffPensionerDiscount }) => ({
      item_id: product.code,
      item_name: product.name,
      quantity,
      price: product.price?.value ?? totalPrice?.value,
      ...getDiscountObject(staffPensionerDiscount, true),
    })),
  });
}

function logInsiderCartViewEvent({ cart }: CartResponse) {
  const promotion = cart?.appliedVouchers?.[0]?.name;
  const products = (cart?.entries ?? []).flatMap(({ product, quantity, trueQuantity, totalPrice }) => {
    const made = Insider.createNewProduct(
      product.code,
      product.name ?? '',
      (product.productCategoryLevels ?? []).map(({ name }) => name),
      product.images?.[0]?.url ?? '',
      product.price?.value ?? 0,
      product.price?.currencyIso ?? 'zar',
    );
    if (!made) return [];
    made.setQuantity(trueQuantity || quantity);
    made.setSalePrice(totalPrice?.value ?? 0);
    if (promotion) made.setPromotionName(promotion);
    return [made];
  });
  if (products.length > 0) Insider.visitCartPage(products);
}
