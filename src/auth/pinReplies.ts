import type { OtpResponse } from './records';

const mentions = (text: string | undefined, words: string) => text?.toLowerCase().includes(words) ?? false;

export const isExpired = ({ message }: OtpResponse) => mentions(message, 'expired');

export const PIN_FAILED = 'An error has occurred while sending OTP.';

/** Why no PIN was sent, for the shopper. */
export const refusedPinText = ({ message }: OtpResponse) =>
  mentions(message, 'max tries')
    ? 'You have exceeded OTP resend limits. Please try again later.'
    : message || PIN_FAILED;
