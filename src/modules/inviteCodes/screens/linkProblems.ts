import type { Problem } from '@/components/widgets/notes/ProblemNote';
import { appConfig } from '@/core/config';
import { getAdvice } from '@/core/requests/getAdvice';
import { type ManualVerificationErrorType, ManualVerificationErrorTypes } from '@/modules/queueTokens/constants';

const linkAdvice = `Make sure the code is from the link that starts with "${appConfig.shortLink}"`;

const errorMessages: Partial<Record<ManualVerificationErrorType, string>> = {
  [ManualVerificationErrorTypes.INVALID_LINK]: 'Invalid Link',
  [ManualVerificationErrorTypes.DOCTOR_LINK]: `That looks like a link to your doctor.\n${linkAdvice}`,
  [ManualVerificationErrorTypes.WRONG_START]: linkAdvice,
  [ManualVerificationErrorTypes.TOO_LONG]: `That link is too long.\n${linkAdvice}`,
  [ManualVerificationErrorTypes.DOCTOR_CODE]: 'The code you entered seems to be the code for your doctor',
  [ManualVerificationErrorTypes.NO_TOKEN]: 'No token found',
  [ManualVerificationErrorTypes.NO_CODE]: 'No code',
};

/** Returns the error message for a short link that leads to no patient record. */
export function getLinkProblem(errorType: ManualVerificationErrorType): Problem {
  const message = errorMessages[errorType];
  if (message) return { message };
  return { message: 'Unknown error occurred', advice: getAdvice() };
}
