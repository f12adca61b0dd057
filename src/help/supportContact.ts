import { SETTINGS } from '@/platform/settings';

/** How shoppers reach the online support centre. */
export const SupportContact = {
  /** As it is read, and never broken over two lines: "0800 000 000". */
  number: SETTINGS.customerCareNumber.replace(/^(\d{4})(\d{3})(\d{3})$/, '$1\u00A0$2\u00A0$3'),
  /** As it is dialled. */
  numberToDial: SETTINGS.customerCareNumber.replace(/\D/g, ''),
  whatsApp: SETTINGS.whatsAppNumber,
  email: SETTINGS.customerCareEmail,
  webShop: `${SETTINGS.webShopUrl}/`,
};

/** A web address as it is read out: without its scheme and its path. */
export const hostNameOf = (address: string) => address.replace(/^https?:\/\/([^/]*).*$/, '$1');
