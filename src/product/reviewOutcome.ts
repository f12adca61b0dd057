import type { ReviewSubmissionReply } from './reviewRecords';

const REFUSALS: Readonly<Record<string, string>> = {
  ERROR_DUPLICATE_SUBMISSION: 'Duplicate submissions are not allowed.',
  ERROR_FORM_PROFANITY: 'The content contains inappropriate language.',
  ERROR_FORM_REJECTED: 'This submission was rejected.',
};

/** Why a review was refused, as the shopper reads it; undefined for one that was accepted. */
export function reviewRefusal({ HasErrors, Errors, FormErrors }: ReviewSubmissionReply): string | undefined {
  if (Errors && Errors.length === 0 && !HasErrors && FormErrors) return undefined;
  const { Code = '', Message } = Errors?.[0] ?? {};
  if (!Message) return 'An error has occurred, please try again later.';
  return Object.hasOwn(REFUSALS, Code) ? REFUSALS[Code] : Message;
}
