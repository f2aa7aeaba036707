const tooManyRequestsStatus = 429;

/** The advice if the server rejected a request without giving a reason. */
export const TRY_LATER = 'Please try again in a moment.';

const CHECK_CONNECTION = 'Please check your internet connection and try again.';

/** What the patient can do about a failed request. Shown below the message that says what failed. */
export function getAdvice(failure?: unknown): string {
  const status = getStatus(failure);
  if (!status) return CHECK_CONNECTION;
  if (status === tooManyRequestsStatus) return 'That was too often. Please wait a minute, then try again.';
  return TRY_LATER;
}

/**
 * Returns the advice to check the connection if there was no response, otherwise `undefined`. For messages that already
 * ask the patient to try again.
 */
export function offlineAdvice(failure?: unknown): string | undefined {
  const hasResponse = !!getStatus(failure);
  return hasResponse ? undefined : CHECK_CONNECTION;
}

const getStatus = (failure: unknown) => (failure as { status?: number } | undefined)?.status;
