import { toObjectEnum } from '@/core/values';

export type Method = 'GET' | 'POST' | 'HEAD' | 'PUT' | 'DELETE';

/** Why a request ended without an answer, or a service without a result. */
export const ABORT_MESSAGES = toObjectEnum(['FORCE_ABORT', 'APP_ERROR_TIMEOUT_ABORTED', 'UNKNOWN_CAUSE']);
