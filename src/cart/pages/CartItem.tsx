import { isTvLicenceFee, TV_LICENCE_FINE_PRODUCT_CODE } from '@/product/tvLicenceProducts';
import { openProduct } from '@/product/productOrigin';
import { getSashMessage } from '@/product/sashes';
import { removeEmptyBrackets } from '@/product/tileRules';
import { useFlag } from '@/platform/useFlag';
import { RemovableRow } from '@/ui/gestures/RemovableRow';
import { CartCard } from './CartCard';
import type { OpenTrolley } from './openTrolley';
import { sashOf, type TappedRow, type TrolleyRow, unitsShown } from './trolleyRows';

interface CartItemProps {
  row: TrolleyRow;
  trolley: OpenTrolley;
  /** What the shopper has tapped and the platform has not answered yet. */
  tapped: TappedRow | undefined;
  isEditingCart: boolean;
  isNewTvLicenseEnabled: boolean;
  embedded: boolean;
  onCloseTrolley?: () => void;
  signIn: () => void;
}

/** A line of the trolley, or what deals have left over of one. */
export function CartItem({
  row,
  trolley,
  tapped,
  isEditingCart,
  isNewTvLicenseEnabled,
  embedded,
  onCloseTrolley,
  signIn,
}: CartItemProps) {
  const isIntelligent = useFlag('isIntelligentSashEnabled');
  const { entry, kind } = row;
  const { product, quantity } = entry;
  const { code, name = '' } = product;
  const isNewFee = isNewTvLicenseEnabled && isTvLicenceFee(code);
  const isFine = code === TV_LICENCE_FINE_PRODUCT_CODE;
  const feeName = isFine ? 'Outstanding SABC TV licence fee' : 'Annual SABC TV licence fee';

  return (
    <RemovableRow
      title="Remove this item?"
      message="Are you sure you want to remove this item from your trolley?"
      onRemove={() => trolley.removeItemFromCart(row)}
    >
      {(remove) => (
        <CartCard
          productCode={code}
          formattedProductName={isNewFee ? feeName : removeEmptyBrackets(product.formattedProductName || name)}
          productImage={product.images?.find(Boolean)?.url ?? ''}
          productPrice={kind === 'remainder' ? (product.price?.value ?? 0) * quantity : (entry.totalPrice?.value ?? 0)}
          quantity={tapped ? unitsShown(tapped, entry) : quantity}
          sash={sashOf(product, isIntelligent)}
          invalidEntries={entry.invalidModifications}
          disabled={isEditingCart}
          isAdminArticle={isFine || isNewFee}
          showTVLicenseImage={isNewFee}
          isOnlineOnly={!!product.availableOnlineOnly}
          bkwMessage={getSashMessage(product.sashOverlay, isIntelligent)}
          forCollection={product.forCollection}
          forDelivery={product.forDelivery}
          fulfilmentDurationDescription={product.fulfilmentDurationDescription}
          openPDP={() => {
            onCloseTrolley?.();
            openProduct({ productCode: code, name, fromCart: !embedded });
          }}
          removeItemFromCart={remove}
          onQuantity={(count) => trolley.tapQuantity(row, count)}
          moveToWishList={(isWished) => trolley.moveToWishList(entry, isWished, signIn)}
        />
      )}
    </RemovableRow>
  );
}
