/*
 * Holds clauses 1 to 18 of the terms as plain data, with company, contact and place names filled
 * in from the settings. Each row is one string whose beginning tells rowsOf what it is: a dotted
 * number, a bullet or neither. Double stars inside a row mark bold type and are taken out when the
 * page draws it. The sale texts carry on at 19, and the clauses refer to one another across both
 * lists, so numbers cannot be changed in one place alone.
 */
import { SETTINGS } from '@/platform/settings';
import { hostNameOf, SupportContact } from '../../supportContact';
import type { TermsSection } from './clauses';

const { brandName: brand, city, country, ombudNumber, ombudSite, ombudEmail } = SETTINGS;
/**
 * These fill the definition of "we" in 2.1.16 and the disclosures in 17.1. The street address
 * appears twice on purpose of the clauses: 17.1.2 gives it as such and 17.1.5 as the address for
 * legal service. Clause 14.1 points to 17.1.5, 17.1.3 and 17.1.8 by number, so a disclosure
 * inserted among them means correcting 14.1 too. The numbering test notices a reference to a
 * missing clause, but not one that now leads to a different, existing clause.
 */
const { companyName, companyRegistration, companyAddress, companyPostalAddress, companyBusiness, companyEmail } =
  SETTINGS;
/**
 * The web shop's address is used in two ways: 17.1.7 shows what hostNameOf makes of it, and
 * 17.1.12 puts a path straight behind it, so webShop must end in a slash. The group site's address
 * in 17.1.18 is the reverse: the text supplies the slash itself, so that setting must come without
 * one. Stars may be used several times in a row: 2.1.11 splits into five pieces, of which the
 * second and the fourth, the two defined terms, are bold.
 */
const { number: support, webShop } = SupportContact;

/** What holds for everybody who uses the app. */
export const TERMS_OF_USE: TermsSection[] = [
  {
    title: '1. Introduction',
    rows: [
      `1.1 These Terms apply when you use the ${brand} Application and when you buy Products through it.`,
      '1.2 By using the Application you agree to these Terms. If you do not agree to them, please do not use it.',
      '1.3 Please read them before you place an Order. Pay special attention to clauses 12, 22 and 29, which limit our liability or place a risk on you.',
      '1.4 You must be 18 or older to register or to place an Order.',
      '1.5 Nothing in these Terms takes away a right that the CPA, the ECT Act or POPIA gives you.',
      '1.6 A promotion, coupon or competition may have rules of its own, which apply together with these Terms.',
      '1.7 If anything in these Terms is unclear to you, ask us to explain it before you order.',
    ],
  },
  {
    title: '2. Defined terms',
    rows: [
      '2.1 In these Terms:',
      '2.1.1 **“Application”** means:',
      '2.1.1.1 our shopping app for phones and tablets; and',
      '2.1.1.2 the same app when it is opened in a web browser;',
      `2.1.2 **“Account”** means the profile with which you sign in, and the ${brand} card that is linked to it;`,
      '2.1.3 **“Business Day”** means any day other than a Saturday, a Sunday or a public holiday;',
      '2.1.4 **“Content”** means the text, pictures, logos, designs, data and software in the Application;',
      '2.1.5 **“CPA”** means the Consumer Protection Act 68 of 2008;',
      '2.1.6 **“ECT Act”** means the Electronic Communications and Transactions Act 25 of 2002;',
      '2.1.7 **“Marketplace Seller”** means an independent business that offers its goods through the Application;',
      '2.1.8 **“Order”** means your request, made through the Application, to buy Products;',
      `2.1.9 **“Store”** means any ${brand} store;`,
      '2.1.10 **“Products”** means the goods that are offered in the Application;',
      '2.1.11 **“POPIA”** means the Protection of Personal Information Act 4 of 2013, and **“Personal Information”** has the meaning that it has in that Act;',
      '2.1.12 **“Terms”** means these terms and conditions;',
      '2.1.13 **“Third Party”** means anyone other than you and us;',
      '2.1.14 **“VAT”** means value-added tax;',
      '2.1.15 **“you”** means the person who uses the Application, and **“your”** refers to that person; and',
      `2.1.16 **“we”, “us” and “our”** or **“${brand}”** means ${companyName}, trading as ${brand}, a company registered in ${country} under number ${companyRegistration}.`,
      '2.2 Headings are there to help you find your way, and do not change the meaning of a clause.',
      `2.3 A reference to a law is to that law of ${country}, as it is amended from time to time.`,
      '2.4 A number of days is counted without the first day and with the last.',
    ],
  },
  {
    title: '3. We may change aspects of the application',
    rows: [
      '3.1 We may add to, change or withdraw any part of the Application, and may require you to install an update before you continue to use it.',
      '3.2 We may change these Terms by publishing a new version in the Application. An Order stays subject to the version that applied when you placed it.',
    ],
  },
  {
    title: '4. Dealings with third parties',
    rows: [
      '4.1 The Application may link to websites and services of Third Parties. We do not control them, and you use them on their own terms.',
      '4.2 Where a Marketplace Seller supplies a Product, its page names that seller. We take your payment on the seller’s behalf and help you with any return or complaint.',
    ],
  },
  {
    title: '5. Personal information',
    rows: [
      '5.1 We process your Personal Information in line with POPIA and our **Privacy and Cookies Policy.**',
      'You can read that policy at any time under “Privacy Policy” on your profile.',
      '5.2 We use your Personal Information to run your Account, to fulfil your Orders, to prevent fraud and to improve the Application.',
      '5.3 We share it with couriers, Marketplace Sellers, licensing authorities and our service providers only as far as they need it for those purposes, or where the law requires it.',
      '5.4 You choose under “Notification settings” whether we may send you marketing by email, phone call or SMS, and you may change your choice at any time.',
      '5.5 You may ask us to show, correct or delete your Personal Information. We keep only what the law obliges us to keep after such a deletion.',
    ],
  },
  {
    title: '6. Collection of cookies and usage of tokenization',
    rows: [
      '6.1 The Application stores cookies and similar small records on your device, as described in our **Privacy and Cookies Policy.**',
      'They keep you signed in, remember your trolley and your region, and show us how the Application is used. If you clear or block them, you may have to sign in and choose your address again.',
      'When you pay by card, our payment provider may replace your card number with a token: a code that identifies the card for payments and refunds but is of no use to anyone else. The Application does not store your card number.',
    ],
  },
  {
    title: '7. Acceptable use',
    rows: [
      '7.1 You may use the Application only for lawful purposes and in line with these Terms.',
      '7.2 You are responsible for the device and the connection with which you use it, and for your data costs.',
      '7.3 A review or photo that you submit must be your own and must reflect your honest experience.',
      '7.4 You may not:',
      '7.4.1 pretend to be someone else, or use an Account without its holder’s permission;',
      '7.4.2 give us information that you know to be false;',
      '7.4.3 pay with a card or an account that you are not entitled to use;',
      '7.4.4 place Orders for which you do not intend to pay;',
      '7.4.5 open several Accounts to get around a limit on a Product or a coupon;',
      '7.4.6 submit anything that is defamatory, hateful, obscene or threatening;',
      '7.4.7 send us viruses or other harmful code;',
      '7.4.8 try to get into any part of our systems that is not meant for you; or',
      '7.4.9 overload the Application or disrupt other people’s use of it.',
      '7.5 If you break this clause 7, we may:',
      '7.5.1 remove what you have submitted;',
      '7.5.2 cancel the Orders concerned; and',
      '7.5.3 report the matter to the authorities.',
    ],
  },
  {
    title: '8. License to use',
    rows: [
      '8.1 We grant you a licence to:',
      '8.1.1 install the Application on devices that you own or control;',
      '8.1.2 view the Content in order to shop for yourself or your business;',
      '8.1.3 share links to Products; and',
      '8.1.4 keep copies of these Terms and of your Orders for your records.',
      '8.2 You may not:',
      '8.2.1 sell, rent or transfer this licence;',
      '8.2.2 do any of the following without our written consent:',
      '8.2.2.1 copy or republish the Content;',
      '8.2.2.2 alter the Application;',
      '8.2.2.3 decompile it, except as the law allows;',
      '8.2.2.4 show it inside another app or website; or',
      '8.2.2.5 collect prices or other Content from it by automated means;',
      '8.2.3 remove or hide:',
      '8.2.3.1 a copyright or trade mark notice; or',
      '8.2.3.2 a warning or age restriction on a Product; or',
      '8.2.4 use the Content in a way that suggests that we endorse you or your business.',
    ],
  },
  {
    title: '9. Intellectual property',
    rows: [
      `The Application and its Content belong to ${brand} or to those who have licensed them to us, and are protected by the laws of ${country} and by international treaties. The ${brand} name and logo are our trade marks; other brands belong to their owners. Apart from the licence in clause 8, using the Application gives you no right to any of them, and ${brand} reserves every right that these Terms do not grant.`,
    ],
  },
  {
    title: '10. We may monitor your communications',
    rows: [
      '10.1 As far as the law allows, we may record and read the calls, emails and messages that you exchange with us.',
      '10.2 We do so to keep a record of your instructions, to train our staff and to detect fraud.',
      '10.3 By contacting us you consent to this, and we treat those records as clause 5 describes.',
    ],
  },
  {
    title: '11. Complaints procedure',
    rows: [
      `11.1 If you are unhappy with a Product or with our service, phone our call centre on ${support} and give us:`,
      '11.1.1 your full name;',
      '11.1.2 your phone number and email address;',
      '11.1.3 the number of your card with us;',
      '11.1.4 the number and date of your Order;',
      '11.1.5 the Product or service concerned;',
      '11.1.6 what went wrong, and when;',
      '11.1.7 any photos or documents that show it;',
      '11.1.8 whom you have already spoken to; and',
      '11.1.9 how you would like us to put it right.',
      '11.2 We will acknowledge your complaint within two Business Days, and aim to resolve it within 15 Business Days.',
      '11.3 If we do not resolve it to your satisfaction, you may refer it free of charge to the consumer goods and services ombud (the **“Ombud”**):',
      `• Share-call: ${ombudNumber}`,
      `• Website: ${ombudSite}`,
      `• Email: ${ombudEmail}`,
    ],
  },
  {
    title: '12. Warranties, limitations of liability and indemnities',
    rows: [
      '12.1 We take reasonable care with the Application, but we do not warrant that:',
      '12.1.1 it will always be available, or work on every device; or',
      '12.1.2 its Content, including other customers’ reviews, is free of errors.',
      '12.2 As far as the law allows, we are not liable for indirect loss, such as lost profit, that results from your use of the Application or from being unable to use it.',
      '12.3 As far as the law allows, you indemnify us against:',
      `12.3.1 claims that Third Parties bring against ${brand} because you broke these Terms; and`,
      '12.3.2 loss that we suffer because you used the Application unlawfully.',
      '12.4 Nothing in this clause limits our liability for gross negligence, or your rights under the CPA where goods are unsafe or defective.',
    ],
  },
  {
    title: '13. Governing law and jurisdiction',
    rows: [
      `13.1 We run the Application from ${city}, ${country}. The law of ${country} governs these Terms and every Order, wherever you are when you place it.`,
      `13.2 The courts of ${country} have jurisdiction over any dispute between us. This does not stop you from approaching the Ombud or the National Consumer Commission.`,
    ],
  },
  {
    title: '14. Legal service of documents and notices',
    rows: [
      '14.1 Legal documents must be served on us at the address in clause 17.1.5. Other notices may be sent to the addresses in clauses 17.1.3 and 17.1.8.',
      '14.2 We may serve legal documents on you at the delivery address of your latest Order, and send other notices to the email address of your Account.',
    ],
  },
  {
    title: '15. Severability',
    rows: [
      'Each provision of these Terms stands on its own. If a court or tribunal finds one of them unlawful or unenforceable, it falls away only to that extent, and the others remain in force.',
    ],
  },
  {
    title: '16. Termination',
    rows: [
      '16.1 You may stop using the Application at any time, and may ask us to close your Account under “Account Removal” on your profile.',
      '16.2 We may suspend or close your Account if you seriously or repeatedly break these Terms. Closing an Account does not affect what either of us already owes the other.',
    ],
  },
  {
    title: '17. Disclosures required by the ECT act',
    rows: [
      '17.1 Section 43 of the ECT Act requires us to give you the following information:',
      `17.1.1 **Full name and legal status:** ${companyName}, trading as ${brand}, registration number ${companyRegistration}`,
      `17.1.2 **Street address:** ${companyAddress}`,
      `17.1.3 **Postal address:** ${companyPostalAddress}`,
      `17.1.4 **Telephone number:** ${support}`,
      `17.1.5 **Address for legal service:** ${companyAddress}`,
      `17.1.6 **Main business:** ${companyBusiness}`,
      `17.1.7 **Website:** ${hostNameOf(webShop)}`,
      `17.1.8 **Official email address:** ${companyEmail}`,
      '17.1.9 **Description of goods:** The main characteristics of each Product are on its page in the Application.',
      '17.1.10 **Full price:** You see the full price, with VAT, delivery and any other fees, before you place an Order.',
      '17.1.11 **Manner of payment:** The methods that we accept are listed in clause 27.',
      `17.1.12 **Returns and refunds policy:** ${webShop}customer-service/return-policy`,
      '17.1.13 **Time of delivery:** You see the expected delivery time before you place an Order; clause 26 applies.',
      '17.1.14 **Record of your transaction:** Your Orders are kept under “My Orders” on your profile.',
      '17.1.15 **Cooling-off period:** Under section 44 of the ECT Act you may cancel a purchase within seven days after you receive the goods, paying only the cost of returning them. **This right does not apply to foodstuffs, beverages and the other goods that section 42(2) of that Act excludes.** Our own policy gives you 14 days for most unused Products.',
      '17.1.16 **Security of payments:** Payments are made on our payment provider’s encrypted page, as clause 27 describes.',
      '17.1.17 **Dispute resolution:** Complaints are handled as clause 11 describes, and may be referred to the Ombud.',
      `17.1.18 **Access to information:** To obtain our manual under the Promotion of Access to Information Act 2 of 2000, see **${SETTINGS.groupSiteUrl}/privacy-policy-2/**`,
    ],
  },
  {
    title: '18. Whole agreement',
    rows: [
      '18.1 You and we agree that:',
      '18.1.1 these Terms, with the policies that they mention, are the whole agreement between us about the Application and your Orders;',
      '18.1.2 a data message between us, such as an Order or an email, is deemed:',
      `18.1.2.1 to have been created and sent in ${city}, ${country}; and`,
      '18.1.2.2 to have been received once the addressee is able to retrieve it;',
      '18.1.3 no signature is needed for these Terms or an Order to bind us both; and',
      '18.1.4 no promise that is not recorded in these Terms or in your Order forms part of our agreement, unless the law says otherwise.',
      '18.2 If either of us does not enforce a right at once, that right is not given up.',
      '18.3 You may not transfer your rights under these Terms to anyone else without our written consent.',
    ],
  },
];
