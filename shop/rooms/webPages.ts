import { STORES } from '../range/stores';
import type { Room } from '../shop';

/** A plain page of the web, as wide as a phone. */
export const webPage = (title: string, body: string) => `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<style>
  body { font: 16px/1.5 system-ui, sans-serif; margin: 20px; color: #111 }
  label { display: block; margin: 12px 0 }
  input, textarea, select, button { box-sizing: border-box; width: 100%; padding: 12px; font: inherit; border: 1px solid #ccc; border-radius: 8px }
  button { border: 0; background: #fd0; font-weight: bold }
</style>
<h1>${title}</h1>
${body}
</html>`;

/** Tells the app that the shopper is done, wherever the page is shown. */
const done = `<script>
  const done = () => (window.ReactNativeWebView ?? { postMessage: (text) => parent.postMessage(text, '*') }).postMessage('100');
</script>`;

const PAGES: Readonly<Record<string, string>> = {
  '/contactus-miniapp': webPage(
    'Contact us',
    `<form onsubmit="event.preventDefault(); this.outerHTML = '<p>Thank you. We will answer within two working days.</p>'">
  <label>Your name <input required></label>
  <label>E-mail <input type="email" required></label>
  <label>What is it about? <select><option>An order<option>A return<option>A product<option>Something else</select></label>
  <label>Message <textarea rows="5" required></textarea></label>
  <button>Send</button>
</form>`,
  ),
  '/privacy-policy-2/': webPage(
    'Privacy policy',
    `<p>We keep what we need to bring you your orders: your name, your addresses and what you bought.</p>
<p>We never sell it. You can ask us for a copy, or to delete it, at any time.</p>
<p>Our manual on access to information is free: ask for it in any store.</p>`,
  ),
  '/za/brennard/intake': webPage(
    'Data privacy request',
    `<form onsubmit="event.preventDefault(); this.outerHTML = '<p>Thank you. We will confirm your request by e-mail.</p>'">
  <label>E-mail <input type="email" required></label>
  <label>Your request <select><option>Remove my account and my data<option>Send me a copy of my data</select></label>
  <button>Send</button>
</form>`,
  ),
  '/customer-service/marketplace': webPage(
    'Marketplace sellers',
    `<p>Independent businesses sell through Telvo what our stores have no room for. A product's page names its seller.</p>
<p>You pay for their products with the rest of your order. They are always delivered, and we help with any return.</p>`,
  ),
  '/customer-service/return-policy': webPage(
    'Returns and refunds',
    `<p>We exchange or refund what you return within 14 days of your purchase, unused and in its original packaging.</p>
<p>What becomes defective within six months is repaired, replaced or refunded. The app has the full policy.</p>`,
  ),
  '/store-finder/': webPage(
    'Find a store',
    STORES.map(({ name, street, suburb, city }) => `<p><b>${name}</b><br>${street}, ${suburb}, ${city}</p>`).join('\n'),
  ),
  '/broadcaster/tv-licences': webPage(
    'TV licences',
    `<p>Whoever has a TV set needs a licence, and renews it every year. One domestic licence covers all sets of a household.</p>
<p>A holiday home, a business and a dealer each need a licence of their own. Arrears must be paid before a set is sold.</p>`,
  ),
  '/survey': webPage(
    'How did we do?',
    `${done}<p>Tell us about your last order.</p>
<label>Anything to add? <textarea rows="4"></textarea></label>
<button onclick="done()">Send feedback</button>`,
  ),
};

/** Pages of the web shop, its group and the broadcaster, which the app shows inside itself or links to. */
export const webPagesRoom: Room = (app) => {
  for (const [path, html] of Object.entries(PAGES)) {
    app.get(path, async (_request, reply) => reply.type('text/html; charset=utf-8').send(html));
  }
};
