import { toObjectEnum } from '@/core/values';

export const REQUEST_CONSTANTS = toObjectEnum(['GET', 'POST', 'HEAD', 'PUT', 'DELETE']);
export type Method = keyof typeof REQUEST_CONSTANTS;

/** Why a request ended without an answer. */
export const ABORT_MESSAGES = toObjectEnum(['FORCE_ABORT', 'APP_ERROR_TIMEOUT_ABORTED', 'UNKNOWN_CAUSE']);
