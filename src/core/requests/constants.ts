import { toObjectEnum } from '@/core/values';

const methods = toObjectEnum(['GET', 'POST', 'HEAD', 'PUT', 'DELETE']);

export type Method = keyof typeof methods;

/** The methods, and the tags of a cancelled request for `logDebug`. @vocabulary */
export const REQUEST_CONSTANTS = { ...methods, ...toObjectEnum(['CANCELLED', 'CANCELLED_DUPLICATE']) };

/** Why a request ended without an answer, or a service without a result. */
export const ABORT_MESSAGES = toObjectEnum(['FORCE_ABORT', 'APP_ERROR_TIMEOUT_ABORTED', 'UNKNOWN_CAUSE']);

/** What the back end gets from a phone that has no address for push messages. */
export const NO_PUSH_TOKEN = 'randomid';
