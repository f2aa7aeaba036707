import { RESULT_VERIFY } from '../../../constants';
import type { CheckedCode } from './BaseModifier';

export const recentlySent = 'OTP was recently sent.\nTo refresh, please try again after 1 minute.';

/** A good code has to bring an access token: without one nobody is signed in. */
export const withAccess = (reply: CheckedCode): CheckedCode | Promise<never> =>
  reply.result === RESULT_VERIFY.SUCCESS && !reply.accesstoken ? Promise.reject(reply) : reply;
