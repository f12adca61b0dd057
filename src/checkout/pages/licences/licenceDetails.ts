import { useContext, useEffect } from 'react';
import { useForm } from 'react-hook-form';
import { UserContext } from '@/account/UserContext';
import { createInitials, validSACellNumber } from '@/platform/personalDetails';
import { IDType, LicenceType } from '../../licenceRecords';

export interface TVLicenceDetailsValues {
  tvLicenceType: LicenceType;
  tvLicenceIDType: IDType;
  idNumber: string;
  tvLicenceNumber: string;
  initials: string;
  cellPhoneNumber: string;
  title: string;
  name: string;
  surname: string;
  enquiry: string;
}

const asItIs = (name: string) => name;

/** Initials, name and surname are the signed-in shopper's, as soon as they are known. */
export function useDetailsForm(cellPhoneNumber = '', idNumber = '', written = asItIs) {
  const { firstName, lastName } = useContext(UserContext).user ?? {};
  const form = useForm<TVLicenceDetailsValues>({
    mode: 'onChange',
    defaultValues: {
      tvLicenceType: LicenceType.Domestic,
      tvLicenceIDType: IDType.IDNumber,
      idNumber,
      tvLicenceNumber: '',
      initials: '',
      cellPhoneNumber,
      title: '',
      name: '',
      surname: '',
      enquiry: '',
    },
  });
  const { setValue } = form;

  useEffect(() => {
    if (!firstName && !lastName) return;
    setValue('initials', createInitials(firstName, lastName), { shouldValidate: true });
    setValue('name', written(firstName ?? ''), { shouldValidate: true });
    setValue('surname', written(lastName ?? ''), { shouldValidate: true });
  }, [firstName, lastName, setValue, written]);

  return form;
}

export const REQUIRED = { required: 'This field is required' };

export const MOBILE_NUMBER = {
  ...REQUIRED,
  validate: (text: string) => validSACellNumber(text) || 'Invalid mobile number',
};
