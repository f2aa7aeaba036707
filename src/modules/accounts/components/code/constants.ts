import { toObjectEnum } from '@/core/values';
import { Language } from '@/texts/Language';

import { accountRequestType, RESULT_RESEND, RESULT_UPDATE_VERIFY, tokenTypes } from '../../constants';

/** What a typed code can be for: the `type` with which the screen is opened. */
export const ExpectedModifiers = {
  ...toObjectEnum(['default', 'HCMLogin', 'HCMClaim']),
  ...accountRequestType,
};

/** How the screen stands: "postProcess" once a code is accepted that another one follows. */
export const ScreenStates = toObjectEnum(['ok', 'error', 'success', 'requestFailed', 'postProcess']);

/** Which way a code came; it names the screen's heading. */
export const OTPVerificationTypes = { ...tokenTypes, unknown: 'unknown' } as const;

export const codeLength = 6;

/** So long another code isn't offered. */
export const DurationInSeconds = 60;

/** Messages with this target show below the code entry. */
export const SnackbarID = 'Snackbar__OTPMobileVerification';

/** Where a reply says, masked, to whom a code went. */
const partialTextID = toObjectEnum(['partialnum', 'partialemail']);

/** The ways by which a code can come, the preferred one first. */
export const verificationOptionsPriority = [
  { type: tokenTypes.mobile, label: 'SMS', partialTextID: partialTextID.partialnum, resendID: 'mobilenumber' },
  { type: tokenTypes.email, label: 'Email', partialTextID: partialTextID.partialemail, resendID: 'email' },
] as const;

export const unknownErrorString = 'Unknown error occurred.';

/** What to say of a checked code or a resend, by the reply's result. */
export type Messages = Readonly<Record<number, string>>;

export const VerifyDefaultMessages: Messages = {
  [RESULT_UPDATE_VERIFY.SUCCESS]: 'Success',
  [RESULT_UPDATE_VERIFY.EXPIRED]: 'Code is expired',
  [RESULT_UPDATE_VERIFY.FAILED]: Language.get('txt376'),
  [RESULT_UPDATE_VERIFY.INVALID_VERIF_TOKEN]: 'Invalid',
  [RESULT_UPDATE_VERIFY.TAKEN]: 'Already Taken',
};

export const ResendDefaultMessages: Messages = {
  [RESULT_RESEND.SUCCESS]: Language.get('txt617'),
  [RESULT_RESEND.FAILED]: Language.get('txt618'),
  [RESULT_RESEND.RECENTLY_SENT]: 'Recently sent. Please try again after 1 minute.',
};

export const LOGCRASH_TAGS = { default: 'OTPScreen', errorScreen: 'OTPScreen__errorScreen' } as const;

export const AnalyticsID = toObjectEnum(['OTP_OTPIn', 'OTP_ResendLink']);
