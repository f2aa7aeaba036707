import { RESULT_ACCOUNT_LOGIN, RESULT_VERIFY } from '../../../constants';
import type { CheckedCode } from './BaseModifier';

export const recentlySent = 'OTP was recently sent.\nTo refresh, please try again after 1 minute.';

/** A good code has to bring a credential: without one nothing was opened to the patient. */
export const withAccess = (reply: CheckedCode): CheckedCode =>
  reply.result === RESULT_VERIFY.SUCCESS && !reply.accesstoken ? { result: RESULT_ACCOUNT_LOGIN.ERROR } : reply;
