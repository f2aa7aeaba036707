import { retryWithTimeout } from '@/core/reading/retry';
import { GetAccessToken } from '@/core/requests/account';
import { isOutage } from '@/core/requests/RequestFailure';
import { showError } from '@/core/snackbar/showMessage';
import type { TokenObject } from '@/core/tokenObject';
import { getOrFetchRecord } from '@/modules/accounts/details';

import { getLatestPress } from './latestPress';

/** Failed requests are only retried within this time. */
const timeoutMs = 20_000;

/**
 * Fetches data for the screen of a pressed link or notification, and retries after an outage. If no retry succeeds in
 * time, rejects and shows an error. Shows no error if the patient has pressed another link or notification.
 */
export async function fetchOrShowError<Value>(fetchValue: () => Promise<Value>): Promise<Value> {
  const press = getLatestPress();
  try {
    return await retryWithTimeout(fetchValue, timeoutMs);
  } catch (failure) {
    // Only suggest another try after an outage. Other errors, such as for an expired link, would happen again.
    const advice = isOutage(failure) ? ' Please check your internet connection and try again.' : '';
    if (press.isLatest()) showError(`This could not be opened.${advice}`);
    throw failure;
  }
}

/**
 * Returns the patient record for a pressed link or notification, or undefined if the account doesn't have the record.
 * If the phone doesn't know the record, fetches the account's details, because the record can be new.
 */
export async function findRecordByToken(patientToken: string): Promise<TokenObject | undefined> {
  // If nobody is signed in, don't fetch. A retry could run after the next sign-in and search the wrong account.
  if (!GetAccessToken()) return;
  return fetchOrShowError(() => getOrFetchRecord(patientToken));
}
