/*
 * Checks that the exported handles carry the local services; toMatchObject tolerates the
 * additional dynamicLinks entry.
 */
import { firebase } from './firebase';
import { localServices } from './firebase/localServices';

test('a phone without Firebase uses the local shop', () => {
  expect(firebase).toMatchObject(localServices);
});
