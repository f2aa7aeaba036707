import { toObjectEnum } from '@/core/values';
import { Language } from '@/texts/Language';

import { RESULT_RESEND, RESULT_UPDATE_VERIFY } from '../../constants';

/** What a typed code can be for: the `type` with which the screen is opened. */
export const ExpectedModifiers = toObjectEnum(['claim', 'login', 'register', 'updateRequest', 'HCMLogin', 'HCMClaim']);

export const codeLength = 6;

/** Messages with this target show below the code entry. */
export const SnackbarID = 'Snackbar__OTPMobileVerification';

/** The ways by which a code can come, the preferred one first, and where a reply says, masked, to whom. */
export const verificationOptionsPriority = [
  { type: 'mobile', partialTextID: 'partialnum' },
  { type: 'email', partialTextID: 'partialemail' },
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
