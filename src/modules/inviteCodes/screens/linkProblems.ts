import type { Problem } from '@/components/widgets/notes/ProblemNote';
import { appConfig } from '@/core/config';
import { adviceFor } from '@/core/requests/adviceFor';
import { type ManualVerificationErrorType, ManualVerificationErrorTypes } from '@/modules/queueTokens/constants';

const rightStart = `Make sure the code is from the link that starts with "${appConfig.shortLink}"`;

const ErrorText: Partial<Record<ManualVerificationErrorType, string>> = {
  [ManualVerificationErrorTypes.INVALID_LINK]: 'Invalid Link',
  [ManualVerificationErrorTypes.DOCTOR_LINK]: `That looks like a link to your doctor.\n${rightStart}`,
  [ManualVerificationErrorTypes.WRONG_START]: rightStart,
  [ManualVerificationErrorTypes.TOO_LONG]: `That link is too long.\n${rightStart}`,
  [ManualVerificationErrorTypes.DOCTOR_CODE]: 'The code you entered seems to be the code for your doctor',
  [ManualVerificationErrorTypes.NO_TOKEN]: 'No token found',
  [ManualVerificationErrorTypes.NO_CODE]: 'No code',
};

/** What to tell about a code that leads to no patient record. */
export function getLinkProblem(error: ManualVerificationErrorType): Problem {
  const message = ErrorText[error];
  // The links couldn't be followed.
  return message ? { message } : { message: 'Unknown error occurred', advice: adviceFor() };
}
