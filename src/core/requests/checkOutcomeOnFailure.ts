import { retryWithTimeout } from '../reading/retry';
import { isOutage } from './RequestFailure';

type Options = {
  /**
   * After which failures `findWritten` is called. By default, only after an outage. Pass 'any failure' if the back end
   * rejects data that it has already saved.
   */
  checkAfter?: 'outage' | 'any failure';
};

/**
 * Use this for writes whose response can get lost although the back end has saved the data. After an outage,
 * `findWritten` checks whether the data was saved. It returns the saved data or `true`, or `undefined` if nothing was
 * saved.
 *
 * Pass `write` as a function to send it a second time if nothing was saved. The first attempt can still arrive after
 * the second one, so only pass a function for writes that do no harm if they happen twice, such as saving an address.
 * Otherwise use `sendOnce`.
 */
export async function checkOutcomeOnFailure<Result>(
  write: Promise<Result> | (() => Promise<Result>),
  findWritten: () => Promise<Result | undefined>,
  { checkAfter = 'outage' }: Options = {},
): Promise<Result> {
  const sendWrite = typeof write === 'function' ? write : undefined;
  const firstAttempt = typeof write === 'function' ? write() : write;
  try {
    return await firstAttempt;
  } catch (error) {
    if (checkAfter === 'outage' && !isOutage(error)) throw error;
    // If this check fails too, the caller gets the error of the write.
    const savedResult = await retryWithTimeout(findWritten).catch(() => Promise.reject(error));
    if (savedResult) return savedResult;
    // If the first attempt is saved late, the back end can reject the second one. So look for the saved data even after
    // a rejection.
    if (sendWrite && isOutage(error))
      return checkOutcomeOnFailure(sendWrite(), findWritten, { checkAfter: 'any failure' });
    throw error;
  }
}
