import { SETTINGS } from '@/platform/settings';

/** Words with single dots or hyphens between them. */
const WORDS = /^\w+(?:[.-]\w+)*$/;

/** For an account that exists, perhaps for long: takes more than is taken for a new one. */
export function isAccountEmail(text: string): boolean {
  const [name = '', domain = '', ...rest] = text.split('@');
  const isPlain = rest.length === 0 && WORDS.test(name) && WORDS.test(domain) && /\.\w{2,}$/.test(domain);
  return isPlain || isNewEmail(text);
}

/** For a new account. */
export function isNewEmail(text: string): boolean {
  return /^[A-Za-z0-9._%+-]+@[A-Za-z0-9-]+\.[A-Za-z.]+$/.test(text) && isWebmailComplete(text.toLowerCase());
}

/** Many mistype the end of the address that most have. */
function isWebmailComplete(text: string): boolean {
  return !text.includes(`@${SETTINGS.webmailProvider}`) || text.endsWith(`@${SETTINGS.webmailDomain}`);
}

/** "jane.smith@shop.example" as "jane******@shop.example". */
export function maskedEmail(email: string): string {
  const end = email.indexOf('@');
  const shown = end > 8 ? 4 : Math.floor(end / 2);
  return end < 0 ? email : email.slice(0, shown) + '*'.repeat(end - shown) + email.slice(end);
}
