import { readFileSync } from 'node:fs';
import { fillTrolley } from './ordering';
import { expect, type Shopper } from './support';

export const MOBILE = '0825550199';
export const PHOTO = readFileSync('assets/images/link-tv-licence/image.png');

export const field = (shopper: Shopper, name: string) => shopper.control(name, 'textbox');
export const switchToForms = ({ shop }: Shopper) =>
  shop.shop.testers.turn('remoteConfig', { isNewTvLicenseEnabled: false });

export async function openLinkForm(shopper: Shopper) {
  switchToForms(shopper);
  fillTrolley(shopper, { television: 1 });
  await shopper.isSignedIn();
  await shopper.open();
  await shopper.tap(/^Trolley/, 'tab');
  await shopper.tap('Link my TV licence');
}

export async function addAddressAndPhoto(shopper: Shopper) {
  await shopper.tap('Add an address');
  await shopper.tap('Search for address');
  await field(shopper, 'Search for address').fill('14 main road rivonia');
  await shopper.tap(/^14 Main Road, Rivonia/);
  await expect(field(shopper, '* Province')).toHaveValue('Gauteng');
  await shopper.tap('Add address');
  await shopper.seesNo('Add new address');
  const chooser = shopper.page.waitForEvent('filechooser');
  await shopper.tap('Upload a copy');
  await (await chooser).setFiles({ name: 'my-id.png', mimeType: 'image/png', buffer: PHOTO });
  await shopper.sees('my-id.png');
}

export async function fillLinkForm(shopper: Shopper, idNumber: string) {
  await shopper.fill('Enter ID number', idNumber);
  await shopper.fill('Mobile number', MOBILE);
  await addAddressAndPhoto(shopper);
}
