import { retryWithTimeout } from '../reading/retry';
import { isOutage } from './RequestFailure';

/**
 * An answer can be lost although the write was done. So after an outage `findWritten` fetches what it would have made, or
 * tells whether it was done. Where the back end refuses to do it twice, a refusal can mean the same.
 *
 * A write that is given as a function is sent once more when the look hasn't found it. A slow back end may still be at
 * work on the first one. So that is for what does no harm when it is done twice, such as a saved address; `sendOnce` is
 * for the rest.
 */
export async function verifyOnFailure<Done>(
  write: Promise<Done> | (() => Promise<Done>),
  findWritten: () => Promise<Done | undefined>,
  after: 'outage' | 'any failure' = 'outage',
): Promise<Done> {
  const again = typeof write === 'function' && write;
  const sent = again ? again() : write;
  try {
    return await sent;
  } catch (failure) {
    if (after === 'outage' && !isOutage(failure)) throw failure;
    const found = await retryWithTimeout(findWritten).catch(() => Promise.reject(failure));
    if (found) return found;
    // The first one may have arrived since, and have the second refused.
    if (again && isOutage(failure)) return verifyOnFailure(again(), findWritten, 'any failure');
    throw failure;
  }
}
