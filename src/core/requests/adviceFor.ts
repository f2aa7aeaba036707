const tooMany = 429;

/** The advice after a refusal for which the server gave no reason. */
export const TRY_LATER = 'Please try again in a moment.';

/** What somebody can do about a failed request, to stand under the words that say what failed. */
export function adviceFor(failure?: unknown): string {
  const status = statusOf(failure);
  if (!status) return 'Please check your internet connection and try again.';
  if (status === tooMany) return 'That was too often. Please wait a minute, then try again.';
  return TRY_LATER;
}

/** The same under words that ask for another try already: only what they don't say. */
export const offlineAdvice = (failure?: unknown) => (statusOf(failure) ? undefined : adviceFor());

/** None where the server didn't answer. */
const statusOf = (failure: unknown) => (failure as { status?: number } | undefined)?.status;
