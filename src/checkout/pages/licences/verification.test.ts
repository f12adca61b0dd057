import { LicenceType, type TVLicenceVerification } from '../../licenceRecords';
import {
  type FieldKey,
  GENERIC_FAILURE,
  outcomeOfConfirming,
  outcomeOfVerifying,
  validateTextField,
} from './verification';

const linked = { kind: 'linked' };
const fee = (words: string) => ({ kind: 'fee', warning: expect.stringContaining(words) });
const refused = (genericError: string) => ({ kind: 'refused', genericError, reported: genericError });
const unknown = (tvLicenseFeesAmount?: number) => ({
  status: 'SUCCESS',
  tvLicense: { noLinkedAccounts: true, tvLicenseFeesAmount },
});

test.each<[string, TVLicenceVerification, object]>([
  ['confirmed, whatever the status', { status: 'failure', tvLicense: { confirmVerification: true } }, linked],
  ['no licence', unknown(350), fee('this ID. Add a new TV licence to your trolley for R350 to')],
  ['arrears', { status: 'success', tvLicense: { tvLicenseArrearsAmount: '318.50' } }, fee('fee of R318.50. You')],
  ['no licence, and no price', unknown(), refused(GENERIC_FAILURE)],
  ['a bare success', { status: 'success', message: 'Done' }, refused(GENERIC_FAILURE)],
  ['a message before errors', { message: 'Closed', errors: [{ message: 'Other' }] }, refused('Closed')],
  ['an error', { status: 'failure', errors: [{ message: 'Other' }] }, refused('Other')],
  ['an error that says nothing', { status: 'failure', errors: [{ message: 'FAILURE' }] }, refused(GENERIC_FAILURE)],
  [
    'errors of fields without a field',
    { status: 'failure', hasValidationErrors: true, message: 'Invalid' },
    { ...refused('Invalid'), fieldErrors: {} },
  ],
  [
    'errors of fields',
    {
      status: 'Failure',
      hasValidationErrors: true,
      errorFields: {
        entry: [
          { key: 'regOwner', value: 'First' },
          { key: 'account', value: 'Blocked' },
          { key: 'regOwner', value: 'Last' },
        ],
      },
    },
    { kind: 'refused', genericError: 'Blocked', fieldErrors: { companyReg: 'Last' }, reported: '' },
  ],
])('verifying: %s', (_case, reply, outcome) => {
  expect(outcomeOfVerifying(reply, LicenceType.Domestic)).toEqual(outcome);
});

test('a holiday home has its own warning', () => {
  expect(outcomeOfVerifying(unknown(350), LicenceType.HolidayHome)).toEqual(fee('a holiday home licence'));
});

test('confirming needs the status too', () => {
  const tvLicense = { confirmVerification: true };
  expect(outcomeOfConfirming({ status: 'Success', tvLicense })).toEqual(linked);
  expect(outcomeOfConfirming({ status: 'Failure', tvLicense })).toEqual(refused(GENERIC_FAILURE));
});

test.each<[FieldKey, number[]]>([
  ['idNumber', [5, 8, 9, 11, 12, 14]],
  ['companyReg', [11, 14]],
  ['tvLicense', [9, 11, 12, 14]],
])('%s may have the lengths %j', (key, lengths) => {
  const passes = (length: number) => validateTextField(key, '1'.repeat(length)) === '';
  expect([0, 4, 5, 8, 9, 11, 12, 14].filter(passes)).toEqual(lengths);
});
