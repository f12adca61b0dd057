import { useState } from 'react';
import { Keyboard } from 'react-native';
import { isAbortedAPICall } from '@/platform/api/failure';
import { tvLicenseAnalyticsHelper } from '../../licenceAnalytics';
import { LicenceType, type TVLicenceVerification } from '../../licenceRecords';
import { newTvLicenceService } from '../../tvLicenceService';
import {
  type FieldKey,
  fieldsOf,
  type FieldTexts,
  numbersOf,
  type Outcome,
  outcomeOfConfirming,
  outcomeOfVerifying,
  validateTextField,
} from './verification';

/** What the shopper has entered to verify a licence, and what the broadcaster said to it. */
export function useVerification(onLinked: () => void) {
  const [licenseType, setLicenseType] = useState(LicenceType.Domestic);
  const [values, setValues] = useState<FieldTexts>({});
  const [errors, setErrors] = useState<FieldTexts>({});
  const [genericError, setGenericError] = useState('');
  const [warninigViewMessage, setWarning] = useState('');
  const [showScreenLoader, setShowScreenLoader] = useState(false);

  const isFormValid = fieldsOf(licenseType).every((key) => values[key] && !errors[key]);
  const setError = (key: FieldKey, error: string) => setErrors((others) => ({ ...others, [key]: error }));
  const forgetAnswer = () => {
    setGenericError('');
    setWarning('');
  };

  async function ask(request: Promise<TVLicenceVerification>, outcomeOf: (reply: TVLicenceVerification) => Outcome) {
    // The answer stands where the keyboard is.
    Keyboard.dismiss();
    setShowScreenLoader(true);
    setGenericError('');
    // A call that failed has as little to say as an empty reply.
    const reply = await request.catch((error: unknown) => (isAbortedAPICall(error) ? undefined : {}));
    setShowScreenLoader(false);
    if (reply) show(outcomeOf(reply));
  }

  function show(outcome: Outcome) {
    switch (outcome.kind) {
      case 'linked':
        tvLicenseAnalyticsHelper.callTvLicenseFormComplete(licenseType);
        return onLinked();
      case 'fee':
        return setWarning(outcome.warning);
      case 'refused':
        tvLicenseAnalyticsHelper.callTvLicenseFormError(outcome.reported, licenseType);
        if (outcome.fieldErrors) setErrors(outcome.fieldErrors);
        return setGenericError(outcome.genericError);
    }
  }

  // The loader takes all taps, but not the keys of a keyboard: hence the questions for it below.
  return {
    licenseType,
    values,
    errors,
    genericError,
    warninigViewMessage,
    isFormValid,
    showScreenLoader,
    choose(type: LicenceType) {
      if (showScreenLoader) return;
      setLicenseType(type);
      forgetAnswer();
    },
    edit(key: FieldKey, text: string) {
      if (showScreenLoader) return;
      setValues((others) => ({ ...others, [key]: text }));
      setError(key, '');
      forgetAnswer();
    },
    leave: (key: FieldKey) => setError(key, validateTextField(key, values[key])),
    verifyTvLicense() {
      if (!isFormValid || showScreenLoader) return;
      setWarning('');
      const request = newTvLicenceService.queryTVLicence(...numbersOf(licenseType, values));
      void ask(request, (reply) => outcomeOfVerifying(reply, licenseType));
    },
    linkTvLicense() {
      if (showScreenLoader) return;
      void ask(newTvLicenceService.linkTVLicence(...numbersOf(licenseType, values)), outcomeOfConfirming);
    },
  };
}
