import { retryWithTimeout } from '@/core/reading/retry';
import { GetAccessToken } from '@/core/requests/account';
import { isOutage } from '@/core/requests/RequestFailure';
import { showError } from '@/core/snackbar/showMessage';
import type { TokenObject } from '@/core/tokenObject';
import { getOrFetchRecord } from '@/modules/accounts/details';

import { getLatestPress } from './latestPress';

/** How long the patient waits for the screen of a pressed link or notification, in milliseconds. */
const timeoutMs = 20_000;

/**
 * Fetches data that the screen of a pressed link or notification needs. Retries after an outage, and rejects if no
 * retry succeeds in time. Then also shows an error, unless the patient has pressed another link or notification
 * meanwhile.
 */
export async function fetchOrShowError<Value>(fetchValue: () => Promise<Value>): Promise<Value> {
  const press = getLatestPress();
  try {
    return await retryWithTimeout(fetchValue, timeoutMs);
  } catch (failure) {
    // Only suggest to try again after an outage. A rejected request, such as one for an expired link, would fail again.
    const advice = isOutage(failure) ? ' Please check your internet connection and try again.' : '';
    if (press.isLatest()) showError(`This could not be opened.${advice}`);
    throw failure;
  }
}

/**
 * Returns the patient record to which a pressed link or notification belongs, if the account has this record. Fetches
 * the account's details if the phone doesn't know the record, because the record can be new.
 */
export async function findRecordByToken(patientToken: string): Promise<TokenObject | undefined> {
  // If nobody is signed in, don't fetch. A retry could run after the next sign-in, and search the wrong account.
  if (!GetAccessToken()) return;
  return fetchOrShowError(() => getOrFetchRecord(patientToken));
}
