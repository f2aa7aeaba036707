import { ABORT_MESSAGES } from './constants';

const abortTexts: Record<string, string> = {
  [ABORT_MESSAGES.APP_ERROR_TIMEOUT_ABORTED]: 'Request Timed Out',
  [ABORT_MESSAGES.FORCE_ABORT]: 'Request Timed Out (2)',
  [ABORT_MESSAGES.UNKNOWN_CAUSE]: 'Unknown Error',
};

/**
 * The text for a request that the app has aborted. Empty for other failures, for which each screen has its own text.
 */
export function getNetworkErrorMessage(failure?: unknown): string {
  const { message = '' } = (failure ?? {}) as { message?: string };
  return abortTexts[message] ?? '';
}
