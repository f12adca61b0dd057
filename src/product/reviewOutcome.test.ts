import { reviewRefusal } from './reviewOutcome';
import type { ReviewSubmissionReply } from './reviewRecords';

const GENERAL = 'An error has occurred, please try again later.';

test.each<[ReviewSubmissionReply, string | undefined]>([
  [{ HasErrors: false, Errors: [], FormErrors: {} }, undefined],
  [{ HasErrors: false, FormErrors: {} }, GENERAL],
  [{ HasErrors: false, Errors: [] }, GENERAL],
  [{ HasErrors: true, Errors: [], FormErrors: { FieldErrors: { title: { Message: 'Too short' } } } }, GENERAL],
  [{ Errors: [{ Code: 'ERROR_DUPLICATE_SUBMISSION', Message: 'x' }] }, 'Duplicate submissions are not allowed.'],
  [{ Errors: [{ Code: 'ERROR_DUPLICATE_SUBMISSION' }] }, GENERAL],
  [{ Errors: [{ Code: 'constructor', Message: 'Not today' }] }, 'Not today'],
])('%j', (reply, refusal) => {
  expect(reviewRefusal(reply)).toBe(refusal);
});
