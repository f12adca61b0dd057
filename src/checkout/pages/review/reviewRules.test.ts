import type { CheckoutCart, OpeningDay } from '@/checkout/records';
import { cleanedNumber, isValidPhoneNumber } from './contactNumber';
import { entryCardOf } from './entryCards';
import { orderRequestOf } from './orderRequest';
import { isCheckoutDisabled, type ReviewView, START } from './reviewView';
import { getOpenTimes } from './storeTexts';

const DELIVERED: CheckoutCart = { code: '1', consignmentsForDeliver: [{}] };
const PICKED_UP: CheckoutCart = { code: '1', consignmentsForCollect: [{}] };
const SPLIT_TV = { ...DELIVERED, ...PICKED_UP, hasTvLicenceInfo: true };
const READY: ReviewView = {
  ...START,
  isIntelligentSashEnabled: true,
  isNewTvLicenseEnabled: true,
  isNewLiquorLicenceEnabled: true,
  checkoutUpdating: false,
  checkoutPage: DELIVERED,
  validAddress: true,
  recipientNumber: '721234567',
};
const TV = { additionalCheckout: { showTVLicenceDeclaration: true } };
const LIQUOR = { additionalCheckout: { showLiquorLicenceDeclaration: true } };

test.each<[string, Partial<ReviewView>, boolean]>([
  ['nothing amiss', {}, false],
  ['no goods', { checkoutPage: { code: '1' } }, true],
  ['a delivery without an address', { validAddress: false }, true],
  ['a pickup without an address', { validAddress: false, checkoutPage: PICKED_UP }, false],
  ['an invalid number', { isInvalidNumber: true }, true],
  ['an invalid number in a pickup', { isInvalidNumber: true, splitDelivery: true }, false],
  ['an open number', { isEditingNumber: true }, true],
  ['a number left open before a pickup', { isEditingNumber: true, checkoutPage: PICKED_UP }, false],
  ['a TV without its licence', { tvLicense: true }, true],
  ['a TV with its licence', { tvLicense: true, tvLicenseData: {} }, false],
  ['a split order with a TV', { checkoutPage: SPLIT_TV }, true],
  ['the same with its address', { checkoutPage: SPLIT_TV, selectedTVLicenseAddress: 'Here' }, false],
  ['an open TV declaration', TV, true],
  ['a ticked one', { ...TV, isDeclarationSelected: true }, false],
  ['an open liquor declaration', LIQUOR, true],
  ['the same without its flag', { ...LIQUOR, isNewLiquorLicenceEnabled: false }, false],
])('the footer with %s', (_, view, isDisabled) => {
  expect(isCheckoutDisabled({ ...READY, ...view })).toBe(isDisabled);
});

test('an order names who receives it and who picks it up', () => {
  const recipient = (view: Partial<ReviewView>) => orderRequestOf({ ...READY, ...view }, 'CARD').recipientInfo;
  expect(recipient({})).toEqual({
    recipientDetailsDeliver: { fullName: 'Telvo Customer', contactNumber: '0721234567', nominatedRecipient: true },
    deliveryOnWeekend: false,
  });
  expect(recipient({ checkoutPage: PICKED_UP, splitDelivery: true })).toEqual({
    recipientDetailsCollect: { idType: 'PASSPORT', idNumber: 'NOTAPPLICABLE', nominatedRecipient: false },
  });
  expect(recipient({ splitDelivery: true, idPassportText: '123', recipientNumber: '0821234567' })).toMatchObject({
    recipientDetailsCollect: { idType: 'ID', idNumber: '123' },
    recipientDetailsDeliver: { contactNumber: '0821234567' },
  });
  expect(recipient({ checkoutPage: PICKED_UP })).toBeUndefined();
});

test.each([
  ['+27721234567', '721234567', true],
  ['27 84 123 4567', '841234567', true],
  ['06112345678', '0611234567', true],
  ['7212345678', '721234567', true],
  ['277212345', '277212345', false],
  ['072123456', '072123456', false],
  ['851234567', '851234567', false],
  ['', '', false],
])('the contact number "%s"', (typed, kept, isValid) => {
  expect([cleanedNumber(typed), isValidPhoneNumber(kept)]).toEqual([kept, isValid]);
});

const open = (weekDay: string) => ({
  weekDay,
  openingTime: { formattedHour: '08:00' },
  closingTime: { formattedHour: '17:00' },
});
const closed = (weekDay: string) => ({ weekDay, closed: true });

test.each<[OpeningDay[], string | undefined]>([
  [[open('Sat'), open('Sun')], 'Open today from 08:00 - 17:00'],
  [[closed('Mon'), open('Tue'), closed('SUNDAY')], 'Open Tue: 08:00 - 17:00'],
  [[closed('Sat'), closed('Sun')], 'Please visit the website.'],
  [[{}, open('Mon')], undefined],
])('opening hours on a Sunday, case %#', (weekDayOpeningList, text) => {
  expect(getOpenTimes({ openingHours: { weekDayOpeningList } }, 'sunday')).toBe(text);
});

test('the quantity multiplies the price of one unit, whatever the bold amount is', () => {
  const rand = (value: number) => ({ value, formattedValue: `R${value}` });
  const entry = { orderEntry: { quantity: 2, totalPrice: rand(200), product: { price: rand(100) } } };
  expect(entryCardOf(entry, true)).toMatchObject({ unitPrice: 'R100', productPrice: 'R200' });
  expect(entryCardOf(entry, false)).toMatchObject({ unitPrice: 'R100', productPrice: 'R100' });
});
