import { SETTINGS } from '@/platform/settings';
import type { Icons } from '@/ui/icons/Icons';
import { SupportContact } from '../supportContact';

interface PolicySection {
  icon: keyof typeof Icons;
  title: string;
  /** A text is a paragraph, a list has its points. */
  content: (string | string[])[];
}

const { number: support } = SupportContact;
const { brandName: brand, warrantySeller, warrantySellerLicence, warrantyInsurer, warrantyClaimsNumber } = SETTINGS;

const WITHIN_SIX_MONTHS = `you may return it for a repair, a replacement or a refund. Take it to any ${brand} store, or call our Online Support Centre on ${support} to have it collected by courier. The manufacturer or an authorised service centre will assess it and we will give you feedback within 10 days. Large appliances can be assessed at your home.`;
const UNDER_WARRANTY =
  'If a product becomes defective more than six months after you received it, but within the manufacturer’s warranty, it will be repaired or replaced in terms of that warranty.';
const AFTER_WARRANTY = `If a product becomes defective after the manufacturer’s warranty has ended, we can have it repaired once you have approved a quotation. If a product was damaged or defective when it was delivered, call our Online Support Centre on ${support} at once and note the damage on the waybill.`;

const WARRANTY_PAPERS =
  'Keep your proof of purchase and the warranty card: the manufacturer’s warranty is valid only together with them.';

/** The chain's policy, in the order of the page. */
export const RETURN_POLICY: readonly PolicySection[] = [
  {
    icon: 'CalendarDates',
    title: '14 Days Exchange and Refund Policy',
    content: [
      'If you are not satisfied with a product, we will exchange it or refund you within 14 days of your purchase, provided that:',
      [
        'it is returned in its original packaging and in the condition in which it was sold, with all attachments, accessories and documentation; and',
        'it has not been used.',
      ],
      'A handling fee may be charged for requests that are made after 14 days. Products with a manufacturing defect can be returned within six months: see Repairs and Warranties.',
      `If you paid with your ${brand} Store Card, you do not need an invoice: we can find your purchase with the card.`,
    ],
  },
  {
    icon: 'SmileNone',
    title: 'Unwanted Goods',
    content: [
      'Unsuitable for purpose',
      'If you told one of our salespeople what you needed a product for and it turns out to be unsuitable for that purpose, you may return it within 10 working days. We will refund you, less reasonable charges for use and restocking.',
      `Take the product to any ${brand} store, or call our Online Support Centre on ${support} to arrange a collection. Items that came free or as part of a bundle with your purchase must be returned too.`,
      'Incorrect item delivered',
      `If we delivered the wrong item, call our Online Support Centre on ${support} and we will collect it. Once the store has assessed it, the correct item is sent to you. Free items and items of a bundle must be returned with it.`,
    ],
  },
  {
    icon: 'SmileSad',
    title: 'Defective or Damaged Goods',
    content: [
      `We want you to enjoy what you buy from us. If a product becomes defective within six months after you received it, ${WITHIN_SIX_MONTHS}`,
      UNDER_WARRANTY,
      AFTER_WARRANTY,
    ],
  },
  {
    icon: 'TrashEmpty',
    title: 'Un-returnable Items',
    content: [
      'For reasons of health, safety and copyright, the 14-day policy does not cover:',
      [
        'food, drinks and other perishable goods;',
        'underwear, swimwear and earrings;',
        'personal care products and cosmetics that have been opened;',
        'mattresses and bedding that have been unwrapped;',
        'films, music, games and software that have been unsealed;',
        'airtime, data, electricity and gift vouchers;',
        'goods that were made, cut or mixed to your order.',
      ],
    ],
  },
  {
    icon: 'Coffee',
    title: 'Refunds',
    content: [
      'Refunds are made in the way in which you paid:',
      [
        'credit card: to the same card;',
        'debit card: to the same card or your bank account;',
        'EFT: to your bank account;',
        `${brand} Store Card: to your store card account;`,
        'gift voucher: as a new gift voucher.',
      ],
      'You are refunded the amount that you paid, less:',
      [
        'TV licence fees that are due to the national broadcaster;',
        'delivery costs that have already been incurred;',
        'restocking fees for special orders.',
      ],
      `If a product becomes defective within six months after you received it, ${WITHIN_SIX_MONTHS}`,
      UNDER_WARRANTY,
      AFTER_WARRANTY,
    ],
  },
  {
    icon: 'Dollar',
    title: 'Repairs and Warranties',
    content: [
      'Tell us of a defect as soon as you notice it, and before the warranty period of the product ends.',
      'Extended warranties begin when the six months of the statutory warranty have ended.',
    ],
  },
  {
    icon: 'Organisation',
    title: 'Manufacturers’ Warranties Conditions',
    content: [
      'Appliances, computers and sporting equipment',
      [
        WARRANTY_PAPERS,
        'The product must have been installed, used and maintained as its manual says.',
        'Repairs may be done by the manufacturer’s authorised service centres only.',
      ],
      'Consumables',
      [WARRANTY_PAPERS],
      'The manufacturer’s warranty does not cover:',
      [
        'normal wear and tear;',
        'damage by accidents, misuse or neglect;',
        'damage by lightning, power surges or water;',
        'products that were opened, changed or repaired by somebody who is not authorised;',
        'household products that were used for a business.',
      ],
    ],
  },
  {
    icon: 'Copy',
    title: 'Extended Warranties',
    content: [
      `${brand} Extended Cover is sold by ${warrantySeller}, an authorised financial services provider (licence ${warrantySellerLicence}), and underwritten by ${warrantyInsurer}.`,
      'It covers the parts and labour of repairs after the manufacturer’s warranty has ended.**',
      `If you buy ${brand} Extended Cover within 30 days of your purchase, you get:`,
      [
        'cover for up to three more years;',
        'a replacement if the product can’t be repaired;',
        'cover that you can pass on when you sell the product.',
      ],
      'The cover is limited to the price that you paid for the product.',
      `Ask for ${brand} Extended Cover in any of our stores.`,
      `To make a claim, call ${warrantyClaimsNumber}.`,
      '** The manufacturer’s warranty conditions apply to the extended warranty too.',
      '** Terms and conditions apply. You receive them with your policy.',
    ],
  },
  {
    icon: 'CreditCard',
    title: 'Out of Warranty Repair',
    content: [
      'When a product is repaired after its warranty has ended, we act as your agent with the repairer. The law requires that:',
      [
        'you receive a quotation before any work is done;',
        'you approve that quotation before the repair begins;',
        'new parts and the work on them are guaranteed for three months.',
      ],
    ],
  },
];
