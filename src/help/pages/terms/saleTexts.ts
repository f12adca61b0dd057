/*
 * Holds clauses 19 to 30 of the terms as plain data, with the shop's own names and phone number
 * filled in from the settings. The numbers are typed by hand at the start of each row, and rowsOf
 * later reads a row's form from that beginning, so the wording and the layout live in the same
 * string. The rows appear in the order of the array. The numbering goes on from the last section
 * of the terms of use, which is 18, so a section added there moves every number here.
 */
import { SETTINGS } from '@/platform/settings';
import { SupportContact } from '../../supportContact';
import type { TermsSection } from './clauses';

/**
 * These values are read once, when the module loads, and become part of the strings, so a later
 * change to SETTINGS would not reach the texts. They land in strings that are split at double
 * stars for bold type; a value that held such stars would shift which parts of its row are bold.
 * None of them opens a row, so a value cannot change the form that rowsOf finds.
 */
const { brandName: brand, broadcaster, cardProcessor, country } = SETTINGS;
/**
 * The number goes into clauses 24.1 and 25.3. Clauses also point at each other by typed number:
 * 24.2 names 28 and 24.3 names 24.1, and the terms of use name 22, 26, 27 and 29, so renumbering
 * here means editing both lists. In the tight sections, 26 to 28, a row still needs the blank
 * after its number: "26.1 " is recognised by it, and rowsOf then leaves it out of the mark.
 * Sections 29 and 30 have a single unnumbered row, which becomes a paragraph without a mark; a
 * second row would turn it into a continuation.
 */
const { number: support } = SupportContact;

/** What holds for who buys. */
export const TERMS_OF_SALE: TermsSection[] = [
  {
    title: '19. Registration',
    rows: [
      '19.1 You may browse as a guest, but you need an Account to place an Order.',
      `19.2 When you register, you can link a ${brand} card that you already have. If you have none, we issue a new ${brand} card in your name.`,
      '19.3 The details that you give us must be true, and you must keep them up to date.',
      '19.4 Keep your password and your one-time PINs secret. Our staff will never ask you for them.',
      '19.5 If you suspect that someone else has used your Account, reset your password and tell us at once.',
      '19.6 You are responsible for Orders that are placed by anyone whom you allow to use your Account.',
    ],
  },
  {
    title: '20. Product images, representation and product description',
    rows: [
      '20.1 We try to show every Product accurately, but:',
      '20.1.1 colours may look different on your screen;',
      '20.1.2 manufacturers may change their packaging; and',
      '20.1.3 pictures are not to scale and may show accessories that are not included,',
      'so please read the description as well before you order.',
      '20.2 Descriptions and specifications come from manufacturers and suppliers, and we correct them when we learn of a mistake.',
      '20.3 Measurements, and the weights of fresh goods, are approximate.',
      '20.4 A Product may be sold singly or by the case. The price shown is for the unit that you have chosen.',
      '20.5 Ingredients can change before we are told of it. **If you have an allergy, always read the label before you use a Product.**',
      '20.6 If a Product differs materially from its description, you may return it for a full refund.',
    ],
  },
  {
    title: '21. Product pricing and availability',
    rows: [
      `21.1 Prices are in rand and include VAT at the rate that applies in ${country}.`,
      '21.2 Prices and stock depend on the Store that serves your address, and may change when you choose another address or pickup Store.',
      '21.3 You pay the price that is shown when you place your Order. Putting a Product in your trolley or on a wishlist reserves neither the Product nor its price.',
      `21.4 Our offers are valid in ${country} only, and prices in the Application may differ from those on a Store’s shelves.`,
      '21.5 A promotion runs for the period stated or while stocks last, and we may limit the quantity per customer.',
      '21.6 You may use one coupon per Order. A coupon cannot be exchanged for cash.',
      '21.7 If a Product turns out to be unavailable after you have paid, we will tell you and refund what you paid for it.',
    ],
  },
  {
    title: '22. Inadvertent and obvious errors',
    rows: [
      `22.1 ${brand} is not bound by a price or a description that contains an inadvertent and obvious error, once we have corrected it and taken reasonable steps to tell you.`,
      '22.2 If such an error affects your Order, you may choose between buying the Product on the correct terms and cancelling it.',
      '22.3 If you cancel, we refund everything that you paid for that Product.',
    ],
  },
  {
    title: '23. Confirmation of orders',
    rows: [
      '23.1 Before you place an Order, you can review it, correct any mistake or withdraw from it.',
      '23.2 By tapping “Place order” and choosing a payment method, you offer to buy the Products at the total shown.',
      '23.3 An order number tells you that we have received your Order, not yet that we have accepted it.',
      '23.4 We accept your Order, and the sale is concluded, when:',
      '23.4.1 we have received your payment in full; and',
      '23.4.2 we dispatch the Products or tell you that they are ready for pickup.',
      '23.5 If your payment fails, you may retry it until the time shown in the Order’s details. After that we may cancel the Order.',
      '23.6 Where an Order has several deliveries or pickups, we accept each of them separately.',
      '23.7 We may decline an Order if we reasonably suspect fraud or if a licence that it needs is missing, and will then refund what you paid.',
      '23.8 We sell liquor only to people who are 18 or older. For a large quantity, you must declare that it is for your personal use and not for resale.',
    ],
  },
  {
    title: '24. Cancellation',
    rows: [
      `24.1 To cancel an Order before it is dispatched or collected, call our Online Support Centre on ${support}.`,
      '24.2 Once an Order has been dispatched or collected, you can return the Products instead, as clause 28 describes.',
      `24.3 ${brand} charges nothing for a cancellation under clause 24.1, except that ${brand} may deduct a reasonable restocking fee for goods that were specially ordered for you.`,
    ],
  },
  {
    title: '25. Order tracking',
    rows: [
      '25.1 You can follow each delivery and pickup of an Order under “My Orders” on your profile.',
      '25.2 Tracking information comes from our Stores and couriers, and may lag behind the parcel itself.',
      `25.3 If an estimated date has passed and you have not heard from us, call ${support}.`,
    ],
  },
  {
    title: '26. Delivery',
    isTight: true,
    rows: [
      `26.1 ${brand} delivers your Order to the address that you choose at checkout, or has it ready for pickup at the Store that you choose.`,
      `26.2 We deliver only to street addresses in ${country}, and not to post office boxes.`,
      '26.3 Any delivery fee is shown before you place your Order. Pickup is free.',
      '26.4 Delivery dates are estimates. If we have not delivered within 30 days of your Order, you may cancel it on seven days’ written notice for a full refund.',
      '26.5 An Order may arrive in several deliveries, on different days.',
      '26.6 Products that are online only, or supplied by a Marketplace Seller, cannot be picked up at a Store.',
      '26.7 Someone must be at the address to sign for the delivery, and we may treat that person as authorised by you.',
      '26.8 We may ask for identification before we hand over an Order, and will not hand liquor to anyone under 18.',
      '26.9 Please check your parcels when they arrive, and note any damage or shortage on the waybill.',
      '26.10 If nobody is there to receive a delivery, we will arrange another day. If that fails too, we may cancel the Order and refund you, less the delivery costs already incurred.',
      '26.11 You must collect a pickup Order within 10 days of being notified that it is ready. After that we may cancel it and refund you.',
    ],
  },
  {
    title: '27. Payment',
    isTight: true,
    rows: [
      '27.1 **HOW YOU CAN PAY**',
      `27.1.1 ${brand} accepts payment in the Application by:`,
      '27.1.1.1 credit card, debit card or Instant EFT; or',
      `27.1.1.2 ${brand} Store Card or Gift Card.`,
      `27.1.2 Card payments are processed for ${brand} by ${cardProcessor}. You enter your card details on the encrypted page of ${cardProcessor}, and your bank may ask you to approve the payment.`,
      '27.2 **VERIFYING YOUR PAYMENT**',
      `By paying, you confirm that you are entitled to use the card or account concerned. To protect you from fraud, ${brand} may hold an Order until the payment has been verified, and may ask you for proof of identity or of payment.`,
    ],
  },
  {
    title: '28. Refunds',
    isTight: true,
    rows: [
      `28.1 ${brand} refunds what you paid for a Product, less any delivery costs already incurred and restocking fees for special orders, where the law allows. ${brand} cannot refund TV licence fees, which are due to the ${broadcaster}.`,
      '28.2 Returns, exchanges and repairs are governed by our **RETURN POLICY**, which you can read in the Application and which forms part of these Terms.',
      `28.3 ${brand} makes a refund in the way in which you paid, once any returned Product has been received and assessed.`,
      '28.4 A refund can take up to 10 days to reflect in your account.',
    ],
  },
  {
    title: '29. Risk and ownership',
    rows: [
      'We carry the risk of loss of or damage to a Product until it is delivered to your address or handed over at a Store; from then on you carry it. A Product becomes yours once you have received it and we have been paid for it in full. When you return a Product, the risk passes back to us as soon as our courier or a Store accepts it.',
    ],
  },
  {
    title: '30. Television licences',
    rows: [
      `The law allows ${brand} to sell a television set only to someone who has a valid, paid-up television licence. When you order one, you allow us to send your identity or company details and your address to the ${broadcaster} to verify your licence. If you have no licence, or yours is in arrears, the amount due can be added to your Order, and we pay it over to the ${broadcaster}. You warrant that the licence is yours or that you are entitled to rely on it. Renewing it each year, and any dispute about your licence account, are matters between you and the ${broadcaster}.`,
    ],
  },
];
