import type { PlaceOrderRequest, RecipientInfo } from '@/checkout/records';
import { hasDeliveries, type ReviewView } from './reviewView';

/** The order for what the page shows. */
export function orderRequestOf(view: ReviewView, paymentMode: string): PlaceOrderRequest {
  const { checkoutPage, idPassportText, recipientNumber } = view;
  const recipientInfo: RecipientInfo = {};
  if (view.splitDelivery) {
    recipientInfo.recipientDetailsCollect = idPassportText
      ? { idType: 'ID', idNumber: idPassportText, nominatedRecipient: false }
      : { idType: 'PASSPORT', idNumber: 'NOTAPPLICABLE', nominatedRecipient: false };
  }
  if (hasDeliveries(checkoutPage)) {
    recipientInfo.recipientDetailsDeliver = {
      fullName: view.name || 'Telvo Customer',
      contactNumber: recipientNumber.length === 9 ? `0${recipientNumber}` : recipientNumber,
      nominatedRecipient: true,
    };
    recipientInfo.deliveryOnWeekend = view.isWeekEndDeliveryDisabled;
  }
  return {
    cartId: checkoutPage?.code ?? '',
    paymentMode,
    orderNumber: '',
    ...(Object.keys(recipientInfo).length > 0 && { recipientInfo }),
  };
}
