import { fileNameOf, type PickedImage } from '@/platform/device/pictureRecords';
import { IDType, isCompanyLicence, type TVLicenceUpdateForm } from '../../licenceRecords';
import type { TVLicenceAddressValues } from './licenceAddress';
import type { TVLicenceDetailsValues } from './licenceDetails';

/** All that a shopper has entered on either page. */
export interface LicenceEntries {
  details: TVLicenceDetailsValues;
  address: TVLicenceAddressValues;
  image: PickedImage;
}

export const licenceIdOf = ({ tvLicenceType, tvLicenceNumber, idNumber }: TVLicenceDetailsValues): string =>
  isCompanyLicence(tvLicenceType) ? tvLicenceNumber : idNumber;

/** An application has no account number. */
export function updateFormOf(
  { details, address, image }: LicenceEntries,
  customerId: string,
  accountNumber = '',
): TVLicenceUpdateForm {
  const parts = {
    linkedAccount: customerId,
    licenceType: details.tvLicenceType,
    validateLicenceIdType: details.tvLicenceIDType,
    validateLicenceId: licenceIdOf(details),
    accountNumber,
    said: details.tvLicenceIDType === IDType.IDNumber ? details.idNumber : '',
    passportNo: '',
    initials: details.initials,
    name: `${details.name} ${details.surname}`,
    salutation: details.name,
    identity: '',
    selectedIdentityValue: licenceIdOf(details),
    cellPhone: details.cellPhoneNumber,
    streetBuilding: address.buildingName,
    buildingNo: address.buildingNumber,
    streetNum: address.streetNumber,
    streetName: address.streetAddress,
    streetSuburb: address.suburb,
    streetCity: address.city,
    streetCode: address.postalCode,
    streetProvince: address.province,
    encodedImageString: image.base64 ?? '',
    realFileName: fileNameOf(image),
    mimeType: 'image/jpeg',
  };
  const form = new FormData();
  for (const [name, text] of Object.entries(parts)) form.append(name, text);
  return form;
}
