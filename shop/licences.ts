import { type Cart, linesOf, MOST_LIQUOR, needsTvLicence } from './carts';
import type { TrolleyLine } from './pricing';

export const hasMuchLiquor = (lines: readonly TrolleyLine[]): boolean =>
  lines.reduce((sum, { product, quantity }) => sum + (product.liquor ? quantity * product.inCase : 0), 0) > MOST_LIQUOR;

/** What a checkout says of the cart's licences, and which declarations it asks for. */
export function licenceFields(cart: Cart) {
  const lines = linesOf(cart);
  const tvLicenseRequired = needsTvLicence(lines);
  const licence = tvLicenseRequired ? cart.tvLicence : undefined;
  return {
    tvLicenseRequired,
    showTVLicenceDeclaration: licence?.needsDeclaration ?? false,
    showLiquorLicenceDeclaration: hasMuchLiquor(lines),
    ...(licence && {
      tvLicenceType: licence.type,
      tvLicenseAccountData: { licenseType: licence.type },
      tvLicenceAddress: cart.tvLicenceAddress,
      isLicenceAddressSaved: cart.tvLicenceAddress !== undefined,
    }),
  };
}

/** Why the law does not let the cart be ordered yet; nothing when it does. */
export function licenceRefusal(cart: Cart): string | undefined {
  const { tvLicenseRequired, showTVLicenceDeclaration, showLiquorLicenceDeclaration } = licenceFields(cart);
  if (tvLicenseRequired && !cart.tvLicence) return 'A TV can only be ordered with a TV licence';
  if (showTVLicenceDeclaration && !cart.isTvDeclared) return 'Please accept the TV licence declaration';
  if (showLiquorLicenceDeclaration && !cart.isLiquorDeclared) return 'Please accept the liquor licence declaration';
  return undefined;
}
