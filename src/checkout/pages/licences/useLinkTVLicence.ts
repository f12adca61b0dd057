import { useContext } from 'react';
import { UserContext } from '@/account/UserContext';
import { eNavPages, type PageProps } from '@/navigation/navigation';
import { replaceOwnPage } from '@/navigation/pageSteps';
import { isAbortedAPICall } from '@/platform/api/failure';
import { isSuccess } from '@/platform/api/replyStatus';
import { Logger } from '@/platform/log/logger';
import { TVLicenceAction, type TVLicenceUpdateForm } from '../../licenceRecords';
import { tvLicenceService } from '../../tvLicenceService';
import { LINKED, tellOfFailure, tellOfLicence } from './licenceToasts';
import { type LicenceEntries, licenceIdOf, updateFormOf } from './updateForm';

const NOT_LINKED = 'Failed to link TV licence, please try again later';

const TEXTS = {
  [TVLicenceAction.Update]: {
    log: 'Update TV Licence',
    success: LINKED,
    failure: 'Failed to update TV licence, please try again later',
  },
  [TVLicenceAction.New]: {
    log: 'Apply for TV Licence',
    success: 'Successfully applied for TV licence',
    failure: 'Failed to apply for TV licence, please try again later',
  },
};

/** What the two forms send. Each step tells its outcome by a toast, and none rejects. */
export function useLinkTVLicence() {
  const { user } = useContext(UserContext);
  const customerId = user?.customerId ?? '';

  const updateTVLicence = (entries: LicenceEntries, cartId: string, accountNumber: string) =>
    send(TVLicenceAction.Update, updateFormOf(entries, customerId, accountNumber), cartId);

  /** Whether the page is done with: not without a known shopper, nor when the application has taken its place. */
  async function linkTVLicence(
    entries: LicenceEntries,
    navigation: PageProps<'LinkTVLicence'>['navigation'],
    cartId: string,
  ): Promise<boolean> {
    if (!user) return false;
    const { details } = entries;
    Logger.info(`Query TV Licence ${cartId}`);
    const reply = await tvLicenceService
      .queryTVLicence(licenceIdOf(details), details.tvLicenceIDType, details.tvLicenceType, cartId)
      .catch(toldAs(NOT_LINKED));
    if (!reply) return true;

    if (isSuccess(reply) && reply.tvLicense?.noLinkedAccounts) {
      const { cellPhoneNumber, idNumber } = details;
      replaceOwnPage(navigation, eNavPages.ApplyForTVLicence, { cellPhoneNumber, idNumber, cartId });
      return false;
    }
    const accountNumber = reply.status && reply.tvLicense?.tvLicenseCreateUpdateWsDTO?.accountNumber;
    if (accountNumber) await updateTVLicence(entries, cartId, accountNumber);
    else if (!isSuccess(reply)) tellOfFailure(NOT_LINKED);
    return true;
  }

  const applyForTVLicence = (entries: LicenceEntries, cartId: string) =>
    send(TVLicenceAction.New, updateFormOf(entries, customerId), cartId);

  return { linkTVLicence, applyForTVLicence };
}

async function send(action: TVLicenceAction, form: TVLicenceUpdateForm, cartId: string): Promise<void> {
  const { log, success, failure } = TEXTS[action];
  Logger.info(`${log} ${cartId}`);
  try {
    if (isSuccess(await tvLicenceService.actionTVLicence(action, form, cartId))) tellOfLicence(success);
    else tellOfFailure(failure);
  } catch (error) {
    toldAs(failure)(error);
  }
}

/** The next shopper hears nothing of what the one before sent. */
const toldAs = (failure: string) => (error: unknown) => {
  if (!isAbortedAPICall(error)) tellOfFailure(failure);
};
