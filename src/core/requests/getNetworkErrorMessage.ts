import { ABORT_MESSAGES } from './constants';

const texts: Record<string, string> = {
  [ABORT_MESSAGES.APP_ERROR_TIMEOUT_ABORTED]: 'Request Timed Out',
  [ABORT_MESSAGES.FORCE_ABORT]: 'Request Timed Out (2)',
  [ABORT_MESSAGES.UNKNOWN_CAUSE]: 'Unknown Error',
};

/** What to tell about a request that the app itself gave up; empty for any other failure, whose screen has its own words. */
export const getNetworkErrorMessage = (failure?: unknown): string =>
  texts[(failure as { message?: string } | undefined)?.message ?? ''] ?? '';
