import { toObjectEnum } from '@/core/values';

const methods = toObjectEnum(['GET', 'POST', 'HEAD', 'PUT', 'DELETE']);

export type Method = keyof typeof methods;

/** The HTTP methods, and the tags with which `logDebug` marks a cancelled request. @vocabulary */
export const REQUEST_CONSTANTS = { ...methods, ...toObjectEnum(['CANCELLED', 'CANCELLED_DUPLICATE']) };

/** Why a request ended without a response. */
export const ABORT_MESSAGES = toObjectEnum(['FORCE_ABORT', 'APP_ERROR_TIMEOUT_ABORTED', 'UNKNOWN_CAUSE']);

/** Sent to the back end if the phone has no token for push notifications. */
export const NO_PUSH_TOKEN = 'randomid';
