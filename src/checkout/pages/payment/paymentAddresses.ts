const RESULT = '/telhybris/v2/telvo/paymentResponse';
const CANCELLED = '/cancelRedirect.do';
const AUTHENTICATION = '/handle3DSMethodRequestPostBack.do';

function parsed(address: string | undefined): URL | undefined {
  try {
    return new URL(address ?? '');
  } catch {
    return undefined;
  }
}

/** Only the path counts: a provider's page may name any of these in its query. */
const pathHolds = (part: string) => (address: string) => parsed(address)?.pathname.includes(part) ?? false;

/** The provider sends the shopper here when the payment has ended. */
export const isResult = pathHolds(RESULT);

export const isCancelPage = pathHolds(CANCELLED);

/** 3-D Secure has begun. */
export const isAuthentication = pathHolds(AUTHENTICATION);

export const isWebPage = (address: string | undefined): address is string =>
  /^https?:$/.test(parsed(address)?.protocol ?? '');

/** Where the result may be asked for with the shopper's token: on the commerce host, and nowhere else. */
export function resultAddress(address: string, commerceUrl: string): string | undefined {
  const url = parsed(address);
  const commerce = parsed(commerceUrl);
  if (!url || !isResult(address) || url.protocol !== commerce?.protocol || url.host !== commerce.host) return undefined;
  return `${url.protocol}//${url.host}${url.pathname}${url.search}`;
}
