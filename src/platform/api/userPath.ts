import { authInstance } from './clients';
import { path } from './path';

/**
 * The path of a record that belongs to whoever is signed in, or to the guest:
 *
 *     authInstance.httpClient.get(userPath`carts/${cartId}`, { params: { storeId: regionService.store } })
 */
export function userPath(texts: TemplateStringsArray, ...values: (string | number)[]): string {
  return `telhybris/v2/telvo/users/${authInstance.userType}/${path(texts, ...values)}`;
}
