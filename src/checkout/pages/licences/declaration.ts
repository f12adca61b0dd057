import { cartWrites } from '@/cart/cartWrites';
import { isSuccess } from '@/platform/api/replyStatus';
import { Logger } from '@/platform/log/logger';
import { CheckoutPageService } from '../../checkoutService';
import { liquorLicenceAnalyticsHelper, tvLicenseAnalyticsHelper } from '../../licenceAnalytics';
import {
  asksForLiquorDeclaration,
  asksForTvDeclaration,
  hasDeliveries,
  hasPickups,
  type ReviewView,
} from '../review/reviewView';
import type { ShownCheckout } from '../review/shownCheckout';

const DEALER =
  'I warrant that the purchase of the TV is for the purpose of demonstrating the TV and/or for resale and not for personal or business use.';
const OWNER =
  'As required by the SABC I warrant that I am the owner of the TV licence or if I permanently reside with the TV licence holder, that I am dependent on him/her and/or are owed a duty of support by the TV licence holder';
const LIQUOR =
  'By ticking this box, I hereby confirm that I am purchasing more than 150L of alcohol for personal usage and further confirm that I am not on-selling the same.  I also confirm that I am aware that the on-selling of alcohol without a valid liquor licence is an offence.';

const getDeclarationTitle = (licenceType: string) => (licenceType.toLowerCase() === 'dealer' ? DEALER : OWNER);
const getLiquorLicenceDeclaration = () => LIQUOR;

/** What the law wants ticked before an order. `selected` and `loading` name its fields in the page's view. */
export const DECLARATIONS = [
  {
    title: 'TV Licence Declaration',
    textOf: (view: ReviewView) => getDeclarationTitle(view.tvLicenceType),
    isAsked: (view: ReviewView) => !view.buyNow && asksForTvDeclaration(view),
    selected: 'isDeclarationSelected',
    loading: 'isDeclarationLoading',
    read: () => CheckoutPageService.getDeclarationValue(),
    readFailure: 'Declaration initial fetch error:',
    write: (isTicked: boolean) => CheckoutPageService.updateDeclarationValue(isTicked),
    report: (isTicked: boolean) => tvLicenseAnalyticsHelper.callTvLicenseDeclaration(isTicked),
  },
  {
    title: 'Liquor Licence Declaration',
    textOf: getLiquorLicenceDeclaration,
    isAsked: asksForLiquorDeclaration,
    selected: 'isLiquorLicenceDeclarationSelected',
    loading: 'isLiquorDeclarationLoading',
    read: (cartCode: string) => CheckoutPageService.getLiquorDeclarationValue(cartCode),
    readFailure: 'Liquor declaration initial fetch error:',
    write: (isTicked: boolean, cartCode: string) =>
      CheckoutPageService.updateLiquorDeclarationValue(isTicked, cartCode),
    report: (isTicked: boolean) => liquorLicenceAnalyticsHelper.callLiquorLicenseDeclaration(isTicked),
  },
] as const;

type Declaration = (typeof DECLARATIONS)[number];

/** After a full load: the platform holds the ticks on the cart, so they outlast the page. */
export function readDeclarations(checkout: ShownCheckout): void {
  const { view } = checkout;
  const isCollected = view.additionalCheckout?.selectedFulfilmentMode === 'COLLECT' && hasPickups(view.checkoutPage);
  if (!hasDeliveries(view.checkoutPage) && !isCollected) return;
  for (const declaration of DECLARATIONS) {
    // A tick that is on its way is newer than any answer.
    if (declaration.isAsked(view) && !view[declaration.loading]) void readDeclaration(checkout, declaration);
  }
}

async function readDeclaration(checkout: ShownCheckout, { selected, loading, read, readFailure }: Declaration) {
  checkout.patch({ [loading]: true });
  const reply = await read(checkout.cartCode).catch((error: unknown) => {
    if (checkout.isOpen()) Logger.error(readFailure, error);
  });
  checkout.patch({ ...(reply && { [selected]: !!reply.data?.isChecked }), [loading]: false });
}

/** The box changes only once the platform has stored it. */
export async function updateDeclaration(
  checkout: ShownCheckout,
  { selected, loading, write, report }: Declaration,
  isTicked: boolean,
): Promise<void> {
  checkout.patch({ [loading]: true });
  const isStored = await cartWrites
    .follow(() => write(isTicked, checkout.cartCode), checkout)
    .then(({ data }) => isSuccess(data))
    .catch(() => false);
  checkout.patch({ [selected]: isStored ? isTicked : !isTicked, [loading]: false });
  if (isStored) report(isTicked);
}
